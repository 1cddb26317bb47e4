using System.Collections.Concurrent;
using System.Diagnostics;

namespace SceneEngine;

/// <summary>How grave a line of the log is.</summary>
public enum LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>One line of the log.</summary>
public readonly record struct LogEntry(LogType Type, string Message, string StackTrace)
{
    public bool IsError => Type is LogType.Error or LogType.Assert or LogType.Exception;

    public override string ToString() => StackTrace.Length == 0 ? $"[{Type}] {Message}" : $"[{Type}] {Message}\n{StackTrace}";
}

/// <summary>The one log of the process. Any thread may write; listeners hear on the thread of the running world.</summary>
public static class Log
{
    private static readonly ConcurrentQueue<LogEntry> FromOtherThreads = new();

    static Log() => Trace.Listeners.Add(new TraceLog());

    public static event Action<LogEntry>? Written;

    /// <summary>The thread of the running world; without one, listeners hear on the thread that writes.</summary>
    internal static Thread? MainThread { get; set; }

    public static void Info(string message) => Write(new LogEntry(LogType.Log, message, ""));

    public static void Warning(string message) => Write(new LogEntry(LogType.Warning, message, ""));

    public static void Error(string message) => Write(new LogEntry(LogType.Error, message, ""));

    public static void Assert(bool condition, string message)
    {
        if (!condition)
            Write(new LogEntry(LogType.Assert, message, Environment.StackTrace));
    }

    /// <summary>Logs an exception; <paramref name="owner"/> names who was running when it was thrown.</summary>
    public static void Exception(Exception exception, object? owner = null)
    {
        string what = $"{exception.GetType().Name}: {exception.Message}";
        string trace = exception.InnerException is null ? exception.StackTrace ?? "" : exception.ToString();
        Write(new LogEntry(LogType.Exception, owner is null ? what : $"{what} (in {owner})", trace));
    }

    internal static void DeliverFromOtherThreads()
    {
        while (FromOtherThreads.TryDequeue(out var entry))
            Written?.Invoke(entry);
    }

    private static void Write(LogEntry entry)
    {
        if (MainThread is { } main && main != Thread.CurrentThread)
            FromOtherThreads.Enqueue(entry);
        else
            Written?.Invoke(entry);
    }
}
