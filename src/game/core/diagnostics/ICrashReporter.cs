namespace ORV.Services;

/// <summary>Keeps errors for the developers. It is called from inside the log, so it must never log an error itself.</summary>
public interface ICrashReporter
{
    void RecordCustomException(string name, string reason, string stackTrace);
}
