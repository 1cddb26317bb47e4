namespace ORV.StageGenerator.Modules.TerrainMaterial;

/// <summary>
/// Lets patches of a second ground wind over the ways, level with them, so that no frame shows one surface alone.
/// </summary>
[Inline]
public sealed class WayPatches : ICheckedSetting
{
    /// <summary>The one layer beside the plain ground that lies on no ledge.</summary>
    public const int Layer = 1;

    /// <summary>Metres above the water below which a shore stays bare.</summary>
    private const float Lowest = 0.36f;

    /// <summary>How much the finer noise adds to the outlines, which it winds.</summary>
    private const float Winding = 0.45f;

    /// <summary>How much the finest noise adds, which frays them, and the metres from one of its waves to the next.</summary>
    private const float Fraying = 0.6f;
    private const float FrayPitch = 1.8f;

    /// <summary>Noise keeps to its middle: this much of its range lies between next to nothing and nearly all.</summary>
    private const float Spread = 0.6f;

    private const float Sharpness = 9;

    /// <summary>The share of the ways that is covered; 0 for none.</summary>
    public float Share;

    /// <summary>Metres from one patch to the next.</summary>
    public float Distance = 9;

    /// <summary>Draws six times, unless there are no patches.</summary>
    /// <param name="blocked">One for each vertex.</param>
    public void Paint(float[,,] weights, HeightMap.HeightMap map, bool[,] blocked)
    {
        if (Share <= 0)
            return;

        var patches = NoiseGrid.Draw(map.scaleXZ / Distance, 1);
        var outlines = NoiseGrid.Draw(map.scaleXZ / Distance * 2.7f, Winding);
        var fringe = NoiseGrid.Draw(map.scaleXZ / FrayPitch, Fraying);
        float edge = (1 + Winding + Fraying) / 2 + (0.5f - Share) * Spread;
        for (int x = 0; x < weights.GetLength(0); x++)
        {
            for (int z = 0; z < weights.GetLength(1); z++)
            {
                float height = map.Heights[x, z] * map.scaleY - map.GetActualWaterHeight();
                if (blocked[x, z] || height <= Lowest)
                    continue;
                float covered = Maths.Clamp01((patches[x, z] + outlines[x, z] + fringe[x, z] - edge) * Sharpness + 0.5f);
                Cover(weights, x, z, covered * Maths.Clamp01((height - Lowest) * Sharpness));
            }
        }
    }

    public void Check(SettingCheck check) => check.Positive(Distance);

    private static void Cover(float[,,] weights, int x, int z, float share)
    {
        if (share == 0)
            return;
        for (int layer = 0; layer < weights.GetLength(2); layer++)
            weights[x, z, layer] *= 1 - share;
        weights[x, z, Layer] += share;
    }
}
