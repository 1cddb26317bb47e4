using System.Diagnostics;

namespace Bench;

/// <summary>Times pieces of work against each other.</summary>
internal static class Race
{
    private static readonly TimeSpan Duration = TimeSpan.FromSeconds(4);

    /// <summary>The runners take turns and each one's best run counts, which leaves out warm-up and most noise.</summary>
    public static Cost[] Run(params (string Name, Func<object> Work)[] runners)
    {
        Cost[] best = [.. runners.Select(runner => Measure(runner.Work))];
        for (var race = Stopwatch.StartNew(); race.Elapsed < Duration;)
        {
            for (int i = 0; i < runners.Length; i++)
            {
                var cost = Measure(runners[i].Work);
                if (cost.Microseconds < best[i].Microseconds)
                    best[i] = cost;
            }
        }

        foreach (var (runner, cost) in runners.Zip(best))
            Console.WriteLine($"  {runner.Name,-22}{cost.Microseconds,12:N1} µs{cost.Bytes,14:N0} B");
        return best;
    }

    private static Cost Measure(Func<object> work)
    {
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        GC.KeepAlive(work());
        return new Cost(
            Stopwatch.GetElapsedTime(start).TotalMicroseconds, GC.GetAllocatedBytesForCurrentThread() - allocated);
    }

    /// <summary>What one run takes and allocates.</summary>
    public readonly record struct Cost(double Microseconds, long Bytes);
}
