namespace SceneEngine;

/// <summary>Fades, greys or disarms a widget together with all below it.</summary>
public sealed class CanvasGroup : Component, IPaintEffect
{
    public float Alpha { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>From 0, in colour, to 1, all grey.</summary>
    public float Greyscale { get; set; }

    /// <summary>False lets taps through to what lies behind.</summary>
    public bool TakesRays { get; set; } = true;

    /// <summary>False makes the controls in the group ignore taps.</summary>
    public bool Interactable { get; set; } = true;

    void IPaintEffect.Apply(ref PaintState state)
    {
        state.Opacity *= Alpha;
        state.Greyscale = MathF.Max(state.Greyscale, Greyscale);
    }
}
