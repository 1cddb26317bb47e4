/*
 * Turns command line arguments into ServerSettings, starts a GameServer with them and keeps it up
 * until SIGINT or SIGTERM arrives. Run is the entry: it blocks on ServeAsync and turns the
 * expected failures into a message on the error stream and an exit code, 2 for bad arguments and 1
 * for a failed start. Other exceptions pass through to the caller.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace ORV.Server;

/// <summary>Runs the server on its own until the process is told to stop.</summary>
public static class ServeCommand
{
    public const int DefaultPort = 8470;

    public const string Usage =
        "serve [--data FOLDER] [--port NUMBER] [--account fresh|veteran] [--cheats]";

    /// <param name="arguments">What follows "serve" on the command line.</param>
    /// <param name="dataFolder">Used unless the arguments name another.</param>
    /// <returns>The exit code.</returns>
    public static int Run(IEnumerable<string> arguments, string dataFolder = "server-data")
    {
        try
        {
            // GetResult rethrows the original exception, not an AggregateException as Wait would,
            // so the catch clauses below can match by type.
            ServeAsync(Parse(arguments, dataFolder)).GetAwaiter().GetResult();
            return 0;
        }
        catch (FormatException problem)
        {
            Console.Error.WriteLine($"{problem.Message}\nUsage: {Usage}");
            return 2;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Console.Error.WriteLine($"The server cannot start: {problem.Message}");
            return 1;
        }
    }

    internal static ServerSettings Parse(IEnumerable<string> arguments, string dataFolder)
    {
        var rest = new Queue<string>(arguments);
        // The command starts with a fresh account unless told otherwise, unlike the default in
        // ServerSettings, which is the veteran.
        var settings = new ServerSettings { DataFolder = dataFolder, Port = DefaultPort, NewAccount = SampleAccount.Fresh };
        while (rest.TryDequeue(out string? option))
        {
            // Takes the next argument off the same queue, so "--port 9000" is used up in one turn
            // of the loop. An option at the very end without its value throws.
            string Value() => rest.TryDequeue(out string? value) ? value : throw new FormatException($"{option} needs a value.");

            // Each option copies the settings so far, so the last one wins when it is repeated.
            settings = option switch
            {
                "--data" => settings with { DataFolder = Value() },
                "--port" => settings with { Port = ParsePort(Value()) },
                "--account" => settings with { NewAccount = ParseAccount(Value()) },
                "--cheats" => settings with { CheatsAllowed = true },
                _ => throw new FormatException($"Unknown option {option}."),
            };
        }

        return settings;
    }

    /// <summary>
    /// The range of ushort is the check: 70000 and -1 are refused, while 0 passes and means any
    /// free port.
    /// </summary>
    private static int ParsePort(string text) =>
        ushort.TryParse(text, out ushort port) ? port : throw new FormatException($"{text} is no port.");

    public static SampleAccount ParseAccount(string text) => text switch
    {
        "fresh" => SampleAccount.Fresh,
        "veteran" => SampleAccount.Veteran,
        _ => throw new FormatException($"{text} is no sample account."),
    };

    private static async Task ServeAsync(ServerSettings settings)
    {
        // Continuations run asynchronously so that the shutdown does not run inside the signal
        // handler.
        var stop = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        // TrySetResult is true only for the first signal, which is cancelled so that the server
        // can stop in order. A second one is not cancelled and ends the process at once.
        void Stop(PosixSignalContext signal) => signal.Cancel = stop.TrySetResult();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        Trace.Listeners.Add(new ConsoleTraceListener(useErrorStream: true));

        await using var server = await GameServer.StartAsync(settings);
        // The port is open before the data is loaded; a failure to load surfaces here, and the
        // server is still disposed on the way out.
        await server.Ready;
        Console.WriteLine($"Serving at {server.Url} from {Path.GetFullPath(settings.DataFolder)}. Ctrl+C stops.");
        Console.WriteLine("Every program on this machine can register players here.");
        await stop.Task;
    }
}
