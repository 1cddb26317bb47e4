/*
 * Derives its world shape from the transform at each use, for bounds and rays alike.
 */
namespace SceneEngine;

/// <summary>A box that turns and scales with its object.</summary>
public sealed class BoxCollider : Collider
{
    public Vector3 Center { get; set => Reshape(ref field, value); }

    public Vector3 Size { get; set => Reshape(ref field, value); } = Vector3.One;

    public override Bounds Bounds => Shape.Bounds;

    /// <summary>
    /// Abs keeps a mirrored box valid: size 2 at scale -3 gives half size 3.
    /// </summary>
    internal OrientedBox Shape =>
        new(Transform.TransformPoint(Center), Vector3.Abs(Size * Transform.WorldScale) / 2, Transform.Rotation);

    internal override SurfaceHit? Cast(Ray ray, float reach) => Shape.Cast(ray);
}
