using UIAutomation.TestModule;

namespace UIAutomation.Screenplay;

/// <summary>Makes the actions that touch.</summary>
public static class Touch
{
    public static TouchOnBy On(By target) => new(target);

    public static TouchOnEngineElement On(EngineElement target) => new(target);
}

/// <summary>Touches what a locator names.</summary>
public sealed class TouchOnBy(By byTarget) : IAction
{
    public Steps PerformAs(Actor actor)
    {
        StepLogger.LogStep($"{actor.Name} touches {byTarget.LocatorValue}.");
        yield return Step.For(PlayTheGame.As(actor).Driver.LocateElement(byTarget).Touch());
    }
}

/// <summary>Touches an element that has its driver already.</summary>
public sealed class TouchOnEngineElement(EngineElement target) : IAction
{
    public Steps PerformAs(Actor actor)
    {
        StepLogger.LogStep($"{actor.Name} touches {target}.");
        yield return Step.For(target.Touch());
    }
}
