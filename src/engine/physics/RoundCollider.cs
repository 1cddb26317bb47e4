namespace SceneEngine;

/// <summary>What spheres and capsules have in common: all points within a radius of a centre or an axis.</summary>
public abstract class RoundCollider : Collider
{
    public Vector3 Center { get; set => Reshape(ref field, value); }

    /// <summary>At 0 it overlaps nothing and no ray hits it.</summary>
    public float Radius { get; set => Reshape(ref field, value); } = 0.5f;

    public sealed override Bounds Bounds => Shape.Bounds;

    internal abstract Capsule Shape { get; }

    internal sealed override SurfaceHit? Cast(Ray ray, float reach) => Shape.Cast(ray);
}
