using static ORV.StageGenerator.Modules.HeightMap.HeightMap;

namespace ORV.StageGenerator.Modules.Water;

/// <summary>Builds a surface of water where the terrain lies below its object.</summary>
/// <remarks>
/// A vertex's alpha is 1 at the shore and 0 in the deep. On land it cannot rise further, so the third texture coordinate
/// goes on from there: without it the shore would follow the grid.
/// </remarks>
public class WaterPlaneInitializer : Component
{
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
            depths[i, j] = WorldPoint(i, j).Y - FindTerrainHeight(WorldPoint(i, j));
        RequireComponent<MeshRenderer>().Mesh = BuildMesh(depths, FindWetCells(depths));
    }

    protected override void Started()
    {
        if (InitOnStart && FindTerrain())
            Generate();
    }

    private static (int X, int Y)[] CornersOf((int X, int Y) cell) =>
        [cell, (cell.X, cell.Y + 1), (cell.X + 1, cell.Y + 1), (cell.X + 1, cell.Y)];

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

    private List<(int X, int Y)> FindWetCells(float[,] depths)
    {
        var outline =
            Terrain is { StageBounds.Count: > 2 } ? SerializableHeightMapData.ConvertStageBounds(Terrain.StageBounds) : null;
        return
        [
            .. from cell in ArrayMaskTool.Positions(depths.GetLength(0) - 1, depths.GetLength(1) - 1)
               where CornersOf(cell).Any(corner => depths[corner.X, corner.Y] > 0)
               let place = WorldPoint(cell.X, cell.Y)
               where outline is null || SerializableHeightMapData.IsPointInPolygon(place.X, place.Z, outline)
               select cell,
        ];
    }

    private Mesh BuildMesh(float[,] depths, List<(int X, int Y)> cells)
    {
        bool[,] isUsed = new bool[depths.GetLength(0), depths.GetLength(1)];
        foreach (var (i, j) in cells.SelectMany(CornersOf))
            isUsed[i, j] = true;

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

        List<int> triangles = new(cells.Count * 6);
        foreach (var (i, j) in cells)
        {
            var (a, b, c, d) = (numbers[i, j], numbers[i, j + 1], numbers[i + 1, j + 1], numbers[i + 1, j]);
            triangles.AddRange(ShouldFlipByWaterDepth(a, b, c, d, colors) ? [a, b, d, d, b, c] : [a, b, c, a, c, d]);
        }
        return new Mesh
        {
            Name = "GeneratedWaterPlane",
            Vertices = [.. vertices],
            Normals = [.. vertices.Select(_ => Vector3.UnitY)],
            Uvs = [.. uvs],
            Colors = [.. colors],
            Triangles = [.. triangles],
        };
    }
}
