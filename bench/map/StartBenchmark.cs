using System.Diagnostics;
using ORV.Utils;

namespace Bench;

/// <summary>
/// Starts the game with ./play, and follows its log to the island map, whose picture has been drawn below the loading screen by
/// the last line. A cold start finds no saved files and registers an account; a warm one finds what the cold one has left.
/// </summary>
internal sealed class StartBenchmark : IBenchmark
{
    private const int Rounds = 3;

    /// <summary>Half as much again as a warm start takes without a graphics card.</summary>
    private const double MostMilliseconds = 2300;

    public string Name => "start";

    public bool Run()
    {
        PlayersCode.Build();
        var rounds = Enumerable.Range(0, Rounds).Select(_ => StartTwice()).ToList();
        var cold = Median(rounds.Select(round => round.Cold));
        var warm = Median(rounds.Select(round => round.Warm));

        Console.WriteLine($"{"step",-26}{"cold ms",10}{"MB",6}{"warm ms",10}{"MB",6}");
        foreach (var (first, again) in cold.Steps.Zip(warm.Steps))
            Console.WriteLine($"{first.Name,-26}{first.Columns}{again.Columns}");
        Console.WriteLine(
            $"{"in all",-26}{cold.Milliseconds,10:F0}{warm.Milliseconds,16:F0}   (warm at most {MostMilliseconds})");

        bool isClean = rounds.TrueForAll(round => round.Cold.IsClean && round.Warm.IsClean);
        Console.WriteLine(isClean ? "every start reached the map without an error line" : "a start failed or logged an error");
        return isClean && warm.Milliseconds <= MostMilliseconds;
    }

    private static Start Median(IEnumerable<Start> starts) => starts.OrderBy(start => start.Milliseconds).ElementAt(Rounds / 2);

    private static (Start Cold, Start Warm) StartTwice()
    {
        var folder = Directory.CreateTempSubdirectory("start-bench-");
        try
        {
            return (StartOnce(folder.FullName), StartOnce(folder.FullName));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>The game starts as for a player, and is told to quit as soon as the map is there.</summary>
    private static Start StartOnce(string folder)
    {
        var watch = Stopwatch.StartNew();
        using var game = Process.Start(new ProcessStartInfo(PlayersCode.Play, ["--account", "veteran", "--data", folder])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        var errors = game.StandardError.ReadToEndAsync();
        List<Step> steps = [];
        double before = 0;
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line.Split(LoadingLog.Prefix) is not [_, var name])
                continue;

            double now = watch.Elapsed.TotalMilliseconds;
            game.Refresh();
            steps.Add(new Step(name, now - before, game.WorkingSet64 >> 20));
            before = now;
            if (name == LoadingLog.MapVisible)
                Process.Start("kill", [$"{game.Id}"]).Dispose();
        }

        game.WaitForExit();
        return new Start(steps, errors.Result.Length == 0 && steps is [.., { Name: LoadingLog.MapVisible }]);
    }

    /// <summary>The time since the step before, and the memory of the whole process afterwards.</summary>
    private sealed record Step(string Name, double Milliseconds, long Megabytes)
    {
        public string Columns => $"{Milliseconds,10:F0}{Megabytes,6}";
    }

    private sealed record Start(List<Step> Steps, bool IsClean)
    {
        public double Milliseconds => Steps.Sum(step => step.Milliseconds);
    }
}
