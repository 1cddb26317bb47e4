namespace ORV.Client;

/// <summary>Prints the log for as long as it lives, and remembers whether there was an error in it.</summary>
internal sealed class ConsoleLog : IDisposable
{
    public ConsoleLog() => Log.Written += Print;

    public bool SawError { get; private set; }

    public void Dispose() => Log.Written -= Print;

    private void Print(LogEntry entry)
    {
        SawError |= entry.IsError;
        try
        {
            (entry.IsError ? Console.Error : Console.Out).WriteLine(entry);
        }
        catch (IOException)
        {
            // The terminal has been closed, and the game must still get to save.
        }
    }
}
