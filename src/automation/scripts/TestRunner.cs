using UIAutomation.Engine3d;
using UIAutomation.Engine3d.Reports;

namespace UIAutomation.TestModule;

/// <summary>Starts test scripts, and judges a run by nothing but the log: any error fails it, the game's own too.</summary>
public sealed class TestRunner : Component
{
    private TestState _testState;
    private Type? _currentTest;
    private Type? _parentTest;
    private string[]? _performanceMetrics;
    private bool _isScreenshotTaken;

    /// <summary>How a run stands.</summary>
    public enum TestState
    {
        Running,
        Success,
        Failure,
        Exception,
    }

    private EngineLogsReport Report => RequireComponent<EngineLogsReport>();

    public string GetStatus() => $"{_testState}";

    public void ClearCache() => GetComponents<ElementProcessor>().ForEach(processor => processor.ClearCache());

    /// <summary>Begins a new run, whose steps each carry the named metrics. Without a script nothing changes.</summary>
    public string StartPrimaryTest(Type? script, string[]? metrics = null)
    {
        if (script is null)
            return "";

        (_testState, _parentTest, _performanceMetrics) = (TestState.Running, script, metrics);
        Report.Clear();
        Begin(script);
        return Wire.Ok;
    }

    /// <summary>Runs another script as a part of this run, until that has quit or died.</summary>
    public IEnumerator<Wait> StartChildTest(Type? script)
    {
        if (script is null)
            yield break;

        string start = $"{StepLogger.Mark} START CHILD TEST: {script.FullName}";
        Report.AddLog(new AutomationLogEntry(start, stackTrace: "", LogType.Log));
        var caller = _currentTest;
        var child = Begin(script);
        yield return Wait.Until(() => child is { IsEnabled: false } or EngineTestScript { IsOver: true });

        // Only a child that quits hands the run back, and then to the outermost script.
        _currentTest = caller;
    }

    protected override void Created()
    {
        GameSettings.ReportEngineLogs = true;
        Log.Written += LogHandler;
        StepLogger.OnLogStep += StepLogHandler;
    }

    protected override void Destroyed()
    {
        Log.Written -= LogHandler;
        StepLogger.OnLogStep -= StepLogHandler;
    }

    private Component Begin(Type script)
    {
        _currentTest = script;
        ClearCache();
        return GameObject.AddComponent(script);
    }

    private void LogHandler(LogEntry entry)
    {
        if (entry.IsError)
        {
            _testState = entry.Type == LogType.Exception ? TestState.Exception : TestState.Failure;
            TakeScreenshotOnTestFailure();
        }
        else if (entry.Type == LogType.Log && _testState == TestState.Running
            && entry.Message.StartsWith(EngineDriver.PassMessage, StringComparison.Ordinal))
        {
            if (_currentTest == _parentTest)
                _testState = TestState.Success;
            _currentTest = _parentTest;
        }
    }

    /// <summary>Only the first failure gets a picture: the later ones mostly follow from it.</summary>
    private void TakeScreenshotOnTestFailure()
    {
        if (_isScreenshotTaken || !GameObject.ActiveInHierarchy)
            return;

        _isScreenshotTaken = true;
        RequireComponent<InteractionActionsBase>().TakeScreenShotAndSave();
    }

    private void StepLogHandler(string line)
    {
        string? metrics = _performanceMetrics is null
            ? null
            : RequireComponent<InteractionActionsBase>().GetPerformanceMetrics(_performanceMetrics);
        Report.AddLog(new AutomationLogEntry(line, stackTrace: "", LogType.Log) { PerfMetrics = metrics });
    }
}
