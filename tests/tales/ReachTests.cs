/*
 * Checks that the rig can place a veteran player in chosen stages, and that pathfinding keeps
 * walkers out of the models standing there.
 */
namespace ORV.Tests.Tales;

public sealed class ReachTests
{
    [Theory]
    [InlineData(33)]
    [InlineData(163)]
    public void TheVeteranCanBePutBeforeAStageOfTheStory(int stageId)
    {
        using var rig = new Rig().StandsBefore(stageId).EntersStage(stageId);

        Assert.Equal(stageId, rig.Get<StageService>().GetCurrentStage()!.Id);
    }

    [Theory]
    [InlineData(7), InlineData(14), InlineData(26), InlineData(33)]
    public void OneWalksAroundWhatStandsInAStage(int stageId)
    {
        using var rig = new Rig().StandsBefore(stageId).EntersStage(stageId);

        // Hidden or disabled models are left out, since nobody sees her walk through them.
        var things = rig.World.Scenes.FindComponents<ModelRenderer>().Where(thing => thing.IsActiveAndEnabled);
        Assert.Empty(new Solids(rig.Get<PathfindingService>()).WalkedThrough(things));
    }
}
