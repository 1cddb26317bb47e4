using static ORV.StageGenerator.Modules.HeightMap.HeightMap;

namespace ORV.StageGenerator.Modules.Water;

/// <summary>Builds a surface of water where the terrain lies below its object.</summary>
/// <remarks>
/// A vertex's alpha is 1 at the shore and 0 in the deep. On land it cannot rise further, so the third texture coordinate
/// goes on from there: without it the shore would follow the grid.
/// </remarks>
public class WaterPlaneInitializer : Component
{
    /// <summary>Cells along a block of open water. Along its edge it has only the corners that its neighbours have.</summary>
    private const int Block = 4;

    /// <summary>Looked for in the scene if it is not set.</summary>
    public SceneHeightMap? Terrain;

    /// <summary>In the object's own x and z.</summary>
    public Rect Size;

    public float SegmentLength = 1;
    public float MaxDepth = 1;
    public bool InitOnStart;

    /// <summary>A quad is cut along the diagonal whose ends are more alike.</summary>
    public static bool ShouldFlipByWaterDepth(int p0, int p1, int p2, int p3, List<Color> colors) =>
        MathF.Abs(colors[p0].A - colors[p2].A) > MathF.Abs(colors[p1].A - colors[p3].A);

    public float FindTerrainHeight(Vector3 point) =>
        Terrain is { HasHeightMap: true } ? Terrain.GetWorldYForWorldCoordinates(point.X, point.Z) : 0;

    public void Generate()
    {
        FindTerrain();
        float[,] depths = new float[(int)(Size.Width / SegmentLength) + 1, (int)(Size.Height / SegmentLength) + 1];
        foreach (var (i, j) in depths.Positions())
        {
            var point = WorldPoint(i, j);
            depths[i, j] = point.Y - FindTerrainHeight(point);
        }
        RequireComponent<MeshRenderer>().Mesh = BuildMesh(depths, FindWetCells(depths));
    }

    protected override void Started()
    {
        if (InitOnStart && FindTerrain())
            Generate();
    }

    private static (int X, int Y)[] CornersOf((int X, int Y) block) =>
        [block, (block.X, block.Y + Block), (block.X + Block, block.Y + Block), (block.X + Block, block.Y)];

    private static (int X, int Y) MiddleOf((int X, int Y) block) => (block.X + Block / 2, block.Y + Block / 2);

    /// <summary>All points along the edge of a block, in the order of its corners.</summary>
    private static IEnumerable<(int X, int Y)> RimOf((int X, int Y) block)
    {
        var corners = CornersOf(block);
        return corners.SelectMany((from, side) => Enumerable.Range(0, Block).Select(step => (
            from.X + (corners[(side + 1) % 4].X - from.X) / Block * step,
            from.Y + (corners[(side + 1) % 4].Y - from.Y) / Block * step)));
    }

    private bool FindTerrain()
    {
        if (Terrain.OrNull() is not { HasHeightMap: true })
        {
            Terrain = GameObject.Scene?.Roots.Select(root => root.GetComponentInChildren<SceneHeightMap>())
                .FirstOrDefault(terrain => terrain is { HasHeightMap: true });
        }
        return Terrain.Exists();
    }

    private Vector3 LocalPoint(int i, int j) => new(Size.X + i * SegmentLength, 0, Size.Y + j * SegmentLength);

    private Vector3 WorldPoint(int i, int j) => Transform.TransformPoint(LocalPoint(i, j));

    private bool[,] FindWetCells(float[,] depths)
    {
        var outline =
            Terrain is { StageBounds.Count: > 2 } ? SerializableHeightMapData.ConvertStageBounds(Terrain.StageBounds) : null;
        bool[,] isWet = new bool[depths.GetLength(0) - 1, depths.GetLength(1) - 1];
        foreach (var (i, j) in isWet.Positions())
        {
            bool isDeep = depths[i, j] > 0 || depths[i, j + 1] > 0 || depths[i + 1, j + 1] > 0 || depths[i + 1, j] > 0;
            isWet[i, j] = isDeep && (outline is null || IsInside(WorldPoint(i, j)));
        }
        return isWet;

        bool IsInside(Vector3 place) => SerializableHeightMapData.IsPointInPolygon(place.X, place.Z, outline);
    }

    private Mesh BuildMesh(float[,] depths, bool[,] isWet)
    {
        var blocks = TakeOpenWater(depths, isWet);
        (int X, int Y)[] cells = [.. isWet.Positions().Where(cell => isWet[cell.X, cell.Y])];
        bool[,] isUsed = FindUsedPoints(cells, blocks, depths.GetLength(0), depths.GetLength(1));

        int[,] numbers = new int[depths.GetLength(0), depths.GetLength(1)];
        (List<Vector3> vertices, List<Vector3> uvs, List<Color> colors) = ([], [], []);
        foreach (var (i, j) in depths.Positions().Where(point => isUsed[point.X, point.Y]))
        {
            float depth = depths[i, j] / MaxDepth;
            numbers[i, j] = vertices.Count;
            vertices.Add(LocalPoint(i, j));
            uvs.Add(new Vector3((float)i / depths.GetLength(0), (float)j / depths.GetLength(1), MathF.Max(-depth, 0)));
            colors.Add(Color.White with { A = 1 - Maths.Clamp01(depth) });
        }

        return new Mesh
        {
            Name = "GeneratedWaterPlane",
            Vertices = [.. vertices],
            Normals = [.. vertices.Select(_ => Vector3.UnitY)],
            Uvs = [.. uvs],
            Colors = [.. colors],
            Triangles = [.. CutCells(cells, numbers, colors), .. CutBlocks(blocks, numbers, isUsed)],
        };
    }

    /// <summary>The corners of all cells and blocks, and the middles of the blocks.</summary>
    private static bool[,] FindUsedPoints((int X, int Y)[] cells, List<(int X, int Y)> blocks, int width, int length)
    {
        bool[,] isUsed = new bool[width, length];
        foreach (var (i, j) in cells)
            isUsed[i, j] = isUsed[i, j + 1] = isUsed[i + 1, j + 1] = isUsed[i + 1, j] = true;
        foreach (var (i, j) in blocks.SelectMany(block => CornersOf(block).Append(MiddleOf(block))))
            isUsed[i, j] = true;
        return isUsed;
    }

    private static List<int> CutCells((int X, int Y)[] cells, int[,] numbers, List<Color> colors)
    {
        List<int> triangles = new(cells.Length * 6);
        foreach (var (i, j) in cells)
        {
            var (a, b, c, d) = (numbers[i, j], numbers[i, j + 1], numbers[i + 1, j + 1], numbers[i + 1, j]);
            ReadOnlySpan<int> quad = ShouldFlipByWaterDepth(a, b, c, d, colors) ? [a, b, d, d, b, c] : [a, b, c, a, c, d];
            triangles.AddRange(quad);
        }
        return triangles;
    }

    /// <summary>A fan around the middle of each, with a blade for every vertex that a neighbour has along its edge.</summary>
    private static List<int> CutBlocks(List<(int X, int Y)> blocks, int[,] numbers, bool[,] isUsed)
    {
        List<int> triangles = [];
        foreach (var block in blocks)
        {
            var middle = MiddleOf(block);
            int[] rim = [.. RimOf(block).Where(point => isUsed[point.X, point.Y]).Select(point => numbers[point.X, point.Y])];
            for (int k = 0; k < rim.Length; k++)
                triangles.AddRange([numbers[middle.X, middle.Y], rim[k], rim[(k + 1) % rim.Length]]);
        }
        return triangles;
    }

    /// <summary>The south-western corners of the blocks in which the bottom is nowhere seen, whose cells it takes away.</summary>
    private List<(int X, int Y)> TakeOpenWater(float[,] depths, bool[,] isWet)
    {
        List<(int X, int Y)> blocks = [];
        foreach (var (column, row) in ArrayMaskTool.Positions(isWet.GetLength(0) / Block, isWet.GetLength(1) / Block))
        {
            var (left, bottom) = (column * Block, row * Block);
            if (ArrayMaskTool.Positions(Block + 1, Block + 1).Any(step => depths[left + step.X, bottom + step.Y] < MaxDepth)
                || ArrayMaskTool.Positions(Block, Block).Any(step => !isWet[left + step.X, bottom + step.Y]))
            {
                continue;
            }
            blocks.Add((left, bottom));
            foreach (var (x, y) in ArrayMaskTool.Positions(Block, Block))
                isWet[left + x, bottom + y] = false;
        }
        return blocks;
    }
}
