namespace ORV.Flow;

/// <summary>A short script in a scene of its own, which the <see cref="TutorialService"/> loads to explain a thing.</summary>
public abstract class Lesson : FlowScript
{
    protected override void Wire() => WhenStarted(Teach);

    protected abstract FlowRun Teach();

    /// <summary>What follows it still runs: the scene takes a frame to go.</summary>
    protected void ExitTriggerTutorial() => Flow_ExitTriggerTutorial.In(this);
}
