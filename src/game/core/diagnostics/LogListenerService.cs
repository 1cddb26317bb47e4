using System.Text.RegularExpressions;

namespace ORV.Services;

/// <summary>Hands the first errors of a run to the crash reporter.</summary>
public sealed partial class LogListenerService(ICrashReporter crashReporter) : IDisposable
{
    private const int MaxErrorsLogged = 10;

    private int _currentErrorsLogged;

    public void Init(Action<bool> callback)
    {
        Log.Written -= OnLogMessageReceived;
        Log.Written += OnLogMessageReceived;
        callback(true);
    }

    public void Dispose() => Log.Written -= OnLogMessageReceived;

    /// <summary>The line without the time that <see cref="LoggingService"/> puts in front of it.</summary>
    public static string ExtractErrorMessage(string line) => TimeStamp().Replace(line, "");

    private void OnLogMessageReceived(LogEntry entry)
    {
        if (entry.Type != LogType.Error || _currentErrorsLogged >= MaxErrorsLogged)
            return;

        _currentErrorsLogged++;
        crashReporter.RecordCustomException("Error", ExtractErrorMessage(entry.Message), entry.StackTrace);
    }

    [GeneratedRegex(@"^\d\d:\d\d:\d\d\.\d\d\d: ")]
    private static partial Regex TimeStamp();
}
