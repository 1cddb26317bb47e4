/*
 * Builds its world capsule from height, radius and scale at each request.
 */
namespace SceneEngine;

/// <summary>A pill along its object's up axis.</summary>
public sealed class CapsuleCollider : RoundCollider
{
    /// <summary>From tip to tip.</summary>
    public float Height { get; set => Reshape(ref field, value); } = 2;

    internal override Capsule Shape
    {
        get
        {
            var center = Transform.TransformPoint(Center);
            var scale = Vector3.Abs(Transform.WorldScale);
            float radius = Radius * MathF.Max(scale.X, scale.Z);
            // Height 2 and radius 0.5 put each end 0.5 from the centre; a radius above half the
            // height leaves a sphere.
            var half = Transform.Up * MathF.Max(Height * scale.Y / 2 - radius, 0);
            return new Capsule(center - half, center + half, radius);
        }
    }
}
