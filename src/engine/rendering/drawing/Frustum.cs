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

    public readonly bool MayShow(Bounds box)
    {
        var center = new Vector4(box.Center, 1);
        var reach = new Vector4(box.Size / 2, 0);
        foreach (var plane in this)
        {
            if (Vector4.Dot(plane, center) + Vector4.Dot(Vector4.Abs(plane), reach) < 0)
                return false;
        }
        return true;
    }
}
