namespace ORV.StageGenerator.Modules.TerrainMaterial;

/// <summary>Lets patches of a second ground wind over the ways, level with them, so that no frame shows one surface alone.</summary>
[Inline]
public sealed class WayPatches : ICheckedSetting
{
    /// <summary>The layer that lies on no ledge.</summary>
    private const int Layer = 1;

    /// <summary>Metres above the water below which a shore stays bare.</summary>
    private const float Lowest = 0.36f;

    /// <summary>The share of the ways that is covered; 0 for none.</summary>
    public float Share;

    /// <summary>Metres from one patch to the next.</summary>
    public float Distance = 9;

    /// <summary>Draws four times, unless there are no patches.</summary>
    /// <param name="blocked">One for each vertex.</param>
    public void Paint(float[,,] weights, HeightMap.HeightMap map, bool[,] blocked)
    {
        if (Share <= 0)
            return;
        var shape = NoiseGrid.Draw(map.scaleXZ / Distance, 1);
        var edge = NoiseGrid.Draw(map.scaleXZ / Distance * 2.7f, 0.45f);
        float threshold = 0.225f + 0.5f + (0.5f - Share) * 0.6f;
        for (int x = 0; x < weights.GetLength(0); x++)
        {
            for (int z = 0; z < weights.GetLength(1); z++)
            {
                if (blocked[x, z])
                    continue;
                float height = map.Heights[x, z] * map.scaleY - map.GetActualWaterHeight();
                float share = Maths.Clamp01((shape[x, z] + edge[x, z] - threshold) * 9 + 0.5f) * Maths.Clamp01((height - Lowest) * 12);
                if (share == 0)
                    continue;
                for (int layer = 0; layer < weights.GetLength(2); layer++)
                    weights[x, z, layer] *= 1 - share;
                weights[x, z, Layer] += share;
            }
        }
    }

    public void Check(SettingCheck check) => check.Positive(Distance);
}
