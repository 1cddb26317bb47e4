using ORV.Game.NPC;
using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.SetPieces;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>
/// The weakest enemies of a stage: they wait on the shortest way to its exit, where the path is nearest, so that nobody leaves
/// without a fight. It draws nothing.
/// </summary>
internal sealed class ExitGuards(PlacementGrid grid, Footpath path, Vector3 start, Vector3 exit, List<PointOfInterest> guards)
{
    /// <summary>Metres of the way between the exit and its guards, and from one guard to the next.</summary>
    private const int Nearest = 4;
    private const int Farthest = 32;
    private const int Spacing = 2;

    /// <summary>They stroll less far than others, so that nobody slips past them.</summary>
    private const float Stroll = 0.8f;

    /// <summary>Metres from the way at which one still meets whoever takes it.</summary>
    private const float Reach = 1.2f;

    /// <summary>On the ways as the ground has them. What is set up later leaves the guards room.</summary>
    public void Post()
    {
        var search = new AStar();
        search.SetCollisionMap(grid.Blocked);
        var (first, last) = (grid.WorldToCollisionPixel(start), grid.WorldToCollisionPixel(exit));
        var cells = search.FindPath(first.X, first.Y, last.X, last.Y);
        search.SmoothPath(cells);
        WaitOn(cells.ConvertAll(cell => grid.PlaceOf((search.GetX(cell), search.GetY(cell)))));
    }

    /// <summary>Of two ways around something, what has been set up since may have made the other one the shorter.</summary>
    public void Follow(PathfindingService ways)
    {
        List<Vector3> way = [];
        ways.FindPathAsync(start.XZ, exit.XZ, way, static _ => { });
        var corners = way.ConvertAll(corner => corner.XZ);
        var lines = corners.Zip(corners.Skip(1)).ToList();
        if (!guards.Exists(guard => guard.Exists() && lines.Exists(line => IsNear(guard, line))))
            WaitOn(corners);

        static bool IsNear(PointOfInterest guard, (Vector2 Start, Vector2 End) line) =>
            Maths.DistanceToLine(guard.Transform.Position.XZ, line.Start, line.End) < Reach;
    }

    /// <summary>Who finds no room there stays put.</summary>
    private void WaitOn(List<Vector2> way)
    {
        var dry = way.Zip(way.Skip(1), GetMetres).SelectMany(metres => metres)
            .SkipLast(Nearest).TakeLast(Farthest - Nearest).Reverse()
            .Select(grid.OnGround).Where(place => place.Y > 0 && grid.IsFree(place)).ToList();
        bool isOpen = dry.Exists(grid.CanStand);
        var places = isOpen ? dry.FindAll(grid.CanStand) : dry;

        // Where rocks are everywhere, they would stand in the foot of one if they did not look for the most level spot.
        var post = places
            .OrderBy(place => isOpen ? MathF.Max(Stroll, DistanceToPath(place.XZ)) : grid.MeasureUnevenness(place))
            .FirstOrDefault();
        foreach (var guard in guards.Where(guard => guard.Exists()))
        {
            if (places.Count == 0)
                return;
            var place = places.MinBy(place => Vector3.Distance(place, post));
            guard.Transform.Position = place;
            guard.GetComponentInChildren<EnemyNpcBehaviour>()?.SettleHere(Stroll);
            places.RemoveAll(other => Vector3.Distance(other, place) < Spacing);
        }

        float DistanceToPath(Vector2 place) => path.Ways[0].Min(point => Vector2.Distance(point, place));

        static IEnumerable<Vector2> GetMetres(Vector2 start, Vector2 end)
        {
            float length = Vector2.Distance(start, end);
            return Enumerable.Range(0, Maths.CeilToInt(length)).Select(metre => Vector2.Lerp(start, end, metre / length));
        }
    }
}
