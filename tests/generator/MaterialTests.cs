/*
 * Tests how ground textures are weighted from height and slope, and how those weights become a
 * splat map. TerrainMaterialModule gives layer 0 to the plain ground and the following layers to
 * the rules in their order; SplatmapModule then softens the layers and tints the vertices. Both
 * draw noise from the shared random stream, so the tests set the stream back to the same state
 * before they work out the expected noise. Curves are chosen so that a weight can be turned back
 * into the height or slope it came from.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.TerrainMaterial;
using static ORV.StageGenerator.Modules.Splatmap.SplatmapModule;
using static ORV.Tests.Generator.Plans;

namespace ORV.Tests.Generator;

public sealed class MaterialTests
{
    /// <summary>
    /// Weights start with the plain ground, which gets what the rules leave of 1. Two rules of 0.8
    /// sum to 1.6 and are scaled to 0.5 each, leaving nothing. A rule whose height or slope range
    /// misses the cell counts as 0. In the last row the strengths 0.5 and 1 would share the cell if
    /// both counted, but the result has five layers: the fifth rule is ignored.
    /// </summary>
    public static TheoryData<SplatMapTextureConfiguration[], float[]> Rules => new()
    {
        { [], [1] },
        { [Rule(0.25f, 0.25f)], [0.5f, 0.5f] },
        { [Rule(0.8f), Rule(0.8f)], [0, 0.5f, 0.5f] },
        { [Rule(1, minHeight: 0.1f), Rule(1, maxSteepness: 0), Rule(0.25f)], [0.75f, 0, 0, 0.25f] },
        { [Rule(0), Rule(0), Rule(0), Rule(0.5f), Rule(1)], [0.5f, 0, 0, 0, 0.5f] },
    };

    [Theory]
    [MemberData(nameof(Rules))]
    public void RulesShareACellAndThePlainGroundGetsTheRest(SplatMapTextureConfiguration[] rules, float[] weights)
    {
        var configuration = new TerrainMaterialModuleConfiguration { NoiseHeightChange = 0, TerrainTextures = [.. rules] };

        var data = new TerrainMaterialModule().Generate(Seed(1), new HeightMap { heightMapResolution = 5 }, 4, configuration);

        Assert.Equal(weights, data.GetMaterialWeights(3, 2, 1, 1).Cells().ToArray());
        // Without noise height nothing is drawn, so the stream still stands at the given state.
        Assert.Equal(Seed(1), RandomStream.Shared.State);
    }

    [Theory]
    [InlineData(0, 0, 32, 32, 32)]
    [InlineData(5, 20, 7, 11, 32)]
    [InlineData(0, 0, 20, 20, 20)]
    public void EachCellIsJudgedByWhatTheHeightMapSaysOfIt(int x, int z, int width, int length, int resolution)
    {
        var map = new HeightMap
        {
            heightMapResolution = 33,
            scaleXZ = 0.7f,
            scaleY = 0.6f,
            waterPlaneHeight = 0.2f,
            heightChange = 0.1f,
        };
        map.SetHeights(0, 0, Rough(33, 33));
        // Heights from -5 to 5 map to strengths from 0 to 0.5, and slopes up to 90 degrees do
        // likewise. Together they cannot exceed 1, so no scaling blurs the weights.
        var byHeight =
            new SplatMapTextureConfiguration { minHeight = -5, maxHeight = 5, strengthByHeightCurve = Curve.Parse("0 0, 1 0.5") };
        var bySlope = new SplatMapTextureConfiguration { minHeight = -5, strengthBySteepness = Curve.Parse("0 0, 1 0.5") };
        RandomStream.Shared.Seed(2);
        float[,] noise = ArrayMaskTool.GeneratePerlinNoise(width, length, 1 / 15f, 0.1f);
        // Set back so that the calculation draws the same noise as the line above.
        RandomStream.Shared.Seed(2);

        float[,,] weights = TerrainMaterialModule.CalculateGroundMaterial(
            x, z, width, length, resolution, new() { TerrainTextures = [byHeight, bySlope] }, map);

        // The map has 33 points and thus 32 segments; at resolution 20 a cell is 1.6 segments
        // wide.
        float step = 32f / resolution;
        foreach (var (i, j) in noise.Positions())
        {
            // The 0.3 equals the map's waterPlaneHeight plus heightChange, and 0.05 is half the
            // noise height, which centres the noise on zero.
            float height = map.GetInterpolatedHeight(step * (x + i), step * (z + j)) - 0.3f + noise[i, j] - 0.05f;
            // Undoes the curve: a height of 0 lies halfway, has strength 0.25, and 0.25 * 20 - 5
            // is 0 again.
            Assert.Equal(height, weights[i, j, 1] * 20 - 5, 0.001f);
            Assert.Equal(
                map.GetSteepness((float)(x + i) / resolution, (float)(z + j) / resolution), weights[i, j, 2] * 180, 0.01f);
        }
    }

    [Fact]
    public void TheSplatMapSoftensEachLayerAndTintsByNoise()
    {
        var material = new TerrainMaterialData(4, 2);
        material.OverwriteMaterial(0, 3, new float[,,] { { { 0, 9 } } });
        var configuration = new SplatmapModuleConfiguration { VertexColorGradient = Gradient.Parse("0 #000000, 1 #FF0000") };

        var splat = new SplatmapModule().Generate(Seed(3), material, 5, configuration);

        float[,,] weights = splat.GetSplattingWeights();
        // The numbers fit a 3x3 kernel of 4, 2 and 1. In the corner only 4 + 2 + 2 + 1 = 9 counts,
        // so 9 * 4 / 9 = 4; diagonally inside it is 9 * 1 / 16. Two cells away nothing arrives, so
        // there is one round.
        Assert.Equal((4, 0, 9 / 16f, 0), (weights[0, 3, 1], weights[0, 3, 0], weights[1, 2, 1], weights[2, 2, 1]));
        // The softening works on a copy; the material keeps its 9.
        Assert.Equal(9, material.GetMaterialWeights()[0, 3, 1]);
        RandomStream.Shared.State = Seed(3);
        // The gradient runs from black to full red, so the red channel is the noise value itself.
        Assert.Equal(ArrayMaskTool.GeneratePerlinNoise(6, 6, 0.2f, 1), Grid(6, 6, (x, z) => splat.GetVertexColors()![x, z].R));
    }

    /// <summary>
    /// Constant curves make the strength byHeight + bySlope wherever the cell lies within the
    /// rule's ranges.
    /// </summary>
    private static SplatMapTextureConfiguration Rule(
        float byHeight, float bySlope = 0, float minHeight = 0, int maxSteepness = 90) => new()
        {
            minHeight = minHeight,
            maxSteepness = maxSteepness,
            strengthByHeightCurve = Curve.Constant(byHeight),
            strengthBySteepness = Curve.Constant(bySlope),
        };
}
