namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>Lets the whole land climb and fall, ways and banks together, in plateaus with gentle ramps between them.</summary>
internal static class Plateaus
{
    private const float Step = 0.8f;
    private const int Steps = 2;

    /// <summary>Metres from one high plateau to the next, and the noise over which a step stretches.</summary>
    private const float Distance = 42;
    private const float Lowland = 0.36f;
    private const float Width = 0.15f;

    /// <summary>The share of a step that is level.</summary>
    private const float Level = 0.3f;

    /// <summary>Metres of shore that stay low, and the slope behind them.</summary>
    private const float Shore = 2.5f;
    private const float Slope = 0.14f;

    /// <summary>Draws twice.</summary>
    public static void Raise(HeightMap map)
    {
        var noise = NoiseGrid.Draw(map.scaleXZ / Distance, 1);
        bool[,] water = new bool[map.heightMapResolution, map.heightMapResolution];
        foreach (var (x, z) in water.Positions())
            water[x, z] = map.Heights[x, z] * map.scaleY <= map.GetActualWaterHeight();

        float[,] lift = ArrayMaskTool.MeasureDistances(water, to: true);
        foreach (var (x, z) in lift.Positions())
        {
            float steps = Maths.Clamp((noise[x, z] - Lowland) / Width, 0, Steps);
            float most = MathF.Max(0, lift[x, z] * map.scaleXZ - Shore) * Slope;
            lift[x, z] = MathF.Min(Climb(steps) * Step, most);
            map.Heights[x, z] += lift[x, z] / map.scaleY;
        }
        map.Lift = lift;
    }

    private static float Climb(float steps)
    {
        float share = Maths.Clamp01((steps - MathF.Floor(steps) - Level) / (1 - Level));
        return MathF.Floor(steps) + share * share * (3 - 2 * share);
    }
}
