using System.Runtime.Intrinsics;

namespace SceneEngine;

/// <summary>The six planes around what a projection shows, side by side: a box is held against all at once.</summary>
internal readonly struct Frustum
{
    private const int Planes = 6;

    private readonly Vector256<float> _x;
    private readonly Vector256<float> _y;
    private readonly Vector256<float> _z;
    private readonly Vector256<float> _w;

    public Frustum(in Matrix4x4 viewProjection) =>
        (_x, _y, _z, _w) = (Sides(viewProjection.X), Sides(viewProjection.Y), Sides(viewProjection.Z), Sides(viewProjection.W));

    /// <param name="way">Along which the box counts as well.</param>
    public bool MayShow(in Bounds box, Vector3 way = default)
    {
        var (center, reach) = (box.Center, box.Extents);
        var inside = _x * center.X + _y * center.Y + _z * center.Z + _w
            + Vector256.Abs(_x) * reach.X + Vector256.Abs(_y) * reach.Y + Vector256.Abs(_z) * reach.Z
            + Vector256.Max(_x * way.X + _y * way.Y + _z * way.Z, Vector256<float>.Zero);
        return !Vector256.LessThanAny(inside, Vector256<float>.Zero);
    }

    /// <summary>Whether a ball reaches into it. Where two planes meet, it must reach their edge.</summary>
    public bool MayShow(Vector3 center, float radius)
    {
        for (int i = 0; i < Planes; i++)
        {
            var (normal, outside) = MeasureFrom(center, i);
            if (outside > radius)
                return false;

            for (int j = 0; j < i && outside > 0; j++)
            {
                var (other, beyond) = MeasureFrom(center, j);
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

    /// <summary>What a row of the matrix adds to each plane; two of the eight places stay empty.</summary>
    private static Vector256<float> Sides(Vector4 row) => Vector256.Create(
        row.W + row.X, row.W - row.X, row.W + row.Y, row.W - row.Y, row.Z, row.W - row.Z, 0, 0);

    private (Vector3 Normal, float Outside) MeasureFrom(Vector3 point, int plane)
    {
        var normal = new Vector3(_x[plane], _y[plane], _z[plane]);
        float length = normal.Length();
        return (normal / length, -(Vector3.Dot(normal, point) + _w[plane]) / length);
    }
}
