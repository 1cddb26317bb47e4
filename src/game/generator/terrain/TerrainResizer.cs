using ORV.StageGenerator.Modules.Splatmap;

namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>For designers: makes a square piece of the terrain on its object the whole terrain.</summary>
public class TerrainResizer : Component
{
    private const int LargestSplatMap = 2048;

    /// <summary>The piece's corner, in shares of the terrain's side; it may lie outside.</summary>
    public Vector2 AreaRoot;

    public float AreaSideWidth = 1;

    /// <summary>The nearest power of two, at least 2; of two equally near ones the larger.</summary>
    public static int FindNextValidResolution(int resolution)
    {
        int above = Math.Max(4, (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(resolution, 1)));
        return Math.Abs(above / 2 - resolution) < Math.Abs(above - resolution) ? above / 2 : above;
    }

    /// <summary>The terrain shows it once it is built anew.</summary>
    public void Resize()
    {
        var map = RequireComponent<SceneHeightMap>().GetHeightMap();
        int vertices = FindNextValidResolution((int)(map.heightMapResolution * AreaSideWidth)) + 1;
        float[,] heights = new float[vertices, vertices];
        CopyHeightsFromOriginal(map, vertices, heights);
        map.heightMapResolution = vertices;
        map.SetHeights(0, 0, heights);

        if (map.GetSplatmapData() is { } paint)
        {
            int texels = Math.Min(FindNextValidResolution((int)(paint.GetResolution() * AreaSideWidth)), LargestSplatMap);
            float[,,] weights = new float[texels, texels, paint.GetSplattingWeights().GetLength(2)];
            CopySplatsFromOriginal(paint, texels, weights);
            map.SetSplatmapData(new SplatmapData(weights, paint.GetTextureAtlas(), null));
        }
        (AreaRoot, AreaSideWidth) = (Vector2.Zero, 1);
    }

    public void CopyHeightsFromOriginal(HeightMap original, int targetResolution, float[,] target)
    {
        foreach (var (from, to) in Pairs(original.heightMapResolution, targetResolution))
            target[to.X, to.Y] = original.GetHeight(from.X, from.Y);
    }

    public void CopySplatsFromOriginal(SplatmapData original, int targetResolution, float[,,] target)
    {
        foreach (var (from, to) in Pairs(original.GetResolution(), targetResolution))
        {
            for (int layer = 0; layer < target.GetLength(2); layer++)
                target[to.X, to.Y, layer] = original.GetSplattingWeights()[from.X, from.Y, layer];
        }
    }

    /// <summary>Each cell of the target that lies over the original, with the cell below it.</summary>
    private IEnumerable<((int X, int Y) From, (int X, int Y) To)> Pairs(int resolution, int targetResolution) =>
        from to in ArrayMaskTool.Positions(targetResolution, targetResolution)
        let below = (X: to.X + (int)(resolution * AreaRoot.X), Y: to.Y + (int)(resolution * AreaRoot.Y))
        where (uint)below.X < resolution && (uint)below.Y < resolution
        select (below, to);
}
