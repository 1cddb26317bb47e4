namespace SceneEngine;

/// <summary>One speck of a particle effect; place and velocity are in the space that the effect simulates in.</summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>Euler angles in degrees; a flat particle uses only z.</summary>
    public Vector3 Rotation;

    /// <summary>Degrees a second, about z.</summary>
    public float Spin;
    public float Size;
    public Color Color;
    public float StartLifetime;
    public float RemainingLifetime;

    /// <summary>Four values for its shader, where they arrive as "custom".</summary>
    public Vector4 Custom;

    /// <summary>From 0 at birth to 1.</summary>
    public readonly float Age => 1 - RemainingLifetime / StartLifetime;
}
