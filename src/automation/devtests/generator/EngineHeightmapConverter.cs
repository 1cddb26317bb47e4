/*
 * Reads a PaintedTerrain into a HeightMap and passes that to a SceneHeightMap for display. Convert
 * does it in a fixed order: heights, texture atlas and splat weights are copied, the sketch is
 * destroyed, then the meshes and lastly the water are built. The sketch is indexed by row and
 * column, so both its arrays are transposed on the way.
 */
using ORV.Services;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.Water;

namespace ORVTest.Game.MapGeneration;

/// <summary>Turns a sketched terrain into the game's own height map, and has a scene show it.</summary>
public sealed class EngineHeightmapConverter : Component
{
    public PaintedTerrain SourceTerrain = null!;
    public SceneHeightMap TargetHeightMap = null!;
    public HeightMapPatch.TriangulationStrategy TriangulationStrategy;
    public float WaterHeight;
    public bool DoNotModifyWaterPlane;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    /// <summary>
    /// Null until Convert has run; afterwards the same atlas that the splatmap data was given.
    /// </summary>
    [Transient]
    public TerrainTextureAtlas? TextureAtlas { get; private set; }

    /// <summary>
    /// Transposes the array and leaves the source untouched: a 2 by 3 array becomes 3 by 2, and the
    /// value at [1, 2] moves to [2, 1].
    /// </summary>
    public static float[,] FlipXY(float[,] source)
    {
        float[,] flipped = new float[source.GetLength(1), source.GetLength(0)];
        for (int i = 0; i < source.GetLength(0); i++)
        {
            for (int j = 0; j < source.GetLength(1); j++)
                flipped[j, i] = source[i, j];
        }
        return flipped;
    }

    /// <summary>
    /// Swaps the first two axes only; the third, the layer, keeps its index, so each sample's
    /// weights stay together.
    /// </summary>
    public static float[,,] FlipXY(float[,,] source)
    {
        float[,,] flipped = new float[source.GetLength(1), source.GetLength(0), source.GetLength(2)];
        for (int i = 0; i < source.GetLength(0); i++)
        {
            for (int j = 0; j < source.GetLength(1); j++)
            {
                for (int k = 0; k < source.GetLength(2); k++)
                    flipped[j, i, k] = source[i, j, k];
            }
        }
        return flipped;
    }

    /// <summary>
    /// Position in the list decides the role. With two layers, the ground and the first material
    /// are set and the other three are null; layers after the fifth are left out.
    /// </summary>
    public static TerrainTextureAtlas CreateTextureAtlas(IReadOnlyList<Texture> layers) => new()
    {
        GroundTexture = layers.ElementAtOrDefault(0),
        Material1Texture = layers.ElementAtOrDefault(1),
        Material2Texture = layers.ElementAtOrDefault(2),
        Material3Texture = layers.ElementAtOrDefault(3),
        Material4Texture = layers.ElementAtOrDefault(4),
    };

    public void Convert()
    {
        // The width is the length of the first row and the resolution the number of rows, so for a
        // square sketch scaleXZ is simply Scale.X: 2 * 33 / 33 = 2. A sketch without rows throws
        // when its width is read.
        var map = new HeightMap
        {
            heightMapResolution = SourceTerrain.HeightmapResolution,
            scaleXZ = SourceTerrain.Scale.X * SourceTerrain.HeightmapWidth / SourceTerrain.HeightmapResolution,
            scaleY = SourceTerrain.Scale.Y,
            triangulation = TriangulationStrategy,
            waterPlaneHeight = WaterHeight,
        };
        map.SetHeights(0, 0, FlipXY(SourceTerrain.GetHeights()));
        TextureAtlas = CreateTextureAtlas(SourceTerrain.Layers);
        map.SetSplatmapData(new SplatmapData(FlipXY(SourceTerrain.GetSplatWeights()), TextureAtlas, vertexColors: null));
        // The sketch may go only now that heights, layers and weights have been read. Convert
        // therefore works once for each sketch.
        _instantiationService.DestroyInstance(SourceTerrain.GameObject);

        // The scene needs the new map before it can build anything from it. Water comes last, so
        // that it is generated after the terrain and any adjustment of the plane.
        TargetHeightMap.SetHeightMap(map);
        TargetHeightMap.CreateVisualRepresentation();
        if (!DoNotModifyWaterPlane)
            TargetHeightMap.AdjustWaterPlane();
        TargetHeightMap.GetComponentsInChildren<WaterPlaneInitializer>().ForEach(water => water.Generate());
    }
}
