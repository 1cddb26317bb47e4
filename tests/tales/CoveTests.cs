/*
 * Plays stage 7, the cove, from its first clue to its result, and once more with a battle after
 * the blast. The plunger opens the way to the exit, so reachability is asked before and after it.
 */
namespace ORV.Tests.Tales;

public sealed class CoveTests : IDisposable
{
    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void TheCoveIsPlayedToThreeStars()
    {
        var she = Wanderer.In(_rig, 7);
        // Listening begins before the first step, so the list holds starts and, with a star,
        // completions in order.
        var objectives = _rig.HearsOfObjectives();

        foreach (string button in (string[])["Tracks", "Stones", "Slide", "Hound"])
            she.Uses(button);
        Assert.False(she.CanReach(InAStage.Exit));
        she.Uses("Plunger");
        she.Waits(1);
        she.Uses(InAStage.Exit);

        she.HasHeard(
            "SpeechPlayerCharacter.ExcavationSite", "007_Digging", "006_Tracks", "005_Stones", "009_Landslide",
                "008_ShouldFollow",
            "004_Dog", "011_Mothercrab", "010_Blow", "012_Yipee");
        Assert.Equal(["1", "1*", "2", "2*", "3", "3*"], objectives);
        _rig.EndsChapter(2000);
    }

    [Fact]
    public void ABattleDuringTheBlastLeavesTheWayOpenAndTheHoundCanStillBeVisited()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 7);

        she.Uses("Plunger");
        she.Waits(1);
        // The middle objective has no star yet: blowing the way open does not complete the search
        // for clues.
        Assert.Equal(
            ["ExcavationSite001_ExploreArea*", "ExcavationSite002_LookForClues", "ExcavationSite003_BlowExplosives*"],
            _rig.Objectives());
        Assert.False(GameObject.Find("Slide").Exists(), "She could remark on a landslide that is gone.");

        _rig.IsAmbushedBy("enemy_crab").WinsBattle();
        she.Uses("Hound");
        // Visiting the hound completes it even after the battle.
        Assert.Equal("ExcavationSite002_LookForClues*", _rig.Objectives()[1]);
        Assert.True(she.CanReach(InAStage.Exit));
    }
}
