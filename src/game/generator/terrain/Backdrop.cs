namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>
/// Lets the land behind the ways rise in steps, whose faces the stage's camera sees, and keeps it low where it would hide who
/// walks beyond.
/// </summary>
/// <remarks>The camera looks north-east, steeply enough to see over land that rises by half of its distance.</remarks>
internal sealed class Backdrop
{
    /// <summary>Metres from the foot of a wall to its top.</summary>
    private const float Step = 1.1f;

    /// <summary>The share of a step's width that its wall takes.</summary>
    private const float Wall = 0.25f;

    /// <summary>Metres from a way to the first wall, and from there to the highest.</summary>
    private const float FirstWall = 0.1f;
    private const float Depth = 1.6f;

    /// <summary>Metres by which the walls wind, and from one turn to the next.</summary>
    private const float Winding = 0.8f;
    private const float TurnDistance = 4.5f;

    /// <summary>Metres from one hill to the next, and how steeply it leaves the lowland.</summary>
    private const float HillDistance = 15;
    private const float Sharpness = 5;

    /// <summary>Metres of shore that stay low.</summary>
    private const float Shore = 2;

    private const float Slope = 0.6f;

    private readonly float _spacing;
    private readonly float _height;
    private readonly float[,] _toWay;
    private readonly float[,] _toWater;
    private readonly float[,] _leeway;
    private readonly NoiseGrid _hills;
    private readonly NoiseGrid _turns;

    /// <summary>Draws four times.</summary>
    /// <param name="height">Metres from the lowland to the highest step.</param>
    /// <param name="toWay">In vertices, like the distance to the water.</param>
    public Backdrop(float height, float spacing, float[,] toWay, float[,] toWater)
    {
        (_height, _spacing, _toWay, _toWater) = (height, spacing, toWay, toWater);
        _leeway = MeasureLeeway(toWay);
        (_hills, _turns) = (NoiseGrid.Draw(spacing / HillDistance, 1), NoiseGrid.Draw(spacing / TurnDistance, Winding));
    }

    /// <param name="height">Of dry, blocked ground, in metres above the water.</param>
    /// <param name="bank">The least that it may have there.</param>
    public float Shape(int x, int z, float height, float bank)
    {
        float away = _toWay[x, z] * _spacing;
        float most = bank + _leeway[x, z] * _spacing * Slope;
        float rise = _height * Maths.Clamp01((away + _turns[x, z] - Winding / 2 - FirstWall) / Depth)
            * Maths.Clamp01((_hills[x, z] - 0.38f) * Sharpness) * Maths.Clamp01(_toWater[x, z] * _spacing / Shore);
        return MathF.Max(bank, MathF.Min(height + Terrace(rise), most));
    }

    private static float Terrace(float rise)
    {
        float steps = rise / Step;
        float level = MathF.Floor(steps);
        return (level + Maths.Clamp01((steps - level - 1 + Wall) / Wall)) * Step;
    }

    /// <summary>
    /// Vertices to the nearest way that the camera sees behind a place: to the north, the east or between them.
    /// </summary>
    private static float[,] MeasureLeeway(float[,] toWay)
    {
        const float Diagonal = 1.4f;
        var (width, length) = (toWay.GetLength(0), toWay.GetLength(1));
        float[,] leeway = ArrayMaskTool.CreateMask(width, length, float.MaxValue);
        for (int x = width - 1; x >= 0; x--)
        {
            for (int z = length - 1; z >= 0; z--)
            {
                float east = x + 1 < width ? leeway[x + 1, z] : float.MaxValue;
                float north = z + 1 < length ? leeway[x, z + 1] : float.MaxValue;
                float between = x + 1 < width && z + 1 < length ? leeway[x + 1, z + 1] : float.MaxValue;
                leeway[x, z] = toWay[x, z] == 0 ? 0 : MathF.Min(MathF.Min(east, north) + 1, between + Diagonal);
            }
        }
        return leeway;
    }
}
