using System.Runtime.InteropServices;

namespace ORV.StageGenerator.Modules.TerrainMaterial;

// Inside the namespace, so that "HeightMap" means the class and not the sister namespace.
using ORV.StageGenerator.Modules.HeightMap;
using static ORV.StageGenerator.Modules.Splatmap.SplatmapModule;

/// <summary>The step after the banks: which ground lies where, by height above the water and by slope.</summary>
public sealed class TerrainMaterialModule
{
    /// <param name="resolution">Cells along a side: one less than the height map has vertices.</param>
    public TerrainMaterialData Generate(
        RandomState randomState, HeightMap heightMap, int resolution, TerrainMaterialModuleConfiguration configuration)
    {
        RandomStream.Shared.State = randomState;
        return GenerateTerrainMaterialMap(resolution, heightMap, configuration);
    }

    public static TerrainMaterialData GenerateTerrainMaterialMap(
        int resolution, HeightMap heightMap, TerrainMaterialModuleConfiguration configuration) =>
        new(CalculateGroundMaterial(0, 0, resolution, configuration, heightMap));

    public static float[,,] CalculateGroundMaterial(
        int x, int y, int resolution, TerrainMaterialModuleConfiguration config, HeightMap heightMap) =>
        CalculateGroundMaterial(x, y, resolution, resolution, resolution, config, heightMap);

    /// <summary>
    /// The weights of a block of cells, in a terrain that has <paramref name="resolution"/> cells along a side. Draws twice
    /// if the configuration has noise.
    /// </summary>
    public static float[,,] CalculateGroundMaterial(
        int x, int y, int width, int length, int resolution, TerrainMaterialModuleConfiguration config, HeightMap heightMap)
    {
        float waves = MathF.Max(config.NoiseHeightChange, 0);
        var noise = waves > 0 ? NoiseGrid.Draw(1 / config.NoiseResolution, waves) : default;
        SplatMapTextureConfiguration[] rules = [.. config.TerrainTextures.Take(config.Layers - 1)];
        var survey = new GroundSurvey(heightMap, resolution, y, length);
        float[] wobble = new float[length + Vector<float>.Count];

        int layers = config.Layers;
        float[,,] weights = new float[width, length, layers];
        var shares = new Vector<float>[layers];
        for (int i = 0; i < width; i++)
        {
            survey.Measure(x + i);
            noise.FillLine(i, wobble.AsSpan(0, length));
            var line = weights.Cells().Slice(i * length * layers, length * layers);
            for (int j = 0; j < length; j += Vector<float>.Count)
            {
                var height = new Vector<float>(survey.Heights, j) + (new Vector<float>(wobble, j) - new Vector<float>(waves / 2));
                Weigh(shares, rules, height, new Vector<float>(survey.Steepness, j));
                Store(shares, line[(j * layers)..]);
            }
        }
        return weights;
    }

    /// <summary>No rule comes before another: where they want more than all, each gives up in proportion.</summary>
    private static void Weigh(
        Span<Vector<float>> shares, SplatMapTextureConfiguration[] rules, Vector<float> height, Vector<float> steepness)
    {
        var sum = Vector<float>.Zero;
        for (int rule = 0; rule < rules.Length; rule++)
            sum += shares[rule + 1] = rules[rule].StrengthAt(height, steepness);

        foreach (ref var share in shares[1..])
            share /= Vector.Max(sum, Vector<float>.One);
        shares[0] = Vector<float>.One - Vector.Min(sum, Vector<float>.One);
    }

    /// <summary>The shares come layer by layer and are kept cell by cell; those beyond the line's end are dropped.</summary>
    private static void Store(ReadOnlySpan<Vector<float>> shares, Span<float> cells)
    {
        var numbers = MemoryMarshal.Cast<Vector<float>, float>(shares);
        int end = Math.Min(cells.Length, numbers.Length);
        for (int layer = 0; layer < shares.Length; layer++)
        {
            for (int to = layer, from = layer * Vector<float>.Count; to < end; to += shares.Length, from++)
                cells[to] = numbers[from];
        }
    }
}
