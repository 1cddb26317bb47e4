namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>
/// How steep ground is, by plain arithmetic, since the system's arc cosine differs between machines, and how things lie on it.
/// </summary>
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

    /// <summary>The part's heading, laid on the slope of the ground.</summary>
    public static Quaternion FindLie(Transform part, Func<Vector3, float> heightAt)
    {
        var (ahead, aside) = (Rise(part.Forward / 2), Rise(part.Right / 2));
        return Quaternion.LookRotation(ahead, Vector3.Cross(ahead, aside));

        Vector3 Rise(Vector3 way) => 2 * way with { Y = (heightAt(part.Position + way) - heightAt(part.Position - way)) / 2 };
    }
}
