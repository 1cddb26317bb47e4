/*
 * Opens each sample but the battle's in a rig of its own, lets it settle, and fails the run if too
 * many of its frames allocate on this thread.
 */
using ORV.Samples;
using ORV.Tests;

namespace Bench;

/// <summary>Leaves every screen's samples alone. But for timers, which write once a second, they must make no garbage.</summary>
internal sealed class RestBenchmark : IBenchmark
{
    private const int Frames = 180;
    /// <summary>
    /// The limit itself still passes: 18 wasteful frames of 180 are at rest, 19 are not.
    /// </summary>
    private const int MostWastefulFrames = 18;

    public string Name => "rest";

    public bool Run()
    {
        // A battle goes on by itself.
        var samples = Sample.All.Where(sample => sample.Screen != nameof(ORV.Ui.ScreenType.BattleHud)).ToList();
        // The list is built at once, since a lazy query would measure the samples again at each
        // use.
        var restless = samples.Select(sample => (sample.Name, Count: CountWastefulFrames(sample)))
            .Where(sample => sample.Count > MostWastefulFrames).ToList();
        foreach (var (name, count) in restless)
            Console.WriteLine($"{name}: {count} of {Frames} frames allocate");
        Console.WriteLine($"{samples.Count - restless.Count} of {samples.Count} samples are at rest");
        return restless.Count == 0;
    }

    private static int CountWastefulFrames(Sample sample)
    {
        using var rig = new Rig().LogIn();
        rig.Run(sample.Open(rig.Container));
        rig.Rest(TimeSpan.FromSeconds(12));
        int wasteful = 0;
        for (int frame = 0; frame < Frames; frame++)
        {
            // This counter only grows, so a collection during the step cannot hide an allocation.
            long before = GC.GetAllocatedBytesForCurrentThread();
            rig.Step();
            wasteful += GC.GetAllocatedBytesForCurrentThread() > before ? 1 : 0;
        }

        // Errors are printed but do not alter the result.
        rig.TakeErrors().ForEach(error => Console.WriteLine($"{sample.Name}: {error}"));
        return wasteful;
    }
}
