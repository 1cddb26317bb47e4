using System.Diagnostics;
using ORV.Samples;
using ORV.SceneStates;
using ORV.Services;
using ORV.Tests;
using SceneEngine.Window;

namespace Bench;

/// <summary>
/// Loads the largest kind of stage in the real game, and draws it where the most triangles stand: the load against a start of
/// the program, the frame against one of the Showcase, both as a machine without a graphics card draws them.
/// </summary>
internal sealed class LandscapeBenchmark : IBenchmark
{
    private const int Frames = 60;
    private const double MostFrameMilliseconds = 1000 / 30d;
    private const float Sight = 7;

    /// <summary>The longest stages, and the most thickly grown.</summary>
    internal static readonly StageVisit[] Visits = [new(29, Seed: 1), new(9, Seed: 1)];

    private static readonly WindowSettings Window = new() { LimitsFrameRate = false, Edges = EdgeSmoothing.Filter };

    public string Name => "landscape";

    public bool Run()
    {
        double start = StartBenchmark.MillisecondsOfAWarmStart();
        var showcase = TimeShowcase();
        Console.WriteLine($"start of the program {start:F0} ms; a frame of the Showcase {showcase}");

        bool isMet = true;
        foreach (var visit in Visits)
        {
            var (load, frame) = TimeStage(visit);
            Console.WriteLine($"stage {visit.StageId}: loads in {load:F0} ms; a frame {frame}");
            isMet &= load <= start && frame.Processor <= showcase.Processor && frame.Waited <= MostFrameMilliseconds;
        }
        return isMet;
    }

    private static Cost TimeShowcase()
    {
        using var world = new World(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });
        using var window = new GameWindow(world, Window);
        _ = typeof(ShowcaseIsland).Assembly;
        world.Scenes.Load("Showcase");
        world.Resources.Require<GameObject>("templates/showcase/hud").Instantiate();
        return TimeFrames(window);
    }

    internal static (double Load, Cost Frame) TimeStage(StageVisit visit, int scene = 0)
    {
        using var rig = new Rig().Start();
        using var window = new GameWindow(rig.World, Window);
        window.RunFrame(1 / 60f);
        var watch = Stopwatch.StartNew();
        for (var opening = rig.World.Routines.Start(visit.Open(rig.Container)); !opening.IsDone;)
            window.RunFrame(1 / 60f);
        double load = watch.Elapsed.TotalMilliseconds;

        var player = rig.Castaway();
        if (scene > 0)
            player.Transform.SetParent(rig.Get<LevelState>().ActivateSubStage(scene)!.Transform);
        player.GetComponentsInChildren<Collider>().ForEach(collider => collider.IsEnabled = false);
        player.Transform.Position = FindDensestPlace(rig);
        return (load, TimeFrames(window));
    }

    private static Vector3 FindDensestPlace(Rig rig)
    {
        var ways = rig.Get<PathfindingService>();
        var models = rig.World.Scenes.FindComponents<ModelRenderer>().FindAll(model => model.IsActiveAndEnabled)
            .ConvertAll(model => (Place: model.Transform.Position.XZ, model.ShownMesh.Triangles.Length));
        var place = models.Select(model => model.Place).Where(place => !ways.IsCollision(place))
            .MaxBy(place => models.Where(model => Vector2.Distance(model.Place, place) < Sight).Sum(model => model.Length));
        return new Vector3(place.X, ways.GetTerrainHeight(place.X, place.Y), place.Y);
    }

    private static Cost TimeFrames(GameWindow window)
    {
        for (int frame = 0; frame < Frames; frame++)
            window.RunFrame(1 / 20f);

        var (watch, before) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
        for (int frame = 0; frame < Frames; frame++)
            window.RunFrame(1 / 60f);
        return new Cost(
            watch.Elapsed.TotalMilliseconds / Frames, (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames);
    }

    /// <summary>In milliseconds. The time of all processors together tells more on a busy machine.</summary>
    internal readonly record struct Cost(double Waited, double Processor)
    {
        public override string ToString() => $"{Waited:F1} ms ({Processor:F0} ms of processor)";
    }
}
