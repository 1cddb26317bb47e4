using ORV.StageGenerator.Modules.Splatmap;

namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>The square field of heights that an outdoor stage stands on. It starts at the world's origin.</summary>
public sealed partial class HeightMap : ICustomTerrain
{
    private const float RayStart = 100;
    private const float RayLength = 200;

    private static readonly LayerMask TerrainLayer = LayerMask.Of("Terrain");

    /// <summary>Vertices along a side. Changing it empties the field.</summary>
    public int heightMapResolution = 256;

    public int splatMapResolution = 512;
    public float scaleXZ = 1;

    /// <summary>The metres that a stored height of 1 stands for.</summary>
    public float scaleY = 1;

    public HeightMapPatch.TriangulationStrategy triangulation;
    public float waterPlaneHeight;

    /// <summary>By how much generating has raised the field to be rid of negative heights.</summary>
    public float heightChange;

    /// <summary>Metres by which the land has been lifted with all that lies on it, for each vertex.</summary>
    internal float[,]? Lift;

    private float[,]? _heights;
    private SplatmapData? _splatmapData;

    public Vector3 Size => new(scaleXZ * (heightMapResolution - 1), scaleY, scaleXZ * (heightMapResolution - 1));

    public float ScaleXz
    {
        get => scaleXZ;
        set => scaleXZ = value;
    }

    /// <summary>The field itself, [x, z], so that the generator can shape it without a copy.</summary>
    internal float[,] Heights => _heights?.GetLength(0) == heightMapResolution
        ? _heights
        : _heights = new float[heightMapResolution, heightMapResolution];

    public float GetHeight(int vertexX, int vertexZ) => Heights[vertexX, vertexZ];

    public float[,] GetHeights(int x, int z, int width, int length)
    {
        float[,] block = new float[width, length];
        foreach (var (i, j) in block.Positions())
            block[i, j] = Heights[x + i, z + j];
        return block;
    }

    public void SetHeights(int x, int z, float[,] heights)
    {
        foreach (var (i, j) in heights.Positions())
            Heights[x + i, z + j] = heights[i, j];
    }

    public float GetActualWaterHeight() => waterPlaneHeight + heightChange;

    public float GetWorldYForWorldCoordinates(float worldX, float worldZ) =>
        GetInterpolatedHeight(worldX / scaleXZ, worldZ / scaleXZ) - GetActualWaterHeight();

    /// <summary>In metres, between the vertices; beyond the field it goes on level.</summary>
    public float GetInterpolatedHeight(float vertexX, float vertexZ)
    {
        float[,] heights = Heights;
        vertexX = Maths.Clamp(vertexX, 0, heightMapResolution - 1);
        vertexZ = Maths.Clamp(vertexZ, 0, heightMapResolution - 1);
        var (x, z) = ((int)vertexX, (int)vertexZ);
        var (east, north) = (vertexX > x ? x + 1 : x, vertexZ > z ? z + 1 : z);
        return scaleY * Maths.Lerp(
            Maths.Lerp(heights[x, z], heights[east, z], vertexX - x),
            Maths.Lerp(heights[x, north], heights[east, north], vertexX - x),
            vertexZ - z);
    }

    public float GetSteepness(float x01, float z01) => Slopes.Degrees(GetNormal(SteepnessVertex(x01), SteepnessVertex(z01)).Y);

    public float GetSteepnessForWorldCoordinates(float worldX, float worldZ) =>
        Slopes.Degrees(GetNormal(worldX / scaleXZ, worldZ / scaleXZ).Y);

    /// <summary>The normal of the cell's western triangle, the cell being cut along its flatter diagonal.</summary>
    public Vector3 GetNormal(float vertexX, float vertexZ)
    {
        var (x, z) = (CellOf(vertexX), CellOf(vertexZ));
        var southWest = Corner(0, 0);
        var northWest = Corner(0, 1);
        var northEast = Corner(1, 1);
        var southEast = Corner(1, 0);
        bool isFlipped = MathF.Abs(southWest.Y - northEast.Y) > MathF.Abs(northWest.Y - southEast.Y);
        return CalculateSurfaceNormal(southWest, northWest, isFlipped ? southEast : northEast);

        Vector3 Corner(int dx, int dz) => new(dx * scaleXZ, GetHeight(x + dx, z + dz) * scaleY, dz * scaleXZ);
    }

    /// <summary>Spelled out, since the library's cross product rounds differently from one processor to the next.</summary>
    public static Vector3 CalculateSurfaceNormal(Vector3 p1, Vector3 p2, Vector3 p3)
    {
        var (u, v) = (p2 - p1, p3 - p1);
        var (x, y, z) = (u.Y * v.Z - u.Z * v.Y, u.Z * v.X - u.X * v.Z, u.X * v.Y - u.Y * v.X);
        return new Vector3(x, y, z) / MathF.Sqrt(x * x + y * y + z * z);
    }

    public float GetRaycastedWorldHeight(float worldX, float worldZ) => RaycastTerrainLayer(worldX, worldZ);

    public static float RaycastTerrainLayer(float worldX, float worldZ)
    {
        var ray = new Ray(new Vector3(worldX, RayStart, worldZ), -Vector3.UnitY);
        return World.Current.Physics.Raycast(ray, out var hit, RayLength, TerrainLayer) ? hit.Point.Y : 0;
    }

    public void SetSplatmapData(SplatmapData data) => (_splatmapData, splatMapResolution) = (data, data.GetResolution());

    public SplatmapData? GetSplatmapData() => _splatmapData;

    public void OnDestroy() => _splatmapData = null;

    internal float SteepnessVertex(float share) => MathF.Min(share, 0.99f) * heightMapResolution;

    internal int CellOf(float vertex) => Maths.Clamp((int)vertex, 0, heightMapResolution - 2);
}
