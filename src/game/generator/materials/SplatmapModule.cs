using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator.Modules.Splatmap;

/// <summary>The last step of the ground, after placing has had its say: softens the layers' borders and adds a tint.</summary>
public sealed class SplatmapModule
{
    public static readonly float[,] SmoothMatrix_3X3 = ArrayMaskTool.SMOOTH_MATRIX_3x3;
    public static readonly float[,] SmoothMatrix_1X1 = { { 1 } };

    public SplatmapData Generate(
        RandomState randomState, TerrainMaterialData terrainMaterial, int heightMapResolution,
        SplatmapModuleConfiguration configuration)
    {
        RandomStream.Shared.State = randomState;
        return new SplatmapData(
            Smooth(terrainMaterial.GetMaterialWeights(), SmoothMatrix_3X3),
            configuration.Atlas,
            GenerateVertexColors(
                heightMapResolution + 1, configuration.VertexNoiseResolution, configuration.VertexColorGradient));
    }

    /// <summary>A smoothed copy. Layers that added up to 1 still do.</summary>
    public static float[,,] Smooth(float[,,] weights, float[,] kernel)
    {
        float[,,] smoothed = (float[,,])weights.Clone();
        Smoother.Smooth(smoothed, kernel);
        return smoothed;
    }

    public static Color[,] GenerateVertexColors(int size, float noiseResolution, Gradient gradient)
    {
        var noise = NoiseGrid.Draw(noiseResolution, 1);
        var colors = new Color[size, size];
        float[] shades = new float[size];
        for (int x = 0; x < size; x++)
        {
            noise.FillLine(x, shades);
            var line = colors.Cells().Slice(x * size, size);
            for (int z = 0; z < line.Length; z++)
                line[z] = gradient.Evaluate(shades[z]);
        }
        return colors;
    }

    /// <summary>
    /// Where one ground layer shows. Inside both ranges its two strengths are added; each curve runs from 0 to 1.
    /// </summary>
    [Inline]
    public sealed class SplatMapTextureConfiguration : ICheckedSetting
    {
        /// <summary>Metres above the water.</summary>
        public float minHeight;

        public float maxHeight = 10;
        public Curve strengthByHeightCurve = new();

        /// <summary>Degrees.</summary>
        public int minSteepness;

        public int maxSteepness = 90;
        public Curve strengthBySteepness = new();

        /// <summary>For several cells at once. A range of slopes without width contains nothing.</summary>
        public Vector<float> StrengthAt(Vector<float> height, Vector<float> steepness)
        {
            var inside = IsWithin(height, minHeight, maxHeight) & IsWithin(steepness, minSteepness, maxSteepness);
            if (inside == Vector<int>.Zero || minSteepness == maxSteepness)
                return Vector<float>.Zero;

            var strength = strengthByHeightCurve.Evaluate(ShareOf(height, minHeight, maxHeight))
                + strengthBySteepness.Evaluate(ShareOf(steepness, minSteepness, maxSteepness));
            return Vector.ConditionalSelect(inside, strength, Vector<float>.Zero);
        }

        public void Check(SettingCheck check)
        {
            check.Below(minHeight, maxHeight);
            check.Below(minSteepness, maxSteepness);
        }

        private static Vector<int> IsWithin(Vector<float> value, float min, float max) =>
            Vector.GreaterThanOrEqual(value, new Vector<float>(min)) & Vector.LessThanOrEqual(value, new Vector<float>(max));

        private static Vector<float> ShareOf(Vector<float> value, float min, float max) =>
            (value - new Vector<float>(min)) / (max - min);
    }
}
