/*
 * Tests that a height map survives being written to a file and read back, whole or cut to an
 * outline, and that damaged data and faulty ground plans are refused with a matching exception.
 * Terrain builds the sample map, and Reload sends it through the record, the bytes and back. Two
 * more tests cover the arithmetic of resizing a terrain.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StoryStage;
using static ORV.StageGenerator.Modules.HeightMap.HeightMap;
using static ORV.Tests.Generator.Plans;

namespace ORV.Tests.Generator;

public sealed class StoredTerrainTests
{
    private const int Side = 9;

    [Fact]
    public void TheWholeFormComesBackFromItsFileWithTintsInTheirPlaces()
    {
        var original = Terrain();

        // Two points enclose no area, so this outline has to cut nothing away.
        var copy = Reload(original, outline: [Vector3.Zero, Vector3.One]);

        Assert.Equal(original.GetHeights(0, 0, Side, Side), copy.GetHeights(0, 0, Side, Side));
        Assert.Equal(original.GetSplatmapData()!.GetSplattingWeights(), copy.GetSplatmapData()!.GetSplattingWeights());
        Assert.Equal(original.GetSplatmapData()!.GetVertexColors(), copy.GetSplatmapData()!.GetVertexColors());
        Assert.Equal(original.GetWorldYForWorldCoordinates(1.3f, 2.1f), copy.GetWorldYForWorldCoordinates(1.3f, 2.1f));
    }

    [Fact]
    public void TheCutFormKeepsWhatLiesInsideItsOutlineEvenIfThatLeavesTheField()
    {
        var original = Terrain();

        var copy = Reload(original, outline: [new(1, 0, -2), new(3, 0, -2), new(3, 0, 2), new(1, 0, 2)]);

        // At 0.5 m a sample, x from 1 to 3 m covers samples 2 to 5 and z up to 2 m covers samples
        // 0 to 3. The half at negative z has no samples to keep, and whatever lies outside the
        // outline becomes -1.
        Assert.Equal(
            Grid(Side, Side, (x, z) => x is >= 2 and < 6 && z < 4 ? original.GetHeight(x, z) : -1),
                copy.GetHeights(0, 0, Side, Side));
        float[,,] weights = copy.GetSplatmapData()!.GetSplattingWeights();
        Assert.Equal((original.GetSplatmapData()!.GetSplattingWeights()[3, 2, 1], 0), (weights[3, 2, 1], weights[7, 7, 1]));
    }

    [Fact]
    public void AFileThatIsCutShortOrDoesNotFillItsGridIsRefused()
    {
        var record = SerializableHeightMapData.CreateFromHeightMap(Terrain(), null);
        byte[] file = TerrainFile.Write(record);
        // Leaves one height too few for the grid. The file was written from the full record
        // before, so each assertion below meets only its own fault.
        record._heights = record._heights[1..];

        Assert.Throws<InvalidDataException>(() => TerrainFile.Read(file[..(file.Length / 2)]));
        Assert.Throws<InvalidDataException>(() => SerializableHeightMapData.CreateFromData(record, null, new()));
    }

    [Theory]
    [InlineData("form\n..\n.", "Line 3")]
    [InlineData("form\n.x", "Line 2")]
    [InlineData("seed 1\nseed 2\nform\n.", "Line 2")]
    [InlineData("form\n.\npaint\n.\n.", "as many rows")]
    public void AFaultyPlanSaysWhere(string plan, string message) =>
        Assert.Contains(message, Assert.Throws<FormatException>(() => new GroundPlan(plan)).Message);

    /// <summary>
    /// 3 and 6 lie midway between two powers and go up, 5 is nearer to 4 than to 8, and 1 still
    /// gives 2.
    /// </summary>
    [Theory]
    [InlineData(1, 2), InlineData(3, 4), InlineData(5, 4), InlineData(6, 8), InlineData(100, 128)]
    public void AResizedTerrainGetsTheNearestPowerOfTwo(int wanted, int resolution) =>
        Assert.Equal(resolution, TerrainResizer.FindNextValidResolution(wanted));

    [Fact]
    public void APieceThatHangsOverTheEdgeIsCopiedShifted()
    {
        var (original, piece) = (Terrain(), new float[5, 5]);

        new TerrainResizer { AreaRoot = new Vector2(-0.25f, 0.5f) }.CopyHeightsFromOriginal(original, 5, piece);

        // With 8 cells a side, a root of -0.25 and 0.5 means -2 and 4 samples: the first two
        // columns lie off the field and stay 0.
        Assert.Equal(Grid(5, 5, (x, z) => x < 2 ? 0 : original.GetHeight(x - 2, z + 4)), piece);
    }

    private static HeightMap Reload(HeightMap map, Vector3[] outline) => SerializableHeightMapData.CreateFromData(
        TerrainFile.Read(TerrainFile.Write(SerializableHeightMapData.CreateFromHeightMap(map, outline))), outline, new());

    private static HeightMap Terrain()
    {
        var map = new HeightMap { heightMapResolution = Side, scaleXZ = 0.5f, scaleY = 3, waterPlaneHeight = 1 };
        map.SetHeights(0, 0, Rough(Side, Side));
        float[,,] weights = new float[Side - 1, Side - 1, 2];
        // The 8 x 16 values fill 8 x 8 cells of two layers as one flat run.
        Rough(Side - 1, 2 * (Side - 1)).Cells().CopyTo(weights.Cells());
        // Each tint holds its own x and z, so a swapped or shifted one is noticed.
        map.SetSplatmapData(new SplatmapData(weights, new(), Grid(Side + 1, Side + 1, (x, z) => new Color(x, z, 0))));
        return map;
    }
}
