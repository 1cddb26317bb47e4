namespace ORV.Tools;

/// <summary>Rounding as the server does it: halves away from zero.</summary>
public static class MathUtils
{
    public static int RoundToIntLikeJava(float value) => (int)MathF.Round(value, MidpointRounding.AwayFromZero);

    public static float RoundToFloatLikeJava(float value, int decimals) =>
        (float)Math.Round((double)value, decimals, MidpointRounding.AwayFromZero);
}
