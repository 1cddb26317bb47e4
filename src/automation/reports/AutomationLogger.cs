namespace UIAutomation.Engine3d;

/// <summary>One line of the step log or of a run's report.</summary>
public sealed record AutomationLogEntry(
    string LogString, LogType LogType = LogType.Log, string StackTrace = "", string? PerfMetrics = null);

/// <summary>The agent's own log of what it does and why it finds an element or not; silent until it is switched on.</summary>
public static class AutomationLogger
{
    private static readonly List<AutomationLogEntry> LogEntries = [];
    private static bool _isTracking;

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

    public static IReadOnlyList<AutomationLogEntry> Logs => LogEntries;

    public static void LogStep(string message, FilterGroup filter = FilterGroup.BaseFilter) => Add(message, LogType.Log, filter);

    public static void LogStepError(string message, FilterGroup filter) => Add(message, LogType.Error, filter);

    public static void ClearLogs() => LogEntries.Clear();

    /// <summary>Tells which element the present command is about.</summary>
    internal static void Track(string locator) =>
        _isTracking = locator.Equals(TrackedElementLocator, StringComparison.OrdinalIgnoreCase);

    /// <summary>Is written only if that is the tracked element.</summary>
    internal static void Trace(string message, LogType type = LogType.Log)
    {
        if (_isTracking)
            Add(message, type, FilterGroup.GameObjectFilter);
    }

    private static void Add(string message, LogType type, FilterGroup filter)
    {
        if (LoggerEnabled && Filter.HasFlag(filter))
            LogEntries.Add(new AutomationLogEntry(StringUtils.Stamp(message), type));
    }
}
