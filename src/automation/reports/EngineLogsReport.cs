/*
 * Listens to the engine's log from Created to Destroyed and keeps the entries in memory until
 * Clear. LogHandler first tells subscribers about an error and then stores the entry; ToXml turns
 * the stored list into one unindented text. Entries given straight to AddLog bypass both the
 * setting and the event.
 */
using System.Xml.Linq;

namespace UIAutomation.Engine3d.Reports;

/// <summary>Collects what the engine logs during a run, for the automation server to fetch.</summary>
public sealed class EngineLogsReport : Component
{
    private readonly List<AutomationLogEntry> _logs = [];

    public delegate void ErrorDetected(string message, string stacktrace, LogType type);

    public event ErrorDetected? OnErrorDetected;

    public IReadOnlyList<AutomationLogEntry> GetLogs() => _logs;

    public void AddLog(AutomationLogEntry entry) => _logs.Add(entry);

    public void Clear() => _logs.Clear();

    /// <summary>Empty while nothing was collected.</summary>
    public string ToXml() => _logs.Count == 0
        ? ""
        : new XElement("root", new XElement("logList", _logs.Select(ToXml))).ToString(SaveOptions.DisableFormatting);

    protected override void Created() => Log.Written += LogHandler;

    /// <summary>
    /// Without this the log's event would go on calling, and holding, a destroyed component.
    /// </summary>
    protected override void Destroyed() => Log.Written -= LogHandler;

    private void LogHandler(LogEntry entry)
    {
        if (!GameSettings.ReportEngineLogs)
            return;

        if (entry.IsError)
            OnErrorDetected?.Invoke(entry.Message, entry.StackTrace, entry.Type);
        // Subscribers got the bare message, while the stored one is stamped. A subscriber that
        // throws keeps the entry out of the list.
        AddLog(new AutomationLogEntry(StringUtils.Stamp(entry.Message), entry.StackTrace, entry.Type));
    }

    private static XElement ToXml(AutomationLogEntry entry) => new(
        "log",
        new XElement("message", StringUtils.XmlText(entry.LogString)),
        new XElement("stacktrace", StringUtils.XmlText(entry.StackTrace)),
        new XElement("metrics", StringUtils.XmlText(entry.PerfMetrics)),
        new XElement("type", entry.LogType));
}
