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

    /// <summary>Metres over which the land comes down to the ground under a wonder.</summary>
    private const float Apron = 7;

    /// <summary>Draws twice.</summary>
    /// <param name="wonder">Where it stands, since a thing so large would float or drown on a slope.</param>
    public static void Raise(HeightMap map, (Vector2 Middle, float Radius)? wonder)
    {
        var noise = NoiseGrid.Draw(map.scaleXZ / Distance, 1);
        bool[,] water = new bool[map.heightMapResolution, map.heightMapResolution];
        water.ForEachCell((x, z) => water[x, z] = map.Heights[x, z] * map.scaleY <= map.GetActualWaterHeight());

        float[,] lift = ArrayMaskTool.MeasureDistances(water, to: true);
        lift.ForEachCell((x, z) =>
        {
            float steps = Maths.Clamp((noise[x, z] - Lowland) / Width, 0, Steps);
            float most = MathF.Max(0, lift[x, z] * map.scaleXZ - Shore) * Slope;
            lift[x, z] = MathF.Min(Climb(steps) * Step, most);
        });
        if (wonder is var (middle, radius))
            Ease(lift, middle / map.scaleXZ, radius / map.scaleXZ, Apron / map.scaleXZ);
        lift.ForEachCell((x, z) => map.Heights[x, z] += lift[x, z] / map.scaleY);
        map.Lift = lift;
    }

    /// <summary>Lifts nothing within a circle higher than its lowest place.</summary>
    private static void Ease(float[,] lift, Vector2 middle, float radius, float apron)
    {
        float lowest = lift.Positions().Where(vertex => DistanceTo(vertex) < 0).Min(vertex => lift[vertex.X, vertex.Y]);
        lift.ForEachCell((x, z) => lift[x, z] = Maths.Lerp(lowest, lift[x, z], DistanceTo((x, z)) / apron));

        float DistanceTo((int X, int Y) vertex) => Vector2.Distance(new Vector2(vertex.X, vertex.Y), middle) - radius;
    }

    private static float Climb(float steps)
    {
        float share = Maths.Clamp01((steps - MathF.Floor(steps) - Level) / (1 - Level));
        return MathF.Floor(steps) + share * share * (3 - 2 * share);
    }
}
