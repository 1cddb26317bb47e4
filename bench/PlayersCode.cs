using System.Diagnostics;

namespace Bench;

/// <summary>
/// What ./play builds and how it starts it: compiled ahead. The time that a player waits once would else be the compiler's.
/// </summary>
internal static class PlayersCode
{
    public static readonly string Play = Path.Combine(Root, "play");

    private static readonly string Copy = Path.Combine(Root, "artifacts/bench/");

    public static bool IsRunning => AppContext.BaseDirectory == Copy;

    private static string Root => Path.GetFullPath(Path.Combine(WorldSettings.FindAssetRoot(), ".."));

    /// <summary>Builds what has changed since the game was last started.</summary>
    public static void Build()
    {
        using var play = Process.Start(new ProcessStartInfo(Play, "--help") { RedirectStandardOutput = true })!;
        play.StandardOutput.ReadToEnd();
    }

    /// <summary>Runs a benchmark on it, in a process of its own.</summary>
    public static bool Run(string benchmark)
    {
        Build();
        if (Directory.Exists(Copy))
            Directory.Delete(Copy, recursive: true);
        Finish("cp", "-r", AppContext.BaseDirectory, Copy);
        Finish("cp", "-r", Path.Combine(Root, "artifacts/bin/Client/release/."), Copy);

        // Also for the processes that the benchmark starts.
        File.Copy(
            Path.Combine(Copy, "Client.runtimeconfig.json"), Path.Combine(Copy, "Bench.runtimeconfig.json"), overwrite: true);
        return Finish(
            "bash", "-c", "source tools/runtime.sh && exec dotnet \"$@\"", "bash", Path.Combine(Copy, "Bench.dll"), benchmark);
    }

    private static bool Finish(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { WorkingDirectory = Root })!;
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
