using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>
/// Where people have walked to and fro between the pieces of tableaux: bare soil, with a rim of the other ground around.
/// </summary>
internal sealed class WornGround
{
    /// <summary>Metres from the lines between the pieces to where soil and rim end, and by which both stray.</summary>
    private const float Soil = 1.5f;
    private const float Rim = 2.6f;
    private const float Fray = 1.2f;

    /// <summary>Metres over which the soil's colour fades in.</summary>
    private const float Softness = 0.5f;

    private static readonly Color Tone = new(0.86f, 0.74f, 0.64f);

    /// <summary>For each vertex of the ground, metres to the nearest of those lines, as far as that matters.</summary>
    private readonly float[,] _distances;

    public WornGround(IEnumerable<Tableau> tableaux, HeightMap.HeightMap map)
    {
        _distances = ArrayMaskTool.CreateMask(map.heightMapResolution, map.heightMapResolution, float.MaxValue);
        foreach (var tableau in tableaux)
        {
            foreach (var piece in tableau.Pieces)
                Walk(tableau.Transform, piece.Transform, map.scaleXZ);
        }
    }

    public void Wear(float[,,] weights, bool[,] blocked)
    {
        foreach (var (x, z) in ArrayMaskTool.Positions(weights.GetLength(0), weights.GetLength(1)))
        {
            if (_distances[x, z] > Rim || blocked[x, z])
                continue;
            var (plain, patch) = (weights[x, z, 0], weights[x, z, WayPatches.Layer]);
            weights[x, z, 0] = _distances[x, z] < Soil ? plain + patch : 0;
            weights[x, z, WayPatches.Layer] = plain + patch - weights[x, z, 0];
        }
    }

    public void Tint(Color[,] tints)
    {
        foreach (var (x, z) in _distances.Positions())
        {
            if (_distances[x, z] < Soil)
                tints[x, z] *= Color.Lerp(Color.White, Tone, (Soil - _distances[x, z]) / Softness);
        }
    }

    private void Walk(Transform start, Transform end, float spacing)
    {
        var (from, to) = (start.Position.XZ / spacing, end.Position.XZ / spacing);
        var (low, high) = (Vector2.Min(from, to) - new Vector2(4 / spacing), Vector2.Max(from, to) + new Vector2(4 / spacing));
        for (int x = (int)low.X; x <= high.X; x++)
        {
            for (int z = (int)low.Y; z <= high.Y; z++)
            {
                if (!_distances.Contains(x, z))
                    continue;
                var (place, way) = (new Vector2(x, z), to - from);
                float along = Maths.Clamp01(Vector2.Dot(place - from, way) / MathF.Max(way.LengthSquared(), 1e-3f));
                float metres = Vector2.Distance(place, from + way * along) * spacing
                    + (Noise.Perlin(x * 0.31f, z * 0.31f) - 0.5f) * Fray;
                _distances[x, z] = MathF.Min(_distances[x, z], metres);
            }
        }
    }
}
