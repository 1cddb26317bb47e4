/*
 * Builds the visible ground from the height map that SetHeightMap hands over.
 * CreateVisualRepresentation cuts the field into squares, gives every square with ground a patch
 * object, joins its normals to the western and southern neighbours, paints it and at last lowers
 * the whole. BakeAmbientMapIntoTerrain works on the patches this leaves in _patches, so it has to
 * come later, and again after a rebuild. While enabled, the component also offers the renderer a
 * way to find the lowest ground.
 */
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Lighting;
using ORV.StageGenerator.Modules.Splatmap;

namespace ORV.StageGenerator;

/// <summary>Shows a height map as square patches of ground, lowered so that the water lies at height 0.</summary>
public class SceneHeightMap : Component
{
    /// <summary>Every second height becomes a vertex.</summary>
    private const int Division = 2;

    [ShaderInput] private const string SplatMapName = "_SplatMap";

    /// <summary>
    /// Matched by position with the atlas's layers; the shorter of the two lists ends the pairing.
    /// </summary>
    private static readonly string[] LayerNames = ["_GroundTexture", "_TextureA", "_TextureB", "_TextureC", "_TextureD"];

    public GameObject? WaterPlane;
    public string LayerMaskName = "Terrain";
    public EngineHeightMapPatch PatchPrefab = null!;

    /// <summary>Cells along a patch. The height map has a whole number of patches, and one more vertex.</summary>
    public int PatchResolution = 32;

    /// <summary>The outline of a hand-made stage; with fewer than three points it is the whole square.</summary>
    public List<Vector3> StageBounds = [];

    [Inject] private readonly InstantiationService _instantiationService = null!;

    private HeightMap? _heightMap;
    private EngineHeightMapPatch?[,] _patches = new EngineHeightMapPatch[0, 0];

    [Transient]
    public CollisionTileMap? CollisionTileMap { get; set; }

    public bool HasHeightMap => _heightMap is not null;

    public void SetHeightMap(HeightMap heightMap) => _heightMap = heightMap;

    public HeightMap GetHeightMap() => _heightMap ?? throw new InvalidOperationException($"{this} has no height map.");

    public float GetWorldYForWorldCoordinates(float worldX, float worldZ) =>
        GetHeightMap().GetWorldYForWorldCoordinates(worldX, worldZ);

    public void CreateVisualRepresentation()
    {
        Clear();
        var map = GetHeightMap();
        // 129 heights a side and a resolution of 32 make 4 patches a side.
        int count = (map.heightMapResolution - 1) / PatchResolution;
        _patches = new EngineHeightMapPatch?[count, count];
        // A patch joins its seams with neighbours already stored here, so those to the west and
        // south must come first.
        foreach (var (x, z) in _patches.Positions())
        {
            if (CutPatch(x, z) is { } heights)
                _patches[x, z] = CreatePatch(heights, x, z);
        }
        // The seams are joined by now, so they no longer need the index maps.
        foreach (var patch in _patches)
            patch?.ClearVertexIndexMap();
        Transform.Position = new Vector3(0, -map.GetActualWaterHeight(), 0);
    }

    /// <summary>The water stays.</summary>
    public void Clear()
    {
        // The children are copied to an array first, since destroying them may change the list
        // being walked.
        foreach (var child in Enumerable.Reverse(Transform.Children.ToArray()).Where(child => child.GameObject != WaterPlane))
            _instantiationService.DestroyInstance(child.GameObject);
    }

    public void AdjustWaterPlane() => WaterPlane.OrNull()?.Transform.Position = (GetHeightMap().Size / 2) with { Y = 0 };

    /// <summary>Writes the picture's alpha into the third texture coordinate of each vertex.</summary>
    public void BakeAmbientMapIntoTerrain(Texture texture)
    {
        foreach (var (x, z) in _patches.Positions())
        {
            if (_patches[x, z] is not { Mesh: { } mesh } patch)
                continue;
            var (uvs, size) = (mesh.Uvs, new Vector2(patch.Width, patch.Length) * patch.ScaleXz);
            for (int i = 0; i < uvs.Length; i++)
            {
                // The vertex's place within its patch becomes a share of the whole terrain:
                // halfway along patch 1 of 4 is (1 + 0.5) / 4 = 0.375.
                var place = (new Vector2(x, z) + mesh.Vertices[i].XZ / size) / _patches.GetLength(0);
                uvs[i].Z = texture.GetPixelBilinear(place.X, place.Y).A;
            }
            mesh.Uvs = uvs;
            patch.GameObject.IsStatic = true;
        }
    }

    protected override void Enabled() => World.Rendering.FindLowestGround = FindLowestGround;

    protected override void Disabled()
    {
        // Another component may have taken the slot meanwhile, and its answer must stay. Delegates
        // of the same method and object compare equal, so this finds its own.
        if (World.Rendering.FindLowestGround == FindLowestGround)
            World.Rendering.FindLowestGround = null;
    }

    protected override void Destroyed()
    {
        _heightMap?.OnDestroy();
        _heightMap = null;
        _patches = new EngineHeightMapPatch[0, 0];
    }

    /// <summary>Of the vertices that are shown there and around it. Beyond the field no ground is known.</summary>
    private float FindLowestGround(Rect place)
    {
        if (_heightMap is not { } map)
            return float.NegativeInfinity;

        // Widened outwards to shown vertices, since a flat triangle is lowest at a corner. With
        // heights 0.5 metres apart, x from 3.2 to 4.1 becomes 3 to 5, and so columns 6, 8 and 10.
        var (from, to) = (place.Min / (map.scaleXZ * Division), place.Max / (map.scaleXZ * Division));
        var (west, south) = (Maths.FloorToInt(from.X) * Division, Maths.FloorToInt(from.Y) * Division);
        var (east, north) = (Maths.CeilToInt(to.X) * Division, Maths.CeilToInt(to.Y) * Division);
        // A place that reaches past the rim even in part counts as unknown; the loop would
        // otherwise read outside the array.
        if (Math.Min(west, south) < 0 || Math.Max(east, north) >= map.heightMapResolution)
            return float.NegativeInfinity;

        float lowest = float.PositiveInfinity;
        for (int x = west; x <= east; x += Division)
        {
            for (int z = south; z <= north; z += Division)
                lowest = MathF.Min(lowest, map.Heights[x, z]);
        }
        return lowest * map.scaleY + Transform.Position.Y;
    }

    /// <summary>None where all is a hole.</summary>
    private HeightMapPatch? CutPatch(int x, int z)
    {
        var map = GetHeightMap();
        // One height more than there are cells, so that neighbours repeat their common rim: at a
        // resolution of 32, patch 0 reads 0 to 32 and patch 1 reads 32 to 64.
        float[,] heights = map.GetHeights(x * PatchResolution, z * PatchResolution, PatchResolution + 1, PatchResolution + 1);
        // Has to agree with the chunk in Paint, which rounds up, so the splat map's resolution
        // needs to be a multiple of the patch count.
        int texels = map.splatMapResolution / _patches.GetLength(0);
        return System.Numerics.Tensors.TensorPrimitives.Max<float>(heights.Cells()) > EngineHeightMapPatch.Hole
            ? new HeightMapPatch(heights, map.scaleXZ, map.scaleY, map.triangulation, texels, texels)
            : null;
    }

    private EngineHeightMapPatch CreatePatch(HeightMapPatch heights, int x, int z)
    {
        var patch = _instantiationService.InstantiateObject(PatchPrefab);
        patch.Name = $"TerrainPatchPrefab_{x}_{z}";
        patch.Transform.LocalPosition = new Vector3(x, 0, z) * PatchResolution * heights.ScaleXz;
        patch.Transform.SetParent(Transform, keepWorldPlacement: false);
        patch.GameObject.Layer = Layers.IndexOf(LayerMaskName);

        int last = _patches.GetLength(0) - 1;
        // Triangulate reads the heights, borders, Lod and colours, so they must all be set before
        // UpdateMesh.
        patch.SetPatch(heights);
        (patch.SplatBorderWest, patch.SplatBorderEast) = (x > 0 ? 1 : 0, x < last ? 1 : 0);
        (patch.SplatBorderSouth, patch.SplatBorderNorth) = (z > 0 ? 1 : 0, z < last ? 1 : 0);
        patch.Lod = Division;

        var splat = GetHeightMap().GetSplatmapData();
        patch.SetVertexColors(splat?.GetVertexColors(x * PatchResolution, z * PatchResolution, PatchResolution + 1));
        patch.UpdateMesh();
        // Comes after UpdateMesh, since the normals of both meshes are read and changed.
        if (x > 0 && _patches[x - 1, z] is { } west)
            EngineHeightMapPatch.FixVerticalBorderNormals(west, patch);
        if (z > 0 && _patches[x, z - 1] is { } south)
            EngineHeightMapPatch.FixHorizontalBorderNormals(patch, south);
        if (splat is not null)
            Paint(patch, splat, x, z);
        return patch;
    }

    /// <summary>The texture reaches one texel into each neighbour, so that the blend has no seam.</summary>
    private void Paint(EngineHeightMapPatch patch, SplatmapData splat, int x, int z)
    {
        // With 256 texels and 4 patches a chunk is 64: patch 1 reads 66 texels from 63 on, while
        // patch 0, with no western neighbour, reads 65 from 0 on.
        int chunk = Maths.CeilToInt((float)GetHeightMap().splatMapResolution / _patches.GetLength(0));
        // Each patch shows its own cut of the splat map, so it cannot share one material with the
        // others.
        var material = patch.RequireComponent<Renderer>().OwnMaterial;
        material.SetTexture(SplatMapName, splat.GenerateSplatMapTexture(
            x * chunk - patch.SplatBorderWest,
            z * chunk - patch.SplatBorderSouth,
            chunk + patch.SplatBorderWest + patch.SplatBorderEast,
            chunk + patch.SplatBorderSouth + patch.SplatBorderNorth));
        material.SetFloat(GlobalShaderHelper.MapSizeShaderTag, 1 / patch.ScaleXz);
        foreach (var (name, picture) in LayerNames.Zip(splat.GetTextureAtlas().Layers))
            material.SetTexture(name, picture);
    }
}
