/*
 * Proves on the walking grid that the player must cross certain volumes before a goal. Flood
 * spreads from her place over all free cells outside one barred rectangle, and the goal counts as
 * reached when a cell lies within 2.2 of it. Each volume is barred in turn, and the goal must then
 * be out of reach.
 */
namespace ORV.Tests.Tales;

public sealed class BeatOrderTests
{
    /// <summary>A flood over the walking grid, also across corners, that stops at one volume must not get to the goal.</summary>
    [Theory]
    [InlineData(7, "TriggerSlide", "TriggerTents")]
    [InlineData(7, "Hound", "TriggerSlide TriggerStageLoot TriggerDog")]
    [InlineData(7, "Plunger", "TriggerMothercrab TriggerExplosives")]
    [InlineData(14, "Sign", "AlongTracks UnderArch")]
    [InlineData(36, "TriggerCompleteObjective1", "TriggerTracks TriggerGate TriggerGenerator")]
    [InlineData(36, "TriggerObjective2", "TriggerCompleteObjective1 TriggerDrone TriggerCloseToTower")]
    [InlineData(36, "TriggerCompleteObjective2", "TriggerObjective2 TriggerBoss")]
    [InlineData(36, "Radio", "TriggerCompleteObjective2 TriggerRadio")]
    [InlineData(33, "poi_stageexit", "TriggerDialog0 TriggerDialog1 TriggerDialog2")]
    public void NoWayLeadsRoundAVolume(int stageId, string goal, string volumes)
    {
        using var rig = new Rig();
        Wanderer.In(rig.KeepsThePeace(), stageId);
        var there = GameObject.Find(goal)!.Transform.Position.XZ;
        bool IsReached(Rect barred) => Flood(rig, barred).Any(cell => Vector2.Distance(cell, there) < 2.2f);

        // An empty rectangle bars nothing. Without this check a goal that can't be reached at all
        // would pass everything below.
        Assert.True(IsReached(default));
        Assert.All(volumes.Split(' '), name =>
        {
            var volume = GameObject.Find(name)!.Transform;
            // The rectangle wants its lower corner, which is the centre less half the size.
            Assert.False(IsReached(new Rect(volume.Position.XZ - volume.LocalScale.XZ / 2, volume.LocalScale.XZ)));
        });
    }

    private static HashSet<Vector2> Flood(Rig rig, Rect barred)
    {
        var ground = rig.Get<PathfindingService>();
        // Cells are known by their middles: (3.7, 8.2) becomes (3.5, 8.5). Whole steps from there
        // stay exact, so the set recognises a cell it already has.
        var start = Vector2.Truncate(rig.Castaway().Transform.Position.XZ) + new Vector2(0.5f);
        HashSet<Vector2> reached = [start];
        Queue<Vector2> front = new(reached);
        while (front.TryDequeue(out var cell))
        {
            for (int neighbour = 0; neighbour < 9; neighbour++)
            {
                // 0 gives (-1, -1) and 8 gives (1, 1); 4 is the cell itself, which is in the set
                // already and is not queued again.
                var next = cell + new Vector2(neighbour % 3 - 1, neighbour / 3 - 1);
                if (!ground.IsCollision(next) && !barred.Contains(next) && reached.Add(next))
                    front.Enqueue(next);
            }
        }
        return reached;
    }
}
