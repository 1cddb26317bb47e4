using SceneEngine.Window;

namespace Bench;

/// <summary>
/// Draws a stage (terrain, 2,000 plants, 20 animated characters, a HUD) and tells what each shader costs, by leaving out all
/// that it draws. The picture must be the one that Raylib's own calls draw of the same moment, and cost about the same.
/// </summary>
internal sealed class StageBenchmark : IBenchmark
{
    private const int Characters = 20;
    private const int WarmUpFrames = 10;
    private const int Rounds = 6;
    private const int Frames = 5;

    /// <summary>Of what Raylib's own calls cost. Both are measured in processor time, which a busy machine changes little.</summary>
    private const double MostCost = 1.2;

    private const double MostDifferentPixels = 0.02;

    public string Name => "stage";

    public bool Run()
    {
        using var world = new World(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });
        // Raylib's calls smooth no edges.
        using var window = new GameWindow(world, new WindowSettings { LimitsFrameRate = false, Edges = EdgeSmoothing.None });
        Furnish(world, window);

        using var plain = new PlainStage(world);
        double different = ShareOfDifferentPixels(window.CaptureScreen(), plain.Capture());
        Console.WriteLine($"{different:P2} of the two pictures' pixels differ (at most {MostDifferentPixels:P0})");
        double cost = TimeShaders(world, window, plain);
        return cost <= MostCost && different <= MostDifferentPixels;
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

    /// <returns>What a whole frame costs, as a share of what Raylib's own calls do.</returns>
    private static double TimeShaders(World world, GameWindow window, PlainStage plain)
    {
        var groups = world.Rendering.Renderers.GroupBy(renderer => renderer.Material?.Shader?.Name ?? "models")
            .ToDictionary(group => group.Key, group => group.ToList());
        groups.Add("", []);

        // In turns, so that whatever else the machine does hits all alike; the best round has the least of it.
        var best = groups.Keys.ToDictionary(name => name, _ => double.MaxValue);
        double raylib = double.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            foreach (var (name, renderers) in groups)
            {
                renderers.ForEach(renderer => renderer.IsEnabled = false);
                best[name] = Math.Min(best[name], TimeFrame(() => window.RunFrame(0)));
                renderers.ForEach(renderer => renderer.IsEnabled = true);
            }
            raylib = Math.Min(raylib, TimeFrame(plain.Show));
        }

        double whole = best[""];
        best.Remove("");
        Console.WriteLine($"Raylib's own calls: {raylib:F1} ms of processor");
        Console.WriteLine($"a frame: {whole:F1} ms (at most {raylib * MostCost:F1}), of these for");
        foreach (var (name, without) in best.OrderBy(pair => pair.Value))
            Console.WriteLine($"  {name,-20}{whole - without,6:F1} ms");
        return whole / raylib;
    }

    /// <summary>In milliseconds of all processors; the first frame after a change is left out.</summary>
    private static double TimeFrame(Action draw)
    {
        draw();
        var before = Environment.CpuUsage.TotalTime;
        for (int frame = 0; frame < Frames; frame++)
            draw();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames;
    }

    private static double ShareOfDifferentPixels(Texture first, Texture second) =>
        first.Pixels.ToArray()
            .Zip(second.Pixels.ToArray(), (a, b) => ((Color)a - b).ToVector4().Length() > 0.05f ? 1 : 0).Average();
}
