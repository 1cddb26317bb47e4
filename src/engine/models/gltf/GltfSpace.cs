using SharpGLTF.Schema2;

namespace SceneEngine;

/// <summary>
/// From glTF's right-handed space to ours. Mirroring x leaves a model looking along +z with its right hand on the right.
/// </summary>
internal static class GltfSpace
{
    private static readonly Matrix4x4 FlipX = Matrix4x4.CreateScale(-1, 1, 1);

    public static Vector3 Mirror(Vector3 vector) => vector with { X = -vector.X };

    public static Quaternion Mirror(Quaternion rotation) => rotation with { Y = -rotation.Y, Z = -rotation.Z };

    public static Matrix4x4 Mirror(Matrix4x4 matrix) => FlipX * matrix * FlipX;

    public static string NameOf(Node node) => node.Name ?? $"node_{node.LogicalIndex}";
}
