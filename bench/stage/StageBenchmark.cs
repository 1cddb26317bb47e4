using System.Diagnostics;
using SceneEngine.Window;

namespace Bench;

/// <summary>
/// Draws a stage (terrain, 2,000 plants, 20 animated characters, a HUD) through the engine and with plain Raylib, in turns.
/// The plain side has it as easy as can be: its picture was culled, sorted and posed beforehand, and nothing in it moves.
/// </summary>
internal sealed class StageBenchmark : IBenchmark
{
    private const int Characters = 20;
    private const int WarmUpFrames = 10;
    private const int Frames = 60;
    private const double MostRatio = 1.25;
    private const double MostDifferentPixels = 0.02;

    public string Name => "stage";

    public bool Run()
    {
        using var world = new World(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });
        using var window = new GameWindow(world, new WindowSettings { LimitsFrameRate = false });
        Furnish(world, window);

        using var plain = new PlainStage(world);
        double different = ShareOfDifferentPixels(window.CaptureScreen(), plain.Capture());

        List<double> engineTimes = [], plainTimes = [];
        for (int frame = 0; frame < WarmUpFrames + Frames; frame++)
        {
            engineTimes.Add(Time(() => window.RunFrame(1 / 60f)));
            plainTimes.Add(Time(plain.RunFrame));
        }

        var (engine, raylib) = (Median(engineTimes), Median(plainTimes));
        Console.WriteLine($"engine {engine:F1} ms, plain {raylib:F1} ms: {engine / raylib:F2} times (at most {MostRatio})");
        Console.WriteLine($"{different:P2} of the two pictures' pixels differ (at most {MostDifferentPixels:P0})");
        return engine / raylib <= MostRatio && different <= MostDifferentPixels;
    }

    private static void Furnish(World world, GameWindow window)
    {
        _ = typeof(ORV.Samples.ShowcaseIsland).Assembly;
        world.Scenes.Load("Showcase");
        window.RunFrame(0);

        var castaway = world.Resources.Require<GameObject>("templates/showcase/castaway");
        for (int i = world.Scenes.FindComponents<BoneSocket>().Count; i < Characters; i++)
            castaway.Instantiate(new Vector3(i % 7 - 3.5f, 0.3f, i / 7 * 1.3f - 2.5f), Quaternion.Euler(0, i * 40, 0));
        world.Resources.Require<GameObject>("templates/showcase/hud").Instantiate();
        for (int i = 0; i < WarmUpFrames; i++)
            window.RunFrame(0.1f);
    }

    private static double Time(Action frame)
    {
        long start = Stopwatch.GetTimestamp();
        frame();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static double Median(List<double> times) => times.Skip(WarmUpFrames).Order().ElementAt(Frames / 2);

    private static double ShareOfDifferentPixels(Texture first, Texture second) =>
        first.Pixels.ToArray()
            .Zip(second.Pixels.ToArray(), (a, b) => ((Color)a - b).ToVector4().Length() > 0.05f ? 1 : 0).Average();
}
