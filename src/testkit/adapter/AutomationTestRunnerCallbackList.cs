/*
 * Sorts the commands that test code issues through TestFramework into a run made of suites, tests
 * and steps. The notifications move the state along, and OnIssuingCommand reads it to decide where
 * a command belongs. They have to come in the order run, suite, test, because each start creates
 * what the next one adds to. Printed lines matter too: an opener such as "Given" begins a step
 * that gathers the commands after it, and a done line closes it. OnStopGeneratingEngineTestRun
 * finally hands the finished run to the scene's routine.
 */
using NUnit.Framework.Interfaces;
using UIAutomation.Engine3d.TestModule.Core;
using UIAutomation.TestModule.Core;
using UIAutomation.TestModule.Core.Annotations;
using static UIAutomation.TestkitFramework.TestRunner.AutomationTestRunnerCallbackList.TestGeneratorState;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>Records the commands of a pass through the tests as a run, and starts its playback when the pass is over.</summary>
/// <remarks>Each notification goes on to the further callbacks after the recorder's own work.</remarks>
public sealed class AutomationTestRunnerCallbackList : IAutomationTestRunnerCallback, IDisposable
{
    private const string DoneMark = "-> done:";

    private static readonly string[] Openers = ["Given", "When", "Then", "And"];

    private readonly List<IAutomationTestRunnerCallback> _callbackList = [];
    private TestGeneratorState _state;
    private EngineTestRun? _engineTestRun;
    /// <summary>
    /// Outermost step of the test's latest block, null until the test prints its first opener. Its
    /// Current is the innermost open step, which receives commands and nested steps.
    /// </summary>
    private EngineTestStep? _rootStep;
    private int _openSteps;

    /// <summary>
    /// The event is static, so it keeps this instance alive and recording until Dispose; two
    /// undisposed instances would both record each command.
    /// </summary>
    public AutomationTestRunnerCallbackList() => TestFramework.OnIssuingCommand += OnIssuingCommand;

    /// <summary>Where the recording stands, which decides what a command becomes.</summary>
    public enum TestGeneratorState
    {
        Idle,
        TestRunStarted,
        TestRunFinished,
        TestSuiteStarted,
        TestSuiteFinished,
        TestStarted,
        TestInProgress,
        TestFinished,
    }

    private EngineTestRun Run => _engineTestRun!;

    private EngineTestSuite Suite => Run.Current!;

    private EngineAutomationTest Test => Suite.Current!;

    public void Add(IAutomationTestRunnerCallback callback) => _callbackList.Add(callback);

    public void Remove(IAutomationTestRunnerCallback callback) => _callbackList.Remove(callback);

    public void Dispose() => TestFramework.OnIssuingCommand -= OnIssuingCommand;

    public void OnStartGeneratingEngineTestRun(string suiteName, int testCount)
    {
        // State and run are set before anything else is called, so that commands issued by the
        // callbacks or by the EngineBeforeTestRun method become before steps of the new run.
        _state = TestRunStarted;
        _engineTestRun?.ClearTestRun();
        _engineTestRun = new EngineTestRun();
        _callbackList.ForEach(callback => callback.OnStartGeneratingEngineTestRun(suiteName, testCount));
        Call<EngineBeforeTestRun>();
    }

    public void OnStartGeneratingEngineTestSuite(ITest suite)
    {
        _state = TestSuiteStarted;
        Run.AddTestSuite(new EngineTestSuite());
        _callbackList.ForEach(callback => callback.OnStartGeneratingEngineTestSuite(suite));
    }

    public void OnStartGeneratingEngineTest(string fullName)
    {
        (_state, _rootStep, _openSteps) = (TestStarted, null, 0);
        Suite.AddTest(new EngineAutomationTest(fullName));
        _callbackList.ForEach(callback => callback.OnStartGeneratingEngineTest(fullName));
        // Comes after the callbacks, so that what they issue is still a before step of the test;
        // from here on commands are its actions.
        _state = TestInProgress;
    }

    public void TestOutput(string text)
    {
        // Only the start of the line counts, and case matters: "given" opens nothing. A done line
        // with no step open changes nothing here, but is still passed on.
        if (Array.Exists(Openers, word => text.StartsWith(word, StringComparison.Ordinal)))
            OpenStep(text);
        if (text.StartsWith(DoneMark, StringComparison.Ordinal) && _openSteps > 0)
            CloseStep(text);
        _callbackList.ForEach(callback => callback.TestOutput(text));
    }

    public void OnStopGeneratingEngineTest(IAutomationTestResult result)
    {
        // A block that nobody has closed would take its commands with it, and the test would pass without them.
        if (_openSteps > 0)
            Test.AddAction(_rootStep!);
        _state = TestFinished;
        // The cast demands the adapter's own result class; another implementation of the interface
        // would throw here.
        Test.EngineTestResult = (AutomationUnitTestResult)result;
        _callbackList.ForEach(callback => callback.OnStopGeneratingEngineTest(result));
    }

    public void OnStopGeneratingEngineTestSuite()
    {
        _state = TestSuiteFinished;
        _callbackList.ForEach(callback => callback.OnStopGeneratingEngineTestSuite());
    }

    public void OnStopGeneratingEngineTestRunException(Exception exception)
    {
        _state = TestRunFinished;
        _callbackList.ForEach(callback => callback.OnStopGeneratingEngineTestRunException(exception));
    }

    public void OnStopGeneratingEngineTestRun()
    {
        _state = TestRunFinished;
        _callbackList.ForEach(callback => callback.OnStopGeneratingEngineTestRun());
        // Has to precede the playback, so that the commands of this method are in the run as after
        // steps. If there is no driver, the exception reaches the engine's RunTests, which reports
        // it to the callback although the stop has been announced.
        Call<EngineAfterTestRun>();
        var driver = EngineDriverManager.GetDriver() ?? throw new InvalidOperationException("The agent has not connected yet.");
        driver.GetSceneBehaviorReference().StartRoutine(Run.ExecuteTestRun());
    }

    public void OnIssuingCommand(IEnumerator<Wait> command)
    {
        // Idle has no case, so commands issued before the first run are dropped. For a test in
        // progress the guarded case must stand first, as the plain one needs a root step.
        switch (_state)
        {
            case TestRunStarted: Run.AddBeforeStep(command); break;
            case TestRunFinished: Run.AddAfterStep(command); break;
            case TestSuiteStarted: Suite.AddBeforeStep(command); break;
            case TestSuiteFinished: Suite.AddAfterStep(command); break;
            case TestStarted: Test.AddBeforeStep(command); break;
            case TestFinished: Test.AddAfterStep(command); break;
            case TestInProgress when _rootStep is null: Test.AddAction(new EngineTestStep(command)); break;
            case TestInProgress: _rootStep.Current!.AddChildStep(new EngineTestStep(command)); break;
        }
    }

    /// <summary>
    /// Invoked without an instance or arguments, so the marked method must be static and take no
    /// parameters. If none is marked, nothing happens.
    /// </summary>
    private static void Call<TAnnotation>() => AssemblyHelper.GetAnnotatedMethod(typeof(TAnnotation))?.Invoke(null, null);

    /// <summary>
    /// "Given" makes the count 1 and becomes the root. A "When" before its done line makes it 2 and
    /// becomes a child of "Given" and the new Current. The first done line closes "When" and
    /// returns Current to "Given"; the second brings the count to 0 and adds the root to the test.
    /// </summary>
    private void OpenStep(string text)
    {
        var step = new EngineTestStep { StartMessage = text };
        if (++_openSteps == 1)
            _rootStep = step;
        else
            (step.Parent = _rootStep!.Current!).AddChildStep(step);
        _rootStep!.Current = step;
    }

    /// <summary>A block that has closed stays the root, and takes further commands until the next one opens.</summary>
    private void CloseStep(string text)
    {
        _rootStep!.Current!.EndMessage = text;
        if (--_openSteps == 0)
            Test.AddAction(_rootStep);
        else
            _rootStep.Current = _rootStep.Current.Parent;
    }
}
