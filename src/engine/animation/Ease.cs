namespace SceneEngine;

/// <summary>How a motion gathers and loses speed. The "back" kinds overshoot a little.</summary>
public enum Ease
{
    Linear,
    In,
    Out,
    OutCubic,
    InOut,
    InBack,
    OutBack,
    InOutBack,
}

/// <summary>The formulas behind <see cref="Ease"/>.</summary>
public static class EaseExtensions
{
    private const float Overshoot = 1.70158f;

    /// <summary>How far the motion has come when this share of its time is over.</summary>
    public static float At(this Ease ease, float time)
    {
        float t = Maths.Clamp01(time);
        return ease switch
        {
            Ease.In => t * t,
            Ease.InBack => t * t * ((Overshoot + 1) * t - Overshoot),
            Ease.Out => 1 - Ease.In.At(1 - t),
            Ease.OutCubic => 1 - MathF.Pow(1 - t, 3),
            Ease.OutBack => 1 - Ease.InBack.At(1 - t),
            Ease.InOut => BothEnds(Ease.In, t),
            Ease.InOutBack => BothEnds(Ease.InBack, t),
            _ => t,
        };
    }

    private static float BothEnds(Ease start, float t) => t < 0.5f ? start.At(2 * t) / 2 : 1 - start.At(2 - 2 * t) / 2;
}
