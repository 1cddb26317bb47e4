/*
 * Plays one recorded test as a coroutine and writes its outcome into EngineTestResult.
 * ExecuteStepsChain raises the start event, listens to the scene's EngineLogsReport, and plays the
 * steps between Befores and Afters. ExecuteStep recurses into child steps, while OnErrorDetected
 * stores an error that FailIfAnErrorCame later turns into a failure. EngineTestResult must be set
 * before playback begins.
 */
using UIAutomation.Engine3d.Reports;

namespace UIAutomation.TestModule.Core;

/// <summary>One recorded test. The first error line during its playback fails it; its steps are played all the same.</summary>
public sealed class EngineAutomationTest(string name) : AbstractAutomationTest
{
    private const string DurationMark = "0.0s";

    private readonly List<EngineTestStep> _stepsChain = [];
    private LogEntry? _firstError;

    public delegate void EngineTestStarted(string message);

    public delegate void EngineTestFinished(IAutomationTestResult result);

    public static event EngineTestStarted? OnEngineTestStarted;

    public static event EngineTestFinished? OnEngineTestFinished;

    /// <summary>Set when its recording ends.</summary>
    public AutomationUnitTestResult EngineTestResult { get; set; } = null!;

    private static double Now => World.Current.Clock.ExactRealTime;

    public void AddAction(EngineTestStep step) => _stepsChain.Add(step);

    public IEnumerator<Wait> ExecuteStepsChain()
    {
        OnEngineTestStarted?.Invoke($"Start test: {name}");
        // An inconclusive test is only announced and reported: neither its chain nor its before
        // and after steps are played.
        if (EngineTestResult.IsInconclusive)
        {
            OnEngineTestFinished?.Invoke(EngineTestResult);
            yield break;
        }

        var report = World.Current.Scenes.FindComponents<EngineLogsReport>().Single();
        report.OnErrorDetected += OnErrorDetected;
        double start = Now;
        (EngineTestResult.Executed, EngineTestResult.Logs) = (false, "");
        // The query is lazy, so Now is read as each step is reached, and a step's time excludes
        // those before it.
        yield return Wait.For(PlayAround(_stepsChain.Select(step => Wait.For(ExecuteStep(step, Now))).Prepend(Wait.Seconds(0))));

        // An error in a step before or after the test has no step of the chain to end with it.
        FailIfAnErrorCame();
        (EngineTestResult.Duration, EngineTestResult.Executed) = (Now - start, true);
        // Otherwise this test would go on hearing the errors of tests played after it.
        report.OnErrorDetected -= OnErrorDetected;
        OnEngineTestFinished?.Invoke(EngineTestResult);
        yield return Wait.Seconds(0);
    }

    /// <param name="startTime">In the world's real seconds.</param>
    public IEnumerator<Wait> ExecuteStep(EngineTestStep step, double startTime)
    {
        EngineTestResult.Logs += step.StartMessage;
        yield return Wait.Seconds(0);
        yield return step.Play();
        foreach (var child in step.GetChildSteps())
            yield return Wait.For(ExecuteStep(child, Now));
        // The error is kept, so the enclosing steps and later ones also end here, without their
        // end messages.
        if (FailIfAnErrorCame())
            yield break;

        // With 1.25 seconds gone, "0.0s" in the end message becomes "1.25s".
        EngineTestResult.Logs += step.EndMessage?.Replace(DurationMark, $"{Now - startTime:0.00}s");
        yield return Wait.NextFrame;
    }

    /// <summary>
    /// Only the first error is kept; later ones don't replace its message or stack trace.
    /// </summary>
    public void OnErrorDetected(string message, string stacktrace, LogType type) =>
        _firstError ??= new LogEntry(type, message, stacktrace);

    private bool FailIfAnErrorCame()
    {
        if (_firstError is not { } error)
            return false;

        EngineTestResult.ResultState = AutomationTestResultState.Failure;
        (EngineTestResult.Message, EngineTestResult.StackTrace) = (error.Message, error.StackTrace);
        return true;
    }
}
