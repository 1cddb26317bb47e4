namespace UIAutomation.TestModule.Core;

/// <summary>A recorded command, or a Given, When or Then that holds further steps.</summary>
public sealed class EngineTestStep(IEnumerator<Wait>? action = null)
{
    private readonly List<EngineTestStep> _childSteps = [];

    public string? StartMessage { get; set; }

    public string? EndMessage { get; set; }

    /// <summary>On the outermost step of a block that is being recorded: the innermost open one.</summary>
    public EngineTestStep? Current { get; set; }

    public EngineTestStep? Parent { get; set; }

    public IEnumerator<Wait>? GetAction() => action;

    public IReadOnlyList<EngineTestStep> GetChildSteps() => _childSteps;

    public bool HasChildSteps() => _childSteps.Count > 0;

    public void AddChildStep(EngineTestStep step) => _childSteps.Add(step);

    /// <summary>A command that throws is logged, which fails its test, and the run goes on.</summary>
    internal Wait Play() => action is null ? Wait.NextFrame : Wait.UntilOver(World.Current.Routines.Start(action));
}
