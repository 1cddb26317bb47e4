/*
 * Plays stage 36, where a foreman guards a cabin and a radio inside it leads to the way out. The
 * full run records objectives and speech from start to exit. The other tests silence the stage's
 * enemies and move the castaway by hand to a trigger, then check one rule: when a line is spoken,
 * when it goes away, when the radio listens, and what a battle leaves unchanged. Each xUnit test
 * case gets its own instance and so its own _rig.
 */
using ORV.Flow;
using ORV.Game.NPC;

namespace ORV.Tests.Tales;

public sealed class RadioHillTests : IDisposable
{
    /// <summary>
    /// The front part of a speech key: with 010_Bed it gives PlayerCharacter.RadioTower010_Bed.
    /// </summary>
    private const string Me = "PlayerCharacter.RadioTower";
    private const string Pell = "MadScientist.RadioTower";

    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void RadioHillIsPlayedToThreeStars()
    {
        var she = Wanderer.In(_rig, 36);
        // Has to listen before she moves, as the first objective is expected in the list.
        var objectives = _rig.HearsOfObjectives();

        she.WalksTo("TriggerRadio");
        // By the time she gets to the radio, the foreman must be gone from the scene.
        Assert.DoesNotContain(
            _rig.World.Scenes.FindComponents<EnemyNpcBehaviour>(), enemy => enemy.FallbackDefinitionName == "enemy_robot_boss");
        foreach (string button in (string[])["Bed", "Shelf", "Radio"])
            she.Uses(button);
        she.Waits(1);
        // Follows the game's guidance until the newest line begins with these words. Heard must
        // not be empty here, or the index throws.
        _rig.Player.Obeys(until: () => she.Heard[^1].StartsWith("Dr Pell"));
        // The radio call alone opens nothing; the back door has to be used first.
        Assert.False(she.CanReach(InAStage.Exit));
        she.Uses("BackDoor");
        she.Uses(InAStage.Exit);

        she.HasHeard(
            "Speech", Me + "007_MoreTracks", Me + "001_RustedShut", Me + "004_Generator", Me + "005_Robots",
            Me + "008_GettingClose", Me + "006_Oops", Me + "003_MaybeHelp", Me + "010_Bed", Me + "009_Junk", Pell + "004a_Hello",
            Me + "003a_AnotherPerson", Pell + "004b_MaybeThis", Pell + "004_FoundRadio", Me + "003a_WhoAreYou",
            Pell + "005_ShowBigger");
        Assert.Equal(["1", "1*", "2", "2*", "3", "3*"], objectives);
        _rig.EndsChapter(3500);
    }

    [Fact]
    public void TheForemanIsNotLuredAwayFromTheCabin()
    {
        var she = Wanderer.In(_rig, 36);
        // Splits the enemies in two: true holds the foreman, false the others. The others are
        // switched off, so that a battle can only come from him.
        var enemies = _rig.World.Scenes.FindComponents<EnemyNpcBehaviour>().ToLookup(enemy =>
            enemy.FallbackDefinitionName == "enemy_robot_boss");
        foreach (var other in enemies[false])
            other.GameObject.SetActive(false);
        var (me, foreman) = (_rig.Castaway().Transform, enemies[true].Single().Transform);
        me.Position = GameObject.Find("TriggerObjective2")!.Transform.Position;
        she.Waits(0.5f);

        // Fifty rounds of 0.1 seconds tempt him for about five seconds. She is put back 2.8 units
        // from him each time, so he has a target close by however far he walks.
        for (int step = 0; step < 50; step++)
        {
            me.Position = foreman.Position - Vector3.UnitZ * 2.8f;
            she.Waits(0.1f);
        }

        // Had he followed her, he would now be too far away to start the battle within 0.2
        // seconds.
        me.Position = GameObject.Find("TriggerCompleteObjective2")!.Transform.Position;
        she.Waits(0.2f);
        Assert.True(_rig.Get<UiService>().IsVisible(ScreenType.BattleStart));
    }

    [Fact]
    public void TheForemanIsNotAnnouncedOnceHeIsBeaten()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 36);
        _rig.Castaway().Transform.Position = GameObject.Find("TriggerBoss")!.Transform.Position;
        she.Waits(0.5f);
        Assert.Equal("Oops. The foreman.", she.Heard[^1]);

        _rig.IsAmbushedBy("enemy_robot_boss").WinsBattle();

        // The line about the foreman was still the latest when the battle began, and it must not
        // come back afterwards.
        Assert.False(_rig.Shows(ScreenType.Tooltip));
    }

    [Fact]
    public void WhoeverGotPastTheForemanHearsOthersOutAfterABattle()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 36);
        _rig.Castaway().Transform.Position = GameObject.Find("TriggerBoss")!.Transform.Position;
        // The foreman's own line has to be gone first. Otherwise the tooltip seen at the end could
        // be his and not the one shown here.
        she.Waits(3);
        Assert.False(_rig.Shows(ScreenType.Tooltip));
        _rig.Get<UiService>().Show(
            ScreenType.Tooltip, new TooltipView.TooltipViewData { Description = "Hello?", Target = _rig.Castaway().Transform });

        _rig.IsAmbushedBy("enemy_crab").WinsBattle();

        Assert.True(_rig.Shows(ScreenType.Tooltip));
    }

    [Fact]
    public void TheRadioListensOnlyWhenSheIsInTheCabin()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 36);
        she.Waits(1);

        // Sends the scripts the radio's message while she is still far from the cabin; the last
        // objective must not begin.
        _rig.Broker.TellScripts("RadioTowerBoxClick");
        she.Waits(0.5f);

        Assert.DoesNotContain("RadioTower003_FindWayToExit", _rig.Objectives());
    }

    [Fact]
    public void TheRadioAnswersWhileTheRemarkAboutItIsStillOpen()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 36);
        she.WalksTo("TriggerCompleteObjective2");
        // Setting her down on the trigger brings up the remark, and one second later it is still
        // open when she uses the radio.
        _rig.Castaway().Transform.Position = GameObject.Find("TriggerRadio")!.Transform.Position;
        she.Waits(1);

        she.Uses("Radio");
        she.Waits(1);

        Assert.Equal("RadioTower003_FindWayToExit", _rig.Objectives()[^1]);
    }

    [Fact]
    public void EachLineOnTheAirWaitsForAClickWhichLeavesHerWhereSheIs()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 36);
        she.Uses("Radio");
        // Fifteen seconds pass without a click, and the first line must still be the newest one.
        she.Waits(15);
        Assert.StartsWith("Hello?", she.Heard[^1]);
        Assert.True(she.HasControls);
        Assert.True(_rig.Get<UiService>().GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.MoreSign.ActiveInHierarchy);
        var place = _rig.Castaway().Transform.Position;

        // This click only brings the next line. She may drift by no more than about 0.2 units.
        _rig.Clicks(_rig.World.ScreenSize / 3);
        she.Waits(1);

        Assert.StartsWith("A person!", she.Heard[^1]);
        Assert.Equal(0, Vector3.Distance(place, _rig.Castaway().Transform.Position), tolerance: 0.2);
        Assert.True(she.HasControls);

        // The same click on the same point now makes her walk, so the one before was held back by
        // the line and not by the place.
        _rig.Clicks(_rig.World.ScreenSize / 3);
        she.Waits(1);
        Assert.True(Vector3.Distance(place, _rig.Castaway().Transform.Position) > 0.5f);
    }

    [Fact]
    public void WhoWalksOutOnTheCallHasAllObjectivesAndFindsTheDoorOpenAfterABattle()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 36);
        she.Uses("Radio");
        // She leaves without clicking the radio's lines away, and still all three objectives must
        // be marked as done with a star.
        she.Uses("BackDoor");

        _rig.IsAmbushedBy("enemy_crab").WinsBattle();
        she.Waits(1);

        Assert.Equal(["RadioTower001_FindWayIn*", "RadioTower002_FightBoss*", "RadioTower003_FindWayToExit*"], _rig.Objectives());
        Assert.True(she.CanReach(InAStage.Exit));
        var door = GameObject.Find("radio_tower_door")!.RequireComponent<Animator>();
        // The battle must not put the door back into its closed state.
        Assert.Equal("radiotowerdoorinsideOpen", door.GetCurrentState()!.Name);
    }
}
