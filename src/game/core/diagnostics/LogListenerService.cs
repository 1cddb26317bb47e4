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

    private void OnLogMessageReceived(LogEntry entry)
    {
        if (entry.Type != LogType.Error || _currentErrorsLogged >= MaxErrorsLogged)
            return;

        _currentErrorsLogged++;
        crashReporter.RecordCustomException("Error", TimeStamp().Replace(entry.Message, ""), entry.StackTrace);
    }

    [GeneratedRegex(@"^\d\d:\d\d:\d\d\.\d\d\d: ")]
    private static partial Regex TimeStamp();
}
