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
}
