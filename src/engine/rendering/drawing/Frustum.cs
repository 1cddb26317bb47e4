using System.Runtime.CompilerServices;

namespace SceneEngine;

/// <summary>The six planes around what a projection shows.</summary>
[InlineArray(6)]
internal struct Frustum
{
    private Vector4 _plane;

    public Frustum(in Matrix4x4 viewProjection)
    {
        var columns = Matrix4x4.Transpose(viewProjection);
        this[0] = columns.W + columns.X;
        this[1] = columns.W - columns.X;
        this[2] = columns.W + columns.Y;
        this[3] = columns.W - columns.Y;
        this[4] = columns.Z;
        this[5] = columns.W - columns.Z;
    }

    /// <param name="way">Along which the box counts as well.</param>
    public readonly bool MayShow(in Bounds box, Vector3 way = default)
    {
        var center = new Vector4(box.Center, 1);
        var reach = new Vector4(box.Size / 2, 0);
        foreach (var plane in this)
        {
            float inside = Vector4.Sum(plane * center + Vector4.Abs(plane) * reach);
            if (inside < 0 && inside + Vector3.Dot(plane.AsVector3(), way) < 0)
                return false;
        }
        return true;
    }
}
