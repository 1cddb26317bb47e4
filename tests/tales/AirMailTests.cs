/*
 * Plays stage 38 through the Wanderer helper, which uses things, fights and notes what is said,
 * and looks at the objectives and the crate that bars the way. The crate must be pushed into a
 * niche before the exit can be reached. Tests that are not about fighting keep the peace and start
 * battles themselves. The last theory checks the push direction without a game.
 */
using ORV.Flow;
using ORV.Objectives;

namespace ORV.Tests.Tales;

public sealed class AirMailTests : IDisposable
{
    private readonly Rig _rig = new();

    /// <summary>
    /// Looked up anew at each reading, so a place needed later must be stored first.
    /// </summary>
    private static Vector3 Crate => GameObject.Find("Crate")!.Transform.Position;

    public void Dispose() => _rig.Dispose();

    /// <summary>At the last level, where experience stands still, as at the one before.</summary>
    [Theory]
    [InlineData(29, 98950), InlineData(30, 108780)]
    public void AirMailIsPlayedToThreeStars(int level, int experience)
    {
        var she = Wanderer.In(_rig, 38, state => (state["level"], state["experience"]) = (level, experience));

        she.Uses("Crate");
        she.Waits(1);
        she.Defeats("Fighter");
        _rig.Player.ExploresStage(() => _rig.Copes());
        she.Uses(InAStage.Exit);

        Assert.Equal(["Its compass points at the mountain. Still."], she.Heard);
        _rig.EndsChapter(2500);
    }

    /// <summary>A glow beside a thing that is used up would promise more of it.</summary>
    [Fact]
    public void ItsClockIsListedFromTheStartTheRestInTurnAndNothingButTheWayOutGlows()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 38, state => (state["level"], state["experience"]) = (29, 98950));
        // Open joins the types of the objectives that are available now, in the service's order.
        Assert.Equal("Learn Run", Open());

        she.Uses("Crate");
        she.Waits(1);
        she.Uses("Knowledgepoint TECHNOLOGY");
        Assert.Equal("FindAllItems Run", Open());
        // One marker has a glow, and it must be that of the way out, though another objective is
        // still open.
        var glowing = Assert.Single(_rig.World.Scenes.FindComponents<StoryStageObjective>(), one => one.Hightlight.Exists());
        Assert.Equal(StageObjective.ObjectiveType.Run, glowing.Objective.Type);

        string Open() => string.Join(
            ' ',
            _rig.Get<ObjectiveService>().FindObjectives(StageObjective.ObjectiveStatus.Available).Select(one => one.Type));
    }

    [Fact]
    public void TheCrateGoesIntoItsNicheOnceAndStaysThereThroughBattles()
    {
        var she = Wanderer.In(_rig.KeepsThePeace(), 38);
        // Worked out while the crate is still in its first place, one unit to the right of it.
        var niche = Crate + Vector3.Right;
        // A battle before the push must not free the way, and one after it must neither move the
        // crate back nor offer it again.
        _rig.IsAmbushedBy("enemy_crab").WinsBattle();
        Assert.False(she.CanReach(InAStage.Exit));

        she.Uses("Crate");
        she.Waits(1);
        Assert.True(she.CanReach(InAStage.Exit));

        _rig.IsAmbushedBy("enemy_crab").WinsBattle();
        she.Waits(1);
        Assert.Equal(niche, Crate);
        Assert.True(she.CanReach(InAStage.Exit));
        Assert.False(IsOffered("Crate"));
    }

    /// <summary>Nothing else tells that the crates can be pushed out of the way.</summary>
    [Fact]
    public void WhoeverStandsInTheMouthOfTheGapIsOfferedAHand()
    {
        Wanderer.In(_rig.KeepsThePeace(), 38);

        // She is put beside the crate directly, so the offer depends on where she stands and not
        // on how she came.
        _rig.Castaway().Transform.Position = Crate - new Vector3(2.2f, 0, 0.2f);

        _rig.PlayUntil(() => IsOffered("Crate"));
    }

    /// <summary>
    /// The sign counts: at (1, -3) the box goes along x although z is farther from zero. At (0.05,
    /// 0) it goes to -z instead of x. A tie such as (1, 1) gives no direction, and the test treats
    /// null like zero.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 1, 0)]
    [InlineData(-2, 0, -1, 0)]
    [InlineData(0, 2, 0, 1)]
    [InlineData(0, -2, 0, -1)]
    [InlineData(1, -3, 1, 0)]
    [InlineData(0.05f, 0, 0, -1)]
    [InlineData(1, 1, 0, 0)]
    public void ABoxLeavesAlongTheGreaterSignedOffset(float x, float z, float towardsX, float towardsZ) =>
        Assert.Equal(new Vector3(towardsX, 0, towardsZ), Object_Push.DirectionOf(new Vector3(x, 0, z)) ?? Vector3.Zero);

    /// <summary>
    /// A button that exists but is hidden or disabled does not count as an offer.
    /// </summary>
    private bool IsOffered(string place) => _rig.World.Scenes.FindComponents<UiSubviewActionbutton>().Exists(button =>
        button.IsActiveAndEnabled && button.ActionButtonData?.Behaviour.Location?.Name == place);
}
