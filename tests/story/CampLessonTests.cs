namespace ORV.Tests.Story;

/// <summary>The lessons that lead through the camp, and the one that leads there.</summary>
public sealed class CampLessonTests : LessonTest
{
    private const int Camp = 1;

    [Fact]
    public void TheMapShowsTheFirstGateAndSendsThePlayerHome()
    {
        Lacks("IslandmapErrandTutorial").Start();

        Learns(["Click the gate", "click the cross", "close"]);

        Assert.Equal(["01", "02", "03", "04", "05"], Rig.TrackedSteps().Select(step => step[..2]));
        Assert.Equal(["map"], Rig.Player.Obeys(until: () => Rig.Get<StateMachine>().CurrentState is SceneStates.LevelState));
        Assert.Equal(Camp, Rig.WaitsForStage().Get<StageService>().GetCurrentStage()!.Id);
    }

    [Fact]
    public void TheCampLeadsToTheErrands()
    {
        Lacks("CampErrandTutorial").Start().EntersStage(Camp);

        Learns(["with a list", "ground", "friend_errands_btn", "Deliver the goods"]);

        Assert.Equal(["06", "07", "08", "09", "10", "11"], Rig.TrackedSteps().Select(step => step[..2]));
        Assert.True(Ui.IsVisible(ScreenType.FriendErrands));
    }
}
