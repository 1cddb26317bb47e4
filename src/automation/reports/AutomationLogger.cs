namespace UIAutomation.Engine3d;

/// <summary>One line of the step log or of a run's report.</summary>
public sealed class AutomationLogEntry(string logString, string stackTrace, LogType logType)
{
    public LogType LogType { get; set; } = logType;

    public string LogString { get; set; } = logString;

    public string StackTrace { get; set; } = stackTrace;

    /// <summary>None if the run samples no metrics.</summary>
    public string? PerfMetrics { get; set; }
}

/// <summary>The agent's own log of what it does and why it finds an element or not; silent until it is switched on.</summary>
public static class AutomationLogger
{
    private static readonly List<AutomationLogEntry> LogEntries = [];

    /// <summary>The kinds of lines: commands, timings, and the trace of the tracked element.</summary>
    [Flags]
    public enum FilterGroup
    {
        None = 0,
        BaseFilter = 1,
        PerformanceFilter = 2,
        GameObjectFilter = 4,
        All = 7,
    }

    public static bool LoggerEnabled { get; set; }

    public static FilterGroup Filter { get; set; } = FilterGroup.All;

    /// <summary>The element whose look-ups are traced, as in "id:UI::close_btn", in any case of letters.</summary>
    public static string TrackedElementLocator { get; set; } = "";

    /// <summary>The command at hand is about that element, as a widget.</summary>
    public static bool TrackObjectStatusUi { get; set; }

    /// <summary>The command at hand is about that element, as one of the world.</summary>
    public static bool TrackObjectStatusGame { get; set; }

    /// <summary>Not a copy: its holder sees later lines.</summary>
    public static IReadOnlyList<AutomationLogEntry> GetLogs() => LogEntries;

    public static void ClearLogs() => LogEntries.Clear();

    public static void LogStep(string message, FilterGroup filter = FilterGroup.BaseFilter) =>
        LogStepEngine(message, LogType.Log, filter);

    public static void LogStepWarning(string message, FilterGroup filter) => LogStepEngine(message, LogType.Warning, filter);

    public static void LogStepError(string message, FilterGroup filter) => LogStepEngine(message, LogType.Error, filter);

    public static void ConditionalLog(bool condition, string message, FilterGroup filter) =>
        AddIf(condition, message, LogType.Log, filter);

    public static void ConditionalWarning(bool condition, string message, FilterGroup filter) =>
        AddIf(condition, message, LogType.Warning, filter);

    public static void ConditionalError(bool condition, string message, FilterGroup filter) =>
        AddIf(condition, message, LogType.Error, filter);

    public static void LogStepEngine(string message, LogType type, FilterGroup filter) => AddIf(true, message, type, filter);

    /// <summary>Whatever the switch and the filter say.</summary>
    public static void AddLog(string message, LogType type) =>
        LogEntries.Add(new AutomationLogEntry(StringUtils.Stamp(message), stackTrace: "", type));

    private static void AddIf(bool condition, string message, LogType type, FilterGroup filter)
    {
        if (condition && LoggerEnabled && Filter.HasFlag(filter))
            AddLog(message, type);
    }
}
