using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.RegularExpressions;

namespace ORV.Tests.Play;

/// <summary>
/// The real game as a program of its own, and all that it prints: in the build of these tests, or the one that GAME names.
/// </summary>
internal sealed partial class GameProcess : IDisposable
{
    /// <summary>It is about noon there, so that no new day opens its calendar over what a test is at.</summary>
    private static readonly string TimeZone = $"Etc/GMT{DateTime.UtcNow.Hour - 12:+0;-0}";

    private readonly ConcurrentQueue<string> _log = [];
    private readonly Process _process;

    /// <param name="environment">What differs there from that of the tests.</param>
    /// <param name="folder">That of a copy of the build of these tests.</param>
    public GameProcess(IEnumerable<string> options, Dictionary<string, string>? environment = null, string? folder = null)
    {
        string? packed = folder is null ? Environment.GetEnvironmentVariable("GAME") : null;
        string[] build = packed is null ? [Path.Combine(folder ?? AppContext.BaseDirectory, "Client.dll")] : [];
        var start = new ProcessStartInfo(packed ?? "dotnet", [.. build, .. options])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment["TZ"] = TimeZone;
        foreach (var (name, value) in environment ?? [])
            start.Environment[name] = value;
        _process = Process.Start(start)!;
        _process.OutputDataReceived += Note;
        _process.ErrorDataReceived += Note;
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
    }

    public IEnumerable<string> Log => _log;

    public bool HasEnded => _process.HasExited;

    [GeneratedRegex(@"^\[(Error|Assert|Exception)\]|^(wine: )?Unhandled ")]
    private static partial Regex ErrorLine { get; }

    /// <summary>Throws if the game has logged an error, or is gone.</summary>
    public void CheckHealth()
    {
        if (!HasEnded)
        {
            CheckLog();
            return;
        }

        CheckEnd();
        throw new PlayFault("The game has closed by itself.");
    }

    /// <summary>Ends the game as the system does at shutdown. Saving and tearing down must be free of errors too.</summary>
    public void Quit(TimeSpan patience)
    {
        Process.Start("sh", ["-c", $"kill -TERM {_process.Id}"]).Dispose();
        AwaitEnd(patience);
    }

    /// <summary>For a run that ends by itself.</summary>
    public void AwaitEnd(TimeSpan patience)
    {
        AwaitExitCode(patience);
        CheckEnd();
    }

    public int AwaitExitCode(TimeSpan patience)
    {
        if (!_process.WaitForExit(patience))
            throw new PlayFault($"The game does not end.\n{string.Join('\n', _log)}");

        // Only the wait without a limit also waits for the last lines of the log.
        _process.WaitForExit();
        return _process.ExitCode;
    }

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }

    private void CheckEnd()
    {
        int code = AwaitExitCode(TimeSpan.Zero);
        CheckLog();
        if (code != 0)
            throw new PlayFault($"The game has ended with the code {code}.");
    }

    private void CheckLog()
    {
        if (_log.FirstOrDefault(ErrorLine.IsMatch) is { } error)
            throw new PlayFault($"The game has logged an error: {error}");
    }

    private void Note(object sender, DataReceivedEventArgs line)
    {
        if (line.Data is not null)
            _log.Enqueue(line.Data);
    }
}
