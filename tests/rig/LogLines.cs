namespace ORV.Tests.Model;

/// <summary>Collects the errors that are logged while it lives.</summary>
internal sealed class LogLines : IDisposable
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
