namespace ORV.Tests;

/// <summary>Collects the errors that are logged while it lives.</summary>
public sealed class LogLines : IDisposable
{
    public LogLines() => Log.Written += Collect;

    public List<string> Errors { get; } = [];

    public void Dispose() => Log.Written -= Collect;

    private void Collect(LogEntry entry)
    {
        if (entry.IsError)
            Errors.Add(entry.Message);
    }
}
