namespace SceneEngine;

/// <summary>
/// Tells whether two volumes share a point. Meshes are surfaces, and a radius of 0 is no volume: they overlap nothing.
/// </summary>
internal static class Overlap
{
    private const int SearchSteps = 24;

    public static bool Between(Collider first, Collider second) => (first, second) switch
    {
        (RoundCollider a, RoundCollider b) => Between(a.Shape, b.Shape),
        (RoundCollider a, BoxCollider b) => Between(a.Shape, b.Shape),
        (BoxCollider a, RoundCollider b) => Between(b.Shape, a.Shape),
        (BoxCollider a, BoxCollider b) => Between(a.Shape, b.Shape),
        _ => false,
    };

    private static bool Between(Capsule a, Capsule b) =>
        a.Radius > 0 && b.Radius > 0
        && LeastDistance(a, b, static (other, point) => other.NearestOnAxis(point)) <= a.Radius + b.Radius;

    private static bool Between(Capsule capsule, OrientedBox box) =>
        capsule.Radius > 0 && LeastDistance(capsule, box, static (other, point) => other.Nearest(point)) <= capsule.Radius;

    /// <summary>Two boxes are apart exactly if a gap shows along one of their axes or across a pair of them.</summary>
    private static bool Between(OrientedBox a, OrientedBox b)
    {
        for (int i = 0; i < 3; i++)
        {
            if (ShowsGap(a.Axis(i)) || ShowsGap(b.Axis(i)))
                return false;
            for (int j = 0; j < 3; j++)
            {
                if (ShowsGap(Vector3.Cross(a.Axis(i), b.Axis(j))))
                    return false;
            }
        }
        return true;

        bool ShowsGap(Vector3 axis) => MathF.Abs(Vector3.Dot(b.Center - a.Center, axis)) > a.Reach(axis) + b.Reach(axis);
    }

    /// <summary>Along a straight line, the distance to a convex shape has one valley; the search closes in on it.</summary>
    private static float LeastDistance<TShape>(Capsule capsule, TShape shape, Func<TShape, Vector3, Vector3> nearest)
    {
        var (from, to) = (capsule.Start, capsule.End);
        for (int step = 0; step < SearchSteps && from != to; step++)
        {
            var third = (to - from) / 3;
            if (Distance(from + third) < Distance(to - third))
                to -= third;
            else
                from += third;
        }
        return Distance((from + to) / 2);

        float Distance(Vector3 point) => Vector3.Distance(point, nearest(shape, point));
    }
}
