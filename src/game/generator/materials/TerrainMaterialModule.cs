namespace ORV.StageGenerator.Modules.TerrainMaterial;

// Inside the namespace, so that "HeightMap" means the class and not the sister namespace.
using ORV.StageGenerator.Modules.HeightMap;
using static ORV.StageGenerator.Modules.Splatmap.SplatmapModule;

/// <summary>The fourth step of generating: which ground lies where, by height above the water and by slope.</summary>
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
        float[] wobble = new float[length];

        int layers = config.Layers;
        var weights = new float[width, length, layers];
        for (int i = 0; i < width; i++)
        {
            survey.Measure(x + i);
            noise.FillLine(i, wobble);
            var line = weights.Cells().Slice(i * length * layers, length * layers);
            for (int j = 0; j < length; j++)
                Weigh(line.Slice(j * layers, layers), rules, survey.Heights[j] + (wobble[j] - 0.5f * waves), survey.Steepness[j]);
        }
        return weights;
    }

    /// <summary>No rule comes before another: where they want more than all, each gives up in proportion.</summary>
    private static void Weigh(Span<float> weights, SplatMapTextureConfiguration[] rules, float height, float steepness)
    {
        float sum = 0;
        for (int rule = 0; rule < rules.Length; rule++)
            sum += weights[rule + 1] = rules[rule].StrengthAt(height, steepness);

        if (sum > 1)
        {
            foreach (ref float weight in weights)
                weight /= sum;
            sum = 1;
        }
        weights[0] = 1 - sum;
    }
}
