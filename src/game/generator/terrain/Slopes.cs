namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>How steep ground is, by plain arithmetic: the system's arc cosine is not the same on every machine.</summary>
internal static class Slopes
{
    /// <summary>The slope of ground whose unit normal points up by that much.</summary>
    public static float Degrees(float up) => Degrees(new Vector<float>(up))[0];

    /// <summary>Abramowitz and Stegun's formula 4.4.46, which is exact to a float's last digits.</summary>
    public static Vector<float> Degrees(Vector<float> up)
    {
        ReadOnlySpan<float> terms =
        [
            -0.0012624911f, 0.0066700901f, -0.0170881256f, 0.0308918810f,
            -0.0501743046f, 0.0889789874f, -0.2145988016f, 1.5707963050f,
        ];
        var sum = Vector<float>.Zero;
        foreach (float term in terms)
            sum = sum * up + new Vector<float>(term);
        return Vector.SquareRoot(Vector.Max(Vector<float>.One - up, Vector<float>.Zero)) * sum * Maths.RadiansToDegrees;
    }
}
