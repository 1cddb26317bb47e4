namespace UIAutomation.TestModule.Core;

/// <summary>All that one pass of the framework has recorded, to be played back frame by frame.</summary>
public sealed class EngineTestRun : AbstractAutomationTest
{
    private readonly List<EngineTestSuite> _suites = [];

    public delegate void EngineRunStarted();

    public delegate void EngineRunFinished();

    public static event EngineRunStarted? OnEngineRunStarted;

    public static event EngineRunFinished? OnEngineRunFinished;

    /// <summary>The one that was added last.</summary>
    public EngineTestSuite? Current { get; set; }

    public void AddTestSuite(EngineTestSuite added) => _suites.Add(Current = added);

    public IEnumerator<Wait> ExecuteTestRun()
    {
        OnEngineRunStarted?.Invoke();
        yield return Wait.For(PlayAround(_suites.Select(suite => Wait.For(suite.ExecuteTestSuite()))));
        OnEngineRunFinished?.Invoke();
    }

    public void ClearTestRun()
    {
        Current = null;
        _suites.ForEach(suite => suite.ClearTestSuite());
        _suites.Clear();
    }
}
