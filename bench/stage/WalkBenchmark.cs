/*
 * Measures wall time and allocated bytes of each simulated frame while she walks and the enemies
 * seek new paths to her. Run picks and opens the stage, then calls Walk twice on the same rig and
 * judges only the second pass. It passes if the 99th percentile of the times and the number of
 * allocating frames both keep within their limits.
 */
using System.Diagnostics;
using ORV.Game.NPC;
using ORV.Game.Pathfinding;
using ORV.Models;
using ORV.Samples;
using ORV.Tests;

namespace Bench;

/// <summary>Walks through the last region's busiest stage, while every enemy seeks her four times a second.</summary>
/// <remarks>No real stage is as busy, since only those chase who see her. Here no battle starts, and no hazard kills.</remarks>
internal sealed class WalkBenchmark : IBenchmark
{
    private const double MostWorkMilliseconds = 2;
    private const int Frames = 3600;
    private const int FramesBetweenOrders = 15;

    public string Name => "walk";

    public bool Run()
    {
        using var rig = new Rig().Start();
        var stage = FindBusiestStage(rig);
        rig.World.Routines.Start(new StageVisit(stage.Id).Open(rig.Container));
        rig.WaitsForStage();

        var enemies = rig.World.Scenes.FindComponents<EnemyNpcBehaviour>();
        enemies.ForEach(enemy => enemy.CombatRange = -1);
        var chasers = enemies.ConvertAll(enemy => enemy.RequireComponent<PathfindingAgent>());
        Console.WriteLine($"stage {stage.Id}: {rig.Models.Get<ActiveStageModel>().StageSize.X:F0} m wide, "
            + $"{enemies.Count} enemies, {stage.Hazards.Count} hazards, {stage.PointsOfInterest.Count} places");

        // The result is dropped: this pass takes the one-time costs, such as compiling methods on
        // first use, so that they don't count in the next.
        Walk(rig, chasers);
        var frames = Walk(rig, chasers);
        var times = frames.Select(frame => frame.Milliseconds).Order().ToList();
        var wasteful = frames.FindAll(frame => frame.Bytes > 0);
        // The times are sorted upwards, so of 3600 entries index 1800 is the median, and index
        // 3564 leaves 35 slower frames above it.
        Console.WriteLine($"{times[Frames / 2]:F2} ms a frame, {times[Frames * 99 / 100]:F2} ms in the worst of 100");
        Console.WriteLine($"of {Frames} frames {wasteful.Count} allocate, {wasteful.Sum(frame => frame.Bytes)} bytes in all");

        // The water's countdown writes a text each second, and whatever she passes starts an effect.
        Console.WriteLine($"(at most {MostWorkMilliseconds} ms in 99 of 100 frames; garbage at most 4 times a second)");
        // 4 * 3600 / 60 lets 240 frames allocate, which is four a second at 60 frames a second.
        // The size of an allocation doesn't matter here.
        return times[Frames * 99 / 100] <= MostWorkMilliseconds && wasteful.Count <= 4 * Frames / 60;
    }

    private static StageModel FindBusiestStage(Rig rig)
    {
        var island = rig.Models.Get<IslandModel>();
        var generated = island.AllStages.Where(stage => stage.Type == ORV.Proto.StageDefinition.Type.GENERATED).ToList();
        generated.ForEach(stage => rig.Send(ORV.Networking.RequestMapping.mapStage(new() { id = stage.StageId })));
        // Tuples compare their first item first, so a later region wins with fewer enemies; the
        // enemy count decides only within a region. The models are there to be asked for because
        // each stage was mapped above.
        return generated.Select(stage => island.GetStageModel(stage.StageId)!)
            .MaxBy(stage => (stage.Definition.Region, stage.EnemyGroups.Sum(group => group.Enemies.Count)))!;
    }

    /// <summary>To and fro between the spawn and the exit.</summary>
    private static List<(double Milliseconds, long Bytes)> Walk(Rig rig, List<PathfindingAgent> chasers)
    {
        var legs = rig.Castaway().RequireComponent<PathfindingAgent>();
        var character = rig.Models.Get<CharacterModel>();
        // The two are swapped before each order, the first included, so she sets out for the exit.
        var (from, to) = (GameObject.Find($"{InAStage.Exit}(Clone)")!.Transform.Position, legs.Transform.Parent!.Position);
        List<(double, long)> frames = new(Frames);
        for (int frame = 0; frame < Frames; frame++)
        {
            // Refilled before the clock starts, so it is not part of the measured work.
            character.Health = character.AttributeCurrent.MaxHitpoints;
            var (bytes, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            if (!legs.HasTarget())
            {
                (from, to) = (to, from);
                legs.GotoPosition(to.X, to.Z);
            }

            // Spreads the orders over 15 frames: frame 17 starts at index 2 and orders chasers 2,
            // 17, 32 and so on, so each gets one order in every 15 frames.
            for (int i = frame % FramesBetweenOrders; i < chasers.Count; i += FramesBetweenOrders)
                chasers[i].GotoPosition(legs.Transform.Position.X, legs.Transform.Position.Z);
            rig.Step();
            frames.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes));
        }
        return frames;
    }
}
