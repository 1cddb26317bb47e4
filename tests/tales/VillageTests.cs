/*
 * Plays stage 14 and checks its remarks, the star for following the tracks, and the gate that
 * GeneratorSwitch opens. A Wanderer walks or is set down at named places and collects the bubbles
 * in Heard, while the rig reports the objectives. Each test has a Rig of its own.
 */
using ORV.Msgs.ActionButtons;

namespace ORV.Tests.Tales;

public sealed class VillageTests : IDisposable
{
    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void TheVillageIsPlayedToThreeStars()
    {
        var she = Wanderer.In(_rig, 14);
        var objectives = _rig.HearsOfObjectives();

        foreach (string button in (string[])["Tracks", "Station", "Arch", "Boar", "Sign"])
            she.Uses(button);
        // The hen is only walked up to, not used, and still must yield its remark between those of
        // the sign and the warehouse.
        she.WalksTo("Hen");
        she.Uses("Warehouse");
        // Reachable means that the path found ends within 1.5 metres of the goal, which the shut
        // gate prevents.
        Assert.False(she.CanReach(InAStage.Exit));
        she.Uses("GeneratorSwitch");
        she.Uses(InAStage.Exit);

        she.HasHeard(
            "SpeechPlayerCharacter.TiltonVillage", "004_TrainTracks", "005_Houses", "001_AVillage", "008_WhiDidThis",
            "010_SignRadio", "007_Chicken", "003_LockedInside", "009_JustLikeStatue", "002_GeneratorHooked");
        Assert.Equal(["1", "1*", "2", "2*", "3", "3*"], objectives);
        _rig.EndsChapter(3000);
    }

    [Fact]
    public void WhoFollowsTheTracksPastAllButtonsGetsTheStarForIt()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 14);

        she.WalksTo("Sign");
        she.Waits(1);

        Assert.Equal(["TiltonVillage001_FollowTracks*"], _rig.Objectives());
        she.HasHeard("SpeechPlayerCharacter.TiltonVillage", "004_TrainTracks", "001_AVillage");
    }

    /// <summary>No remark closes as long as a finger steers her.</summary>
    [Fact]
    public void TheStarIsNotLostWhereTheFirstRemarkStillStandsAtTheSecond()
    {
        var she = Wanderer.In(_rig, 14);

        foreach (string place in (string[])["AlongTracks", "UnderArch"])
        {
            // Setting her down skips the walk, so the second remark falls due while the first may
            // still stand.
            _rig.Castaway().Transform.Position = GameObject.Find(place)!.Transform.Position;
            she.Waits(4);
        }

        Assert.Equal(2, she.Heard.Count);
        Assert.Empty(_rig.Objectives());
        she.WalksTo("Sign");
        Assert.Equal(["TiltonVillage001_FollowTracks*"], _rig.Objectives());
    }

    [Fact]
    public void HerWayIntoTownLeadsPastBothRemarksOfTheFirstStar()
    {
        // Made by the constructor and not by In, so that the subscription below exists before the
        // stage is entered and catches the offers of its first frames. Nothing fills Heard this
        // way.
        var she = new Wanderer(_rig.KeepsThePeace().StandsBefore(14));
        List<string> offered = [];
        _rig.Get<ORVMessageBroker>().Sub<PlayerInRangeEvent<UiDataActionbutton>>(range =>
            offered.Add(range.Data.Behaviour.Location!.Name));
        _rig.EntersStage(14);
        Assert.Contains("Tracks", offered);

        she.Uses("Tracks");
        she.WalksTo("Boar");
        Assert.Contains("Arch", offered);
    }

    [Fact]
    public void TheGateStaysOpenAfterABattle()
    {
        var she = Wanderer.In(_rig, 14);
        she.Uses("GeneratorSwitch");

        _rig.IsAmbushedBy("enemy_crab").WinsBattle();
        she.Waits(2);

        // Both the path and the animator are checked, since the gate could look open and still
        // block the way, or the reverse.
        Assert.True(she.CanReach(InAStage.Exit));
        Assert.Equal("Open", GameObject.Find("Fence_Gate")!.RequireComponent<Animator>().GetCurrentState()!.Name);
    }
}
