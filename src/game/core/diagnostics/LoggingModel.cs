namespace ORV.Common.Models;

/// <summary>Lines of the log that have been collected.</summary>
public class LoggingModel : IModel
{
    public List<LogEntry> Logs { get; set; } = [];

    public bool SaveToFile { get; set; }

    /// <summary>One line and when it was written.</summary>
    public sealed record LogEntry(LogType Level, DateTime Time, string FormattedValue);
}
