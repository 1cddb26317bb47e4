namespace ORV.Flow;

/// <summary>A short script in a scene of its own, which the <see cref="TutorialService"/> loads to explain a thing.</summary>
public abstract class Lesson : FlowScript
{
    private readonly Flow_ListenToGameStateChange _departure = new();

    protected override void Wire()
    {
        WhenStarted(Teach);
        WhenStarted(ComeAgainIfLeft);
    }

    protected abstract FlowRun Teach();

    protected internal override void AfterDeadEnd()
    {
        base.AfterDeadEnd();
        Start(PostponeIfNothingGoesOn);
    }

    /// <summary>Whoever comes to the island map before the end has not had the lesson: it waits for its next occasion.</summary>
    protected async FlowRun ComeAgainIfLeft()
    {
        await StateVisible(Flow_ListenToGameStateChange.GameStateChangeType.Islandmap, _departure);
        Game.TutorialService.PostponeTriggerTutorial();
    }

    /// <summary>What follows it still runs: the scene takes a frame to go.</summary>
    protected void ExitTriggerTutorial() => Flow_ExitTriggerTutorial.In(this);

    /// <summary>Whoever has closed what a lesson was about gets it again at the next occasion.</summary>
    private async FlowRun PostponeIfNothingGoesOn()
    {
        await NextFrame();
        if (Waits.Nodes.All(node => node == _departure || !node.IsAwaited) && Owner.Scene is { IsLoaded: true })
            Game.TutorialService.PostponeTriggerTutorial();
    }
}
