namespace SceneEngine;

/// <summary>Whether a light shines along its forward axis from far away, or all around from where it stands.</summary>
public enum LightKind
{
    Sun,
    Point,
}

/// <summary>
/// A source of light. A picture is lit by the strongest sun and by the few point lights nearest to its middle.
/// </summary>
public sealed class Light : Component
{
    public LightKind Kind { get; set; }

    public Color Color { get; set; } = new(1, 0.962f, 0.894f, 1);

    public float Intensity { get; set; } = 0.875f;

    /// <summary>How far a point light reaches, in metres.</summary>
    public float Range { get; set; } = 5;

    /// <summary>Only a sun casts shadows.</summary>
    public bool CastsShadows { get; set; } = true;

    /// <summary>The share of the sun's light that a shadow takes away.</summary>
    public float ShadowStrength { get; set; } = 0.82f;

    /// <summary>Colours are for the eye; light is summed on their squares.</summary>
    internal static Vector3 Energy(Color color, float intensity) =>
        new Vector3(color.R * color.R, color.G * color.G, color.B * color.B) * intensity;

    protected override void Enabled() => World.Rendering.Lights.Add(this);

    protected override void Disabled() => World.Rendering.Lights.Remove(this);
}
