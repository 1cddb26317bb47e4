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

    /// <summary>Whether a ball reaches into it. Where two planes meet, it must reach their edge.</summary>
    public readonly bool MayShow(Vector3 center, float radius)
    {
        for (int i = 0; i < 6; i++)
        {
            var (normal, outside) = MeasureFrom(center, this[i]);
            if (outside > radius)
                return false;

            for (int j = 0; j < i && outside > 0; j++)
            {
                var (other, beyond) = MeasureFrom(center, this[j]);
                float cosine = Vector3.Dot(normal, other);
                if (outside > beyond * cosine && beyond > MathF.Max(outside * cosine, 0)
                    && outside * outside + beyond * beyond - 2 * outside * beyond * cosine
                        > radius * radius * (1 - cosine * cosine))
                {
                    return false;
                }
            }
        }
        return true;
    }

    private static (Vector3 Normal, float Outside) MeasureFrom(Vector3 point, Vector4 plane)
    {
        float length = plane.AsVector3().Length();
        return (plane.AsVector3() / length, -Vector4.Dot(plane, new Vector4(point, 1)) / length);
    }
}
