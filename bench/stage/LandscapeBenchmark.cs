/*
 * Times how long stages take to load and how long a frame takes at their most crowded place. For
 * each visit TimeStage starts a fresh rig and window, enters stage 2 untimed, times the entry of
 * the stage itself, moves the player and hands the window to TimeFrames. Only the waited time is
 * held against the limits; processor time is just printed.
 */
using System.Diagnostics;
using ORV.Samples;
using ORV.SceneStates;
using ORV.Services;
using ORV.Tests;
using SceneEngine.Window;

namespace Bench;

/// <summary>
/// Loads stages in the real game, and draws each where the most triangles stand, as a machine without a graphics card does.
/// Before each goes another, as a player enters many, and the first only once.
/// </summary>
internal sealed class LandscapeBenchmark : IBenchmark
{
    /// <summary>
    /// One sixtieth of a second, about 16.7 ms.
    /// </summary>
    internal const double MostFrameMilliseconds = 1000 / 60d;

    private const int Frames = 60;
    private const int Rounds = 5;
    private const double MostLoadMilliseconds = 800;
    private const float Sight = 7;

    /// <summary>The largest ground, the most thickly grown, and the brightest lamps: no stage is dearer than these.</summary>
    private static readonly StageVisit[] Visits = [new(29, Seed: 1), new(9, Seed: 1), new(12, Seed: 1), new(18, Seed: 1)];

    private static readonly WindowSettings Window = new() { LimitsFrameRate = false, Edges = EdgeSmoothing.Filter };

    public string Name => "landscape";

    public bool NeedsPlayersCode => true;

    public bool Run()
    {
        bool isMet = true;
        foreach (var visit in Visits)
        {
            var (load, frame) = TimeStage(visit);
            Console.WriteLine($"stage {visit.StageId}: loads in {load}; a frame {frame}");
            // The &= does not cut the loop short, so each stage is still measured and printed
            // after one has failed.
            isMet &= load.Waited <= MostLoadMilliseconds && frame.Waited <= MostFrameMilliseconds;
        }
        Console.WriteLine($"(at most {MostLoadMilliseconds} and {MostFrameMilliseconds:F1} ms)");
        return isMet;
    }

    /// <summary>
    /// Scene 0 stays with the stage as it opens. A higher one activates that sub-stage and moves
    /// the player under it before the densest place is sought, since only active models count
    /// there.
    /// </summary>
    internal static (Cost Load, Cost Frame) TimeStage(StageVisit visit, int scene = 0)
    {
        using var rig = new Rig().Start();
        using var window = new GameWindow(rig.World, Window);
        window.RunFrame(1 / 60f);
        Enter(new StageVisit(2, Seed: 1));
        var load = Cost.Of(() => Enter(visit));

        var player = rig.Castaway();
        if (scene > 0)
            player.Transform.SetParent(rig.Get<LevelState>().ActivateSubStage(scene)!.Transform);
        player.GetComponentsInChildren<Collider>().ForEach(collider => collider.IsEnabled = false);
        player.Transform.Position = FindDensestPlace(rig);
        return (load, TimeFrames(window));

        void Enter(StageVisit stage)
        {
            // The routine advances with the frames, so the loop runs them until it is done, and
            // their cost is part of the load time.
            for (var opening = rig.World.Routines.Start(stage.Open(rig.Container)); !opening.IsDone;)
                window.RunFrame(1 / 60f);
        }
    }

    private static Vector3 FindDensestPlace(Rig rig)
    {
        var ways = rig.Get<PathfindingService>();
        var models = rig.World.Scenes.FindComponents<ModelRenderer>().FindAll(model => model.IsActiveAndEnabled)
            .ConvertAll(model => (Place: model.Transform.Position.XZ, model.ShownMesh.Triangles.Length));
        // The candidates are the places of the models themselves, less those in collision. Each is
        // rated by the triangles within Sight of it, and MaxBy throws if no candidate is left.
        var place = models.Select(model => model.Place).Where(place => !ways.IsCollision(place))
            .MaxBy(place => models.Where(model => Vector2.Distance(model.Place, place) < Sight).Sum(model => model.Length));
        // The Y of the flat place is the Z of the world.
        return new Vector3(place.X, ways.GetTerrainHeight(place.X, place.Y), place.Y);
    }

    /// <summary>The best of several rounds.</summary>
    private static Cost TimeFrames(GameWindow window)
    {
        // Sixty frames of a twentieth, three seconds of game time, pass uncounted before the
        // rounds begin.
        for (int frame = 0; frame < Frames; frame++)
            window.RunFrame(1 / 20f);

        var rounds = Enumerable.Range(0, Rounds).Select(_ => Cost.Of(() =>
        {
            for (int frame = 0; frame < Frames; frame++)
                window.RunFrame(1 / 60f);
        })).ToList();
        // Each minimum is sought by itself, so the two may come from different rounds. A best
        // round of 600 ms gives 10 ms a frame.
        return new Cost(rounds.Min(round => round.Waited) / Frames, rounds.Min(round => round.Processor) / Frames);
    }

    /// <summary>In milliseconds. The time of all processors together tells more on a busy machine.</summary>
    internal readonly record struct Cost(double Waited, double Processor)
    {
        public static Cost Of(Action work)
        {
            // Processor time adds up all threads of the process, so it can exceed the time waited.
            var (watch, before) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
            work();
            return new Cost(watch.Elapsed.TotalMilliseconds, (Environment.CpuUsage.TotalTime - before).TotalMilliseconds);
        }

        public override string ToString() => $"{Waited:F1} ms ({Processor:F0} ms of processor)";
    }
}
