namespace ORV.Services;

/// <summary>The one way in which the game reports an error of its own: a time-stamped line in the log.</summary>
public static class LoggingService
{
    public static void LogError(string? message, Exception? exception = null) => Log.Error(FormatLogMessage(message, exception));

    public static void LogError(Exception? exception) => LogError(exception?.ToString());

    /// <summary>Runs a step whose failure must not stop what follows it.</summary>
    public static void LogFailureOf(Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            LogError(exception);
        }
    }

    public static string FormatLogMessage(string? message, Exception? exception = null)
    {
        string line = FormattableString.Invariant($"{DateTime.Now:HH:mm:ss.fff}: {message}");
        return exception is null ? line : $"{line}\n{exception}";
    }
}
