/*
 * Runs two stories through the agent's RunEngineScript command and checks how each ends: one gives
 * a wrong answer, the other has no path to walk. Run starts a story by its full type name, steps
 * the world until it is over and returns the status; the errors logged on the way are then
 * collected with TakeError. The constructor puts up the lamp that the first story touches.
 */
using UIAutomation.Screenplay;
using UIAutomation.TestModule;
using Steps = System.Collections.Generic.IEnumerator<SceneEngine.Wait>;
using Touch = UIAutomation.Screenplay.Touch;

namespace UIAutomation.Tests;

public sealed class ScreenplayTests : AgentTest
{
    private static readonly By Lamp = By.Id("UI::lamp");

    public ScreenplayTests()
    {
        var canvas = NewCanvas();
        Step();
        NewWidget(canvas, "lamp", 100, 100, new Image(), new Toggle());
    }

    [Fact]
    public void AWrongAnswerFailsTheRunAndTheStoryGoesOn()
    {
        Assert.Equal("Failure", Run<LampStaysDark>());

        Assert.Equal("\nExpected: False\n     but: was True", TakeError());
        Assert.Contains("Robin touches UI::lamp.", Custom("GetEngineScriptResults"));
        // The story's touch turns the lamp on and After turns it off again, so False here shows
        // that After ran in spite of the wrong answer.
        Assert.False(GameObject.Find("lamp")!.RequireComponent<Toggle>().IsOn);
        Assert.Empty(Story.TempEngineDrivers);
    }

    [Fact]
    public void AStoryThatDiedCanBeRunAgain()
    {
        for (int run = 0; run < 2; run++)
        {
            Assert.Equal("Exception", Run<GoesNowhere>());
            Assert.Contains("There is no path implemented from Island to StagePage", TakeError());
        }
    }

    private string Run<T>() where T : Story
    {
        Custom("RunEngineScript", typeof(T).FullName!);
        // TrueForAll also holds for an empty list, so the wait ends as well when no such story is
        // on the agent.
        StepUntil(() => Agent.GetComponents<T>().TrueForAll(story => story.IsOver));
        return Custom("GetEngineScriptStatus");
    }

    public sealed class LampStaysDark : PlayerStory
    {
        public override Steps StartTestScenario()
        {
            yield return SceneEngine.Wait.For(When(Player).AttemptsTo(Touch.On(Lamp)));
            Then(Player).Should(SeeThat(Visibility.WithToggle(Lamp), Is.EqualTo(false)), SeeThat(Visibility.WithBy(Lamp)));
        }

        public override Steps After() => Player.AttemptsTo(Touch.On(Lamp));
    }

    public sealed class GoesNowhere : PlayerStory
    {
        public override Steps StartTestScenario() => Player.AttemptsTo(Navigate.FromIslandScene().To<StagePage>());
    }
}
