/*
 * Plays stages from arrival to the result by way of the Player helper and then compares the state
 * of the game with that of the server. StageTest supplies a started rig in which nothing attacks,
 * and the tests change the line to the server or kill the game where they need trouble. A usual
 * visit enters the stage, explores it, finishes it and ends with AssertAgreesWithServer. OnTheWay
 * is handed to the longer walks so that whatever comes up during them, a fight included, is dealt
 * with.
 */
using ORV.Game.NPC;
using ORV.Msgs.Ui;
using static ORV.Tests.Element;
using static ORV.Tests.InAStage;

namespace ORV.Tests.Stages;

/// <summary>Whole visits to a stage by taps alone, with and without trouble on the line.</summary>
public sealed class StageStoryTests : StageTest
{
    private const int NewToHer = 11;

    private Action OnTheWay => Player.DealsWithTheWay(fight: () => Rig.WinsBattle());

    [Fact]
    public void SheUsesEveryPlaceOpensTheChestAndBringsItAllHome()
    {
        int water = Character.Water, experience = Character.CurrentExperience;
        Rig.EntersStage(NewToHer);

        Player.ExploresStage(OnTheWay);
        // Names of places carry an instance number after '#', which differs from object to object.
        // It is cut off and the names are sorted, so that only the kinds of place left over count.
        Assert.Equal(["poi_bigfishingspot", Exit], Player.Places().Select(place => place.Split('#')[0]).Order());
        Player.Uses("poi_bigfishingspot", OnTheWay);
        Rig.Sees(Widget("Tooltip").Saying("I need to learn this first"));
        Player.LeavesByExit();
        Rig.Sees(Result.Saying("Finish with your pet"));
        Rig.Taps(BackToMap);

        Assert.Equal(water - 4, Rig.Sees(OnTheMap.Water).Amount);
        Assert.True(Character.CurrentExperience > experience + 110);
        Assert.Equal(2, Rig.Models.Get<JourneyModel>().GetStageById(NewToHer)!.Stars);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void SheFightsHerWayThroughAndWinsAllThreeStars()
    {
        // The base class has told the rig to keep the peace. From here on requests are forwarded,
        // and the loop below relies on enemies being there.
        Rig.Line.Answer = Rig.Line.Forward;
        Rig.EntersStage(PalmShore);

        Player.ExploresStage(OnTheWay);
        // Each round must add to the defeated enemies, or the loop would not end. The enemy is
        // looked up anew each time because the last one is beaten.
        while (Stage.DefeatedEnemies.Count < Stage.EnemyGroups.Sum(group => group.Enemies.Count))
        {
            var enemy = Rig.World.Scenes.FindComponents<EnemyNpcBehaviour>().First(enemy => enemy.IsActiveAndEnabled);
            Player.WalksTo($"{enemy.Name}#{enemy.GameObject.InstanceId}");
            Rig.Sees(InABattle.Start);
            Rig.WinsBattle();
        }
        Player.FinishesStage(OnTheWay);

        // Single also makes sure that the end of the stage was reported exactly once.
        var report = Rig.Line.Requests.Single(request => request.Path == "/map/complete");
        Assert.Equal(3, report.Read<Proto.StageComplete>().objectives_completed);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AClickTooManyOnAFindThatIsUsedUpDoesNotSendHerAway()
    {
        int steps = 0;
        Rig.KeepsThePeace().EntersStage(PalmShore);
        Player.Uses("poi_palm");
        Rig.Rest(TimeSpan.FromSeconds(10), frameSeconds: 0.02f);
        var spot = Player.WalksTo("poi_palm")!.Value;
        Rig.World.Input.Hover(spot);
        Rig.Step();
        // This counts the presses that get through to the game as pointer events. It is subscribed
        // only now, so that the walk and the hover before it do not count.
        Rig.Get<ORVMessageBroker>().Sub<UiPointerEvent>(
            pointer => steps += pointer.Type == UiPointerEvent.EventType.Down ? 1 : 0);

        while (Rig.World.Widgets.HitTest(spot)?.GetComponentInParent<UiSubviewActionbutton>() is { })
            Click(framesLater: 25);
        // The loop has ended because no button is left under the finger, yet this one further
        // click must still be held back.
        Click(framesLater: 40);
        Assert.Equal(0, steps);

        // After those 40 frames a click counts again, which also proves that the counter works at
        // all.
        Click(framesLater: 2);
        Assert.NotEqual(0, steps);

        void Click(int framesLater)
        {
            Rig.World.Input.Tap(spot);
            Rig.Step(framesLater);
        }
    }

    [Theory]
    [InlineData(18)] // a bunker
    [InlineData(163)] // made by hand
    public void OtherKindsOfStageAreWalkedAlike(int stageId)
    {
        Rig.EntersStage(stageId);

        Player.ExploresStage(OnTheWay);
        Player.FinishesStage(OnTheWay);

        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AnswersThatGetLostDoubleNothing()
    {
        string[] paths =
            ["/map/start", "/encounter/usePoi", "/encounter/discoverKnowledge", "/encounter/lootReward", "/map/complete"];
        Array.ForEach(paths, Rig.Line.LoseAnswer);

        Rig.EntersStage(PalmShore);
        Player.ExploresStage(OnTheWay);

        // Without a connection, the exit only asks for one, and has to be used again.
        Rig.Settle();
        Player.FinishesStage(OnTheWay);

        // Requests are grouped by their Id. Two with the same Id mean that the lost one was sent
        // again as itself and not as a new request, by which the server can tell a repeat.
        Assert.All(paths, path => Assert.Contains(
            Rig.Line.Requests.Where(request => request.Path == path).CountBy(request => request.Id), sent => sent.Value == 2));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhatIsGatheredWhileTheLineIsCutIsBookedWhenItIsBack()
    {
        Rig.EntersStage(PalmShore);
        Player.WalksTo("poi_palm");

        Rig.Line.IsCut = true;
        Player.Uses("poi_palm");
        Player.Uses("poi_branch");
        Rig.Rest(TimeSpan.FromMinutes(1));
        Rig.Line.IsCut = false;
        Rig.PlayUntil(Rig.Get<IConnectionStatusService>().IsOnlineAndHasServerConnection);
        // The cut line may leave errors behind, but only those about sending again.
        Assert.All(Rig.TakeErrors(), error => Assert.Contains("Retrying to send", error));

        Player.FinishesStage(OnTheWay);
        Rig.AssertAgreesWithServer();
    }

    [Theory]
    [InlineData(null)]
    [InlineData("poi_palm")]
    [InlineData(Treasure)]
    [InlineData(Exit)]
    public void AGameKilledInAStageKeepsWhatWasFoundAndStartsSound(string? lastUsed)
    {
        Rig.EntersStage(PalmShore);
        // With null she is killed right after arriving, with the exit while the result is still
        // open.
        if (lastUsed == Exit)
        {
            Player.LeavesByExit();
            Rig.Sees(Result);
        }
        else if (lastUsed is not null)
        {
            Player.Uses(lastUsed);
        }

        if (lastUsed == Treasure)
            Rig.Taps(Chest);

        Rig.AssertAgreesWithServer();

        // Agreement was checked just before, so a difference found after this restart comes from
        // the kill or from what follows it.
        Rig.Kill().Start().EntersStage(PalmShore);
        Player.Uses("poi_palm");
        Player.FinishesStage(OnTheWay);
        Rig.AssertAgreesWithServer();
    }
}
