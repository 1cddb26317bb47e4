using System.Diagnostics;
using ORV.Views;
using SceneEngine.Window;

namespace Bench;

/// <summary>
/// Drags the island map into its four corners, first without a window and then with one. Without a graphics card the painting
/// takes most of a frame, so the targets are for the game's own work and for the garbage of frames that load no tile.
/// </summary>
internal sealed class MapBenchmark : IBenchmark
{
    private const float FrameSeconds = 1 / 60f;
    private const int FramesOfOneLeg = 100;
    private const double MostWorkMilliseconds = 4;

    private static readonly Vector2[] Legs = [new(25, 25), new(-35, 0), new(0, -35), new(35, 0), new(-18, 18)];

    public string Name => "map";

    public bool Run() => OnTheIslandMap.Measure((world, _) => Measure(world, world.Scenes.FindComponents<IslandMapView>()[0]));

    private static bool Measure(World world, IslandMapView map)
    {
        map.CameraDragger.ZoomTo(1, 1);
        Drag(world, map, () => world.Step(FrameSeconds));
        var work = Drag(world, map, () => world.Step(FrameSeconds));
        Report("the game's own work", work);

        using var window = new GameWindow(world, new WindowSettings { LimitsFrameRate = false });
        Drag(world, map, () => window.RunFrame(FrameSeconds));
        var painted = Drag(world, map, () => window.RunFrame(FrameSeconds));
        Report($"with a window of {world.ScreenSize.X} x {world.ScreenSize.Y}", painted);

        // The water's countdown writes a new text each second, and the window tidies up twice in that time.
        Console.WriteLine($"(own work at most {MostWorkMilliseconds} ms in 99 of 100 frames; garbage at most 4 times a second)");
        return Percentile(work, 99) <= MostWorkMilliseconds && painted.Count(frame => frame.IsWasteful) <= 4 * painted.Count / 60;
    }

    private static List<Frame> Drag(World world, IslandMapView map, Action runFrame)
    {
        var grid = map.CameraImageFiller.Transform;
        var finger = world.ScreenSize / 2;
        List<Frame> frames = [];
        world.Input.Press(0, finger);
        foreach (var step in Legs.SelectMany(leg => Enumerable.Repeat(leg, FramesOfOneLeg)))
        {
            world.Input.Move(0, finger += step);
            var corner = grid.GetChild(0).Position;
            var (bytes, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            runFrame();
            double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            frames.Add(new Frame(milliseconds, bytes, LoadsTiles: grid.GetChild(0).Position != corner));
        }

        world.Input.Cancel(0, finger);
        runFrame();
        return frames;
    }

    private static void Report(string what, List<Frame> frames)
    {
        var wasteful = frames.FindAll(frame => frame.IsWasteful);
        Console.WriteLine($"{what}: {Percentile(frames, 50):F2} ms a frame, {Percentile(frames, 99):F2} ms in the worst of 100");
        Console.WriteLine($"  of {frames.Count} frames, {frames.Count(frame => frame.LoadsTiles)} load tiles "
            + $"and {wasteful.Count} others allocate, {wasteful.Sum(frame => frame.Bytes)} bytes in all");
    }

    private static double Percentile(List<Frame> frames, int percent) =>
        frames.Select(frame => frame.Milliseconds).Order().ElementAt(frames.Count * percent / 100);

    private readonly record struct Frame(double Milliseconds, long Bytes, bool LoadsTiles)
    {
        public bool IsWasteful => Bytes > 0 && !LoadsTiles;
    }
}
