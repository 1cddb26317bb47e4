using UIAutomation.Screenplay;

namespace UIAutomation.TestModule;

/// <summary>The stage that the player stands on can be entered from the map.</summary>
public sealed class EnterStageStory : PlayerStory
{
    public override Steps StartTestScenario()
    {
        yield return Step.For(GivenThat(Player).WasAbleTo(StartWith.TheScene(Scene.IslandMap)));
        yield return Step.For(When(Player).AttemptsTo(EnterStage.CurrentStage));
        Then(Player).Should(SeeThat(StagePage.GetSceneName(), IsScene.Visible));
    }
}
