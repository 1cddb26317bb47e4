/*
 * Holds a fixture's tests in the order they were added and plays them one after another between
 * its before and after steps, with an event at either end. Tests are added while recording, then
 * ExecuteTestSuite plays them, and ClearTestSuite lets go of them.
 */
namespace UIAutomation.TestModule.Core;

/// <summary>The recorded tests of one fixture.</summary>
public sealed class EngineTestSuite : AbstractAutomationTest
{
    private readonly List<EngineAutomationTest> _tests = [];

    public delegate void EngineSuiteStarted();

    public delegate void EngineSuiteFinished();

    public static event EngineSuiteStarted? OnEngineSuiteStarted;

    public static event EngineSuiteFinished? OnEngineSuiteFinished;

    /// <summary>The one that was added last.</summary>
    public EngineAutomationTest? Current { get; set; }

    public void AddTest(EngineAutomationTest added) => _tests.Add(Current = added);

    public IEnumerator<Wait> ExecuteTestSuite()
    {
        OnEngineSuiteStarted?.Invoke();
        // Each test's coroutine is created only when the lazy query reaches it.
        yield return Wait.For(PlayAround(_tests.Select(test => Wait.For(test.ExecuteStepsChain()))));
        OnEngineSuiteFinished?.Invoke();
    }

    public void ClearTestSuite()
    {
        Current = null;
        _tests.Clear();
    }
}
