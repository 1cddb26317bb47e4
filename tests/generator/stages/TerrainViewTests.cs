/*
 * Tests what a terrain shows in the scene: the meshes and paint of its patches, the ground height
 * told to the shadows, the water surface, and planes that flatten and paint the ground. The
 * constructor places a terrain prefab in a test game and hands it one height map. Each test then
 * fills that map, has the scene objects built from it, and compares meshes, textures or heights
 * with values worked out by hand.
 */
using System.Numerics.Tensors;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.TerrainMaterial;
using ORV.StageGenerator.Modules.Water;
using static ORV.Tests.Generator.Plans;

namespace ORV.Tests.Generator;

/// <summary>
/// Patches, water and the planes that level the ground, on a terrain of 32 m whose water lies 2 m above its zero.
/// </summary>
public sealed class TerrainViewTests : IDisposable
{
    private const int Side = 65;

    private readonly TestGame _game = new();
    private readonly HeightMap _map = new() { heightMapResolution = Side, scaleXZ = 0.5f, waterPlaneHeight = 2 };
    private readonly SceneHeightMap _terrain;

    public TerrainViewTests()
    {
        var template = _game.World.Resources.Require<GameObject>("templates/generator/terrain");
        _terrain = _game.Get<InstantiationService>().InstantiatePrefab(template).RequireComponent<SceneHeightMap>();
        // The tests go on filling _map after this call, so they rely on the terrain reading this
        // very instance.
        _terrain.SetHeightMap(_map);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void PatchesLieWhereTheHeightsSayShareTheirNormalsAndLeaveHolesOut()
    {
        float[,] rough = Rough(Side, Side);
        // Makes a hole of the quarter where both x and z reach 32, which is the whole ground of
        // patch 1_1, so only three patches may appear.
        _map.SetHeights(0, 0, Grid(Side, Side, (x, z) => x >= 32 && z >= 32 ? -1 : rough[x, z]));

        _terrain.CreateVisualRepresentation();

        var patches = _terrain.GetComponentsInChildren<EngineHeightMapPatch>();
        Assert.Equal(
            ["TerrainPatchPrefab_0_0", "TerrainPatchPrefab_1_0", "TerrainPatchPrefab_0_1"], patches.Select(patch => patch.Name));
        // A patch spans 32 cells but has 17 vertices a side, one for every second sample.
        Assert.Equal(17 * 17, patches[0].Mesh!.Vertices.Length);
        // 20 m and 5 m are samples 40 and 10. World heights count from the water, hence the 2
        // taken off.
        Assert.Equal(rough[40, 10] - 2, _map.GetRaycastedWorldHeight(20, 5), 0.001f);
        // The east edge of the first patch, at x = 16 m, is the west edge of the second. Differing
        // normals there would show as a seam.
        Assert.Equal(NormalAt(patches[0], x: 16), NormalAt(patches[1], x: 0));

        static Vector3 NormalAt(EngineHeightMapPatch patch, float x) =>
            patch.Mesh!.Normals[Array.FindIndex(patch.Mesh.Vertices, vertex => vertex.XZ == new Vector2(x, 5))];
    }

    [Fact]
    public void NoGroundIsShownBelowTheLowestThatShadowsAreTold()
    {
        _map.SetHeights(0, 0, Rough(Side, Side));
        _terrain.CreateVisualRepresentation();
        var place = new Rect(8.6f, 5.2f, 1.7f, 0.9f);

        float lowest = _game.World.Rendering.FindLowestGround!(place);

        float[,] shown = Grid(10, 10, (x, z) => _map.GetRaycastedWorldHeight(place.X + x * 0.18f, place.Y + z * 0.09f));
        float lowestShown = TensorPrimitives.Min<float>(shown.Cells());
        // The answer may lie up to 2 m too low but not above any sampled ground, since shadows
        // would then miss what lies beneath it.
        Assert.InRange(lowest, lowestShown - 2, lowestShown);
        // A place that reaches over the edge of the field has no lowest ground to rely on.
        Assert.Equal(float.NegativeInfinity, _game.World.Rendering.FindLowestGround(place with { X = -1 }));
        _terrain.GameObject.SetActive(false);
        Assert.Null(_game.World.Rendering.FindLowestGround);
    }

    [Fact]
    public void EachPatchGetsItsPieceOfPaintWithOneTexelOfItsNeighbours()
    {
        float[,,] weights = new float[64, 64, 5];
        foreach (int layer in Enumerable.Range(0, 5))
            weights[31, 3, layer] = 0.2f * (layer + 1);
        _map.SetSplatmapData(new SplatmapData(weights, new(), null));

        _terrain.CreateVisualRepresentation();

        var east = _terrain.Transform.Find("TerrainPatchPrefab_1_0")!.RequireComponent<MeshRenderer>();
        var paint = east.Material!.GetTexture("_SplatMap")!;
        // Own cells make 32 texels, and the one neighbour in each direction makes 33. Red, green,
        // blue and alpha hold layers 2, 3, 4 and 1 (0.6, 0.8, 1 and 0.4 of 255); layer 0 is not
        // among them.
        Assert.Equal((33, 33, new Color32(153, 204, 255, 102)), (paint.Width, paint.Height, (Color32)paint.GetPixel(0, 3)));
        // The patch's own paint begins one texel in along x, after the borrowed column, but at 0
        // along z, where the field ends.
        Assert.Equal(new Vector3(1 / 33f, 0, 1), east.Mesh!.Uvs[0]);
    }

    [Fact]
    public void WaterCoversOnlyTheWetCellsAndClearsWithDepth()
    {
        _map.SetHeights(0, 0, Grid(Side, Side, (x, _) => x * 0.25f));
        _terrain.CreateVisualRepresentation();

        new WaterModule().Generate(_terrain, new WaterModuleConfiguration { MaxDepth = 1 });

        var water = _terrain.WaterPlane!.RequireComponent<MeshRenderer>();
        // The ground rises 0.5 m per metre and meets the water at x = 4. The surface therefore
        // runs from -20 to 4 in x and from -20 to 52 in z, 20 m beyond the field on its open
        // sides.
        Assert.Equal(new Bounds(new Vector3(-8, 0, 16), new Vector3(24, 0, 72)), water.Bounds);
        var acrossTheShore = water.Mesh!.Vertices.Zip(water.Mesh.Colors).Where(point => point.First is { X: >= -16, Z: 0 });
        // At 0 to 4 m from the field's edge the depths are 2, 1.5, 1, 0.5 and 0. Alpha is 1 less
        // depth over MaxDepth, kept from falling below 0.
        Assert.Equal([0, 0, 0, 0.5f, 1], acrossTheShore.Select(point => point.Second.A));
    }

    [Fact]
    public void OpenWaterHasFewTrianglesThatMeetOnlyAtTheirCorners()
    {
        _map.SetHeights(0, 0, Grid(Side, Side, (x, z) => Vector2.Distance(new(x, z), new(21, 30)) < 7 ? 1.5f : 0));

        new WaterModule().Generate(_terrain, new WaterModuleConfiguration { MaxDepth = 1 });

        var mesh = _terrain.WaterPlane!.RequireComponent<MeshRenderer>().Mesh!;
        // Two triangles for each square metre would make twice this upper limit.
        Assert.InRange(mesh.Triangles.Length / 3, 2, 72 * 72);
        var middles = mesh.Triangles.Chunk(3)
            .SelectMany(corners =>
                corners.Select((corner, k) => (mesh.Vertices[corner] + mesh.Vertices[corners[(k + 1) % 3]]) / 2));
        // An edge shared by two triangles gives its middle twice. A middle found once is on the
        // outer rim, 36 m from the centre, or marks a long edge that meets shorter ones, where a
        // crack could open.
        var rim = middles.GroupBy(middle => middle).Where(same => same.Count() == 1).Select(same => same.Key);
        Assert.All(rim, middle => Assert.Equal(36, MathF.Max(MathF.Abs(middle.X), MathF.Abs(middle.Z))));
    }

    [Fact]
    public void APlaneLevelsAndPaintsTheGroundAtItsOwnHeightAndTakesThatBackWhenItMoves()
    {
        _map.SetHeights(0, 0, Grid(Side, Side, (_, _) => 3f));
        var material = new TerrainMaterialData(64, layers: 3);
        foreach (var (x, z) in ArrayMaskTool.Positions(64, 64))
            material.GetMaterialWeights()[x, z, 0] = 1;
        var plane = new GameObject().AddComponent(new TerrainModificationPlane { applyTextureLayer = 2 });
        plane.Transform.LocalScale = new Vector3(4);

        // The same plane works at both places in turn, so the second round has to undo the first.
        foreach (var place in (Vector3[])[new(8, 1.5f, 8), new(31, 1.5f, 20)])
        {
            plane.Transform.Position = place;
            plane.FlattenHeightMap(_terrain);
            plane.ApplySplatmapLayer(_terrain, material, new TerrainMaterialModuleConfiguration());
        }

        // The untouched ground stands at 3 - 2 = 1 m. It is back at the first place, while the
        // second has the plane's 1.5 m.
        Assert.Equal((1.5f, 1), (_map.GetWorldYForWorldCoordinates(31, 20), _map.GetWorldYForWorldCoordinates(8, 8)));
        Assert.InRange(_map.GetWorldYForWorldCoordinates(29, 20), 1.05f, 1.45f);
        // Weights have two cells to the metre: 62 and 40 stand for 31 m and 20 m, 16 and 16 for
        // the first place.
        Assert.Equal(0.95f / 1.2f, material.GetMaterialWeights()[62, 40, 2], 0.001f);
        Assert.Equal(0, material.GetMaterialWeights()[16, 16, 2]);
    }
}
