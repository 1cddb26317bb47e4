using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>
/// The trodden path from a stage's start to its exit, and those that leave it for the best finds. It draws nothing.
/// </summary>
public sealed class Footpath
{
    /// <summary>Metres from its middle to where it ends.</summary>
    public const float HalfWidth = 1.25f;

    /// <summary>Metres over which the tints' alpha rises beside it.</summary>
    private const float Reach = 4;

    /// <summary>What the shader takes for its edge.</summary>
    private const float EdgeAlpha = 0.1f;

    /// <summary>Points to each side over which its corners are rounded.</summary>
    private const int Rounding = 4;

    /// <summary>Metres from walls that it would rather keep, and what each metre less costs.</summary>
    private const float Shyness = 4;
    private const float CostOfCloseness = 0.6f;

    /// <summary>Metres from one turn of its winding to the next, and what the dearest ground between them costs.</summary>
    private const float Winding = 9;
    private const float CostOfStraightness = 4;

    /// <summary>Metres by which its edge strays.</summary>
    private const float Fray = 0.9f;

    /// <summary>Points before and after a place by which its bend is measured.</summary>
    private const int Stride = 6;

    /// <summary>Of the angle by which it turns at a bend: 35 degrees.</summary>
    private const float CosineOfBend = 0.82f;

    /// <summary>Points of a straight way after which one looks up as at a bend.</summary>
    private const int LongestStraight = 24;

    private readonly List<Vector2> _points;

    /// <summary>Those of the side paths too.</summary>
    private readonly List<Vector2> _trodden;

    internal Footpath(PlacementGrid grid, Vector3 start, WonderSite? wonder, Vector3 exit, IEnumerable<Vector3> finds)
    {
        var search = new AStar();
        search.SetCollisionMap(grid.Blocked);
        foreach (var (x, y) in grid.Room.Positions())
        {
            search.SetMovementCosts(x, y, MathF.Max(0, Shyness - grid.Room[x, y]) * CostOfCloseness
                + Noise.Perlin(x / Winding, y / Winding) * CostOfStraightness);
        }

        var gate = wonder is null ? start : grid.MiddleOf(wonder.FindWayThrough(grid.Blocked));
        _points = [.. FindWay(grid, search, start, gate), .. FindWay(grid, search, gate, exit).Skip(1)];
        var toFinds = finds.Select(find => FindWay(grid, search, start, find)).ToList();
        _trodden = [.. _points.Concat(toFinds.SelectMany(way => way)).Distinct()];
        Ways = [_points, .. toFinds.Select(way => way[(way.FindLastIndex(IsOnWayToExit) + 1)..])];

        bool IsOnWayToExit(Vector2 place) =>
            _points.Exists(point => Vector2.DistanceSquared(point, place) < 4 * HalfWidth * HalfWidth);
    }

    /// <summary>The one from the start to the exit, and then those that leave it.</summary>
    public IReadOnlyList<List<Vector2>> Ways { get; }

    /// <summary>Wears the patches of other ground off it.</summary>
    public static void Wear(float[,,] weights, float[,] distances)
    {
        for (int x = 0; x < weights.GetLength(0); x++)
        {
            for (int z = 0; z < weights.GetLength(1); z++)
            {
                float worn = weights[x, z, WayPatches.Layer] * Maths.Clamp01(1.5f - distances[x, z] / HalfWidth);
                weights[x, z, WayPatches.Layer] -= worn;
                weights[x, z, 0] += worn;
            }
        }
    }

    /// <summary>Marks it in the alpha of the ground's tints, which rises so slowly that its edge is smooth.</summary>
    public static void Tread(Color[,] tints, float[,] distances)
    {
        foreach (var (x, z) in distances.Positions())
        {
            float fray = distances[x, z] < Reach ? (Noise.Perlin(x * 0.23f, z * 0.23f) - 0.5f) * Fray : 0;
            tints[x, z] = tints[x, z] with { A = Maths.Clamp01(EdgeAlpha + (distances[x, z] + fray - HalfWidth) / Reach) };
        }
    }

    /// <summary>The point on it that is so many metres from the start, or the exit of a shorter path.</summary>
    public Vector2 PlaceAfter(int metres) => _points[Math.Min(_points.Count - 1, metres)];

    /// <summary>So many points of it, at equal distances from each other and from its ends.</summary>
    public IEnumerable<Vector2> StepsBetween(int count) =>
        Enumerable.Range(1, count).Select(step => _points[_points.Count * step / (count + 1)]);

    /// <summary>The start and all places where it turns, each with what lies ahead there.</summary>
    public IEnumerable<(Vector2 Place, Vector2 Ahead)> FindBends()
    {
        int last = -LongestStraight;
        for (int i = 0; i < _points.Count - Stride; i++)
        {
            if (i - last < (IsBend(i) ? Stride : LongestStraight))
                continue;
            yield return (_points[i], _points[i + Stride]);
            last = i;
        }
    }

    public bool IsNear(Vector2 place, float margin) =>
        _trodden.Exists(point => Vector2.DistanceSquared(point, place) < (HalfWidth + margin) * (HalfWidth + margin));

    /// <summary>How far each vertex is from it, in metres and as far as that matters.</summary>
    public float[,] MeasureDistances(HeightMap.HeightMap map)
    {
        float[,] distances = ArrayMaskTool.CreateMask(map.heightMapResolution, map.heightMapResolution, Reach);
        int reach = (int)(Reach / map.scaleXZ);
        foreach (var point in _trodden)
        {
            var (left, bottom) = ((int)(point.X / map.scaleXZ) - reach, (int)(point.Y / map.scaleXZ) - reach);
            for (int x = Math.Max(0, left); x <= left + 2 * reach && x < distances.GetLength(0); x++)
            {
                for (int z = Math.Max(0, bottom); z <= bottom + 2 * reach && z < distances.GetLength(1); z++)
                    distances[x, z] = MathF.Min(distances[x, z], Vector2.Distance(new Vector2(x, z) * map.scaleXZ, point));
            }
        }
        return distances;
    }

    /// <summary>The way that people would take, with its corners rounded.</summary>
    private static List<Vector2> FindWay(PlacementGrid grid, AStar search, Vector3 start, Vector3 goal)
    {
        var (from, to) = (grid.WorldToCollisionPixel(start), grid.WorldToCollisionPixel(goal));
        var cells = search.FindPath(from.X, from.Y, to.X, to.Y)
            .ConvertAll(cell => grid.PlaceOf((search.GetX(cell), search.GetY(cell))));
        return [.. Enumerable.Range(0, cells.Count).Select(RoundFreely)];

        Vector2 RoundFreely(int i)
        {
            int reach = Math.Min(Rounding, Math.Min(i, cells.Count - 1 - i));
            while (reach > 0 && IsBlocked(Round(i, reach)))
                reach--;
            return Round(i, reach);
        }

        Vector2 Round(int i, int reach) =>
            cells.Skip(i - reach).Take(2 * reach + 1).Aggregate(Vector2.Add) / (2 * reach + 1);

        bool IsBlocked(Vector2 place)
        {
            var (x, y) = grid.PixelAt(place);
            return grid.Blocked[x, y];
        }
    }

    private bool IsBend(int i)
    {
        var (before, after) = (_points[i] - _points[Math.Max(0, i - Stride)], _points[i + Stride] - _points[i]);
        return Vector2.Dot(before, after) < CosineOfBend * before.Length() * after.Length();
    }
}
