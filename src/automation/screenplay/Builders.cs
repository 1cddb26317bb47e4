using UIAutomation.Screenplay;

namespace UIAutomation.TestModule;

/// <summary>Collects the options of a task, and builds a new one from them each time that it is performed.</summary>
public abstract class TaskBuilder<TTask> : ITask where TTask : class, ITask
{
    public virtual Steps PerformAs(Actor actor)
    {
        if (GetTask() is { } task)
            yield return Step.For(task.PerformAs(actor));
    }

    public abstract TTask? GetTask();
}

/// <summary>Knows the ways from one page to others.</summary>
public abstract class NavigateFromBuilder<TNavigateFromPageClass>
{
    public const string ErrorMessage = "There is no path implemented from {0} to {1}";

    public TNavigateFromPageClass To<T>() where T : BasePage => To(typeof(T));

    /// <exception cref="NavigationPathNotYetImplementedException">It knows no way there.</exception>
    public abstract TNavigateFromPageClass To(Type destination);
}
