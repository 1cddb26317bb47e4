using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>The trodden path from a stage's start to its exit. It draws nothing.</summary>
public sealed class Footpath
{
    /// <summary>Metres from its middle to where it ends.</summary>
    private const float HalfWidth = 1.1f;

    /// <summary>Metres within which its edge is told from the ground around, and the alpha that the shader takes for its edge.</summary>
    private const float Reach = 4;
    private const float EdgeAlpha = 0.1f;

    /// <summary>Points to each side over which its corners are rounded.</summary>
    private const int Rounding = 4;

    /// <summary>Metres from walls that it would rather keep, and what each metre less costs.</summary>
    private const float Shyness = 4;
    private const float CostOfCloseness = 0.6f;

    private readonly List<Vector2> _points = [];

    internal Footpath(PlacementGrid grid, Vector3 start, Vector3 exit)
    {
        var search = new AStar();
        search.SetCollisionMap(grid.Blocked);
        foreach (var (x, y) in grid.Room.Positions())
            search.SetMovementCosts(x, y, MathF.Max(0, Shyness - grid.Room[x, y]) * CostOfCloseness);

        var (from, to) = (grid.WorldToCollisionPixel(start), grid.WorldToCollisionPixel(exit));
        var cells = search.FindPath(from.X, from.Y, to.X, to.Y)
            .ConvertAll(cell => grid.PlaceOf((search.GetX(cell), search.GetY(cell))));
        for (int i = 0; i < cells.Count; i++)
        {
            int reach = Math.Min(Rounding, Math.Min(i, cells.Count - 1 - i));
            _points.Add(cells.Skip(i - reach).Take(2 * reach + 1).Aggregate(Vector2.Add) / (2 * reach + 1));
        }
    }

    public bool Covers(Vector2 place, float margin = 0) =>
        _points.Exists(point => Vector2.DistanceSquared(point, place) < (HalfWidth + margin) * (HalfWidth + margin));

    /// <summary>Wears the patches of other ground off it.</summary>
    /// <param name="spacing">Metres from one cell to the next.</param>
    public void Wear(float[,,] weights, float spacing)
    {
        var distances = MeasureDistances(weights.GetLength(0), spacing);
        foreach (var (x, z) in distances.Positions())
        {
            float worn = weights[x, z, WayPatches.Layer] * Maths.Clamp01(1.5f - distances[x, z] / HalfWidth);
            weights[x, z, WayPatches.Layer] -= worn;
            weights[x, z, 0] += worn;
        }
    }

    /// <summary>Marks it in the alpha of the ground's tints, which rises so slowly that its edge is smooth.</summary>
    public void Tread(Color[,] tints, float spacing)
    {
        var distances = MeasureDistances(tints.GetLength(0), spacing);
        foreach (var (x, z) in distances.Positions())
            tints[x, z] = tints[x, z] with { A = Maths.Clamp01(EdgeAlpha + (distances[x, z] - HalfWidth) / Reach) };
    }

    /// <summary>In metres, as far as they matter.</summary>
    private float[,] MeasureDistances(int side, float spacing)
    {
        var distances = ArrayMaskTool.CreateMask(side, side, Reach);
        int reach = (int)(Reach / spacing);
        foreach (var point in _points)
        {
            var (middleX, middleZ) = ((int)(point.X / spacing), (int)(point.Y / spacing));
            for (int x = Math.Max(0, middleX - reach); x <= Math.Min(side - 1, middleX + reach); x++)
            {
                for (int z = Math.Max(0, middleZ - reach); z <= Math.Min(side - 1, middleZ + reach); z++)
                    distances[x, z] = MathF.Min(distances[x, z], Vector2.Distance(new Vector2(x, z) * spacing, point));
            }
        }
        return distances;
    }
}
