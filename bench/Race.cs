using System.Diagnostics;

namespace Bench;

/// <summary>Times pieces of work against each other.</summary>
internal static class Race
{
    private static readonly TimeSpan Duration = TimeSpan.FromSeconds(4);

    /// <summary>The runners take turns and each one's best run counts, which leaves out warm-up and most noise.</summary>
    public static double[] Run(params (string Name, Func<object> Work)[] runners)
    {
        double[] best = [.. runners.Select(_ => double.MaxValue)];
        for (var race = Stopwatch.StartNew(); race.Elapsed < Duration;)
        {
            for (int i = 0; i < runners.Length; i++)
            {
                long start = Stopwatch.GetTimestamp();
                GC.KeepAlive(runners[i].Work());
                best[i] = Math.Min(best[i], Stopwatch.GetElapsedTime(start).TotalMicroseconds);
            }
        }

        foreach (var (runner, microseconds) in runners.Zip(best))
            Console.WriteLine($"  {runner.Name,-22}{microseconds,10:N0} µs");
        return best;
    }
}
