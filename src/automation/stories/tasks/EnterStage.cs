/*
 * Enters a stage with two touches, each followed by a wait, so that the start button is touched
 * only after the wait for its popup, and the task ends with the wait for the stage.
 */
using UIAutomation.Screenplay;
using Touch = UIAutomation.Screenplay.Touch;
using Wait = UIAutomation.Screenplay.Wait;

namespace UIAutomation.TestModule;

/// <summary>Enters the stage behind an element of the island map.</summary>
public sealed class EnterStage(By stageTarget) : ITask
{
    public static EnterStage CurrentStage => new(IslandPage.CurrentPlayerNode);

    public Steps PerformAs(Actor actor)
    {
        StepLogger.LogStep($"{actor.Name} enters {stageTarget.LocatorValue} stage.");
        yield return Step.For(actor.AttemptsTo(
            Touch.On(stageTarget), Wait.For<StageDetailPopupPage>(),
            Touch.On(StageDetailPopupPage.EnterStageButton), Wait.For<StagePage>()));
    }
}
