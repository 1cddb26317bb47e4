namespace SceneEngine;

/// <summary>Where along a ray a surface lies, and which way it faces; the normal may have any length.</summary>
internal readonly record struct SurfaceHit(float Distance, Vector3 Normal);

/// <summary>All points within a radius of a line segment; with both ends in one place it is a sphere.</summary>
internal readonly record struct Capsule(Vector3 Start, Vector3 End, float Radius)
{
    public Bounds Bounds => new((Start + End) / 2, Vector3.Abs(End - Start) + new Vector3(Radius * 2));

    public Vector3 NearestOnAxis(Vector3 point)
    {
        var axis = End - Start;
        float squared = axis.LengthSquared();
        return squared == 0 ? Start : Start + axis * Math.Clamp(Vector3.Dot(point - Start, axis) / squared, 0, 1);
    }

    public SurfaceHit? Cast(Ray ray)
    {
        if (Radius <= 0 || Vector3.Distance(ray.Origin, NearestOnAxis(ray.Origin)) < Radius)
            return null;

        float distance = MathF.Min(EnterBall(ray.Origin - Start, ray.Direction), EnterBall(ray.Origin - End, ray.Direction));
        distance = MathF.Min(distance, EnterTube(ray));
        if (float.IsInfinity(distance))
            return null;

        var point = ray.Origin + ray.Direction * distance;
        return new SurfaceHit(distance, point - NearestOnAxis(point));
    }

    private float EnterTube(Ray ray)
    {
        if (Start == End)
            return float.PositiveInfinity;

        // Seen along its axis, the tube is a circle.
        var axis = Vector3.Normalize(End - Start);
        var offset = ray.Origin - Start;
        float along = Vector3.Dot(offset, axis);
        float pace = Vector3.Dot(ray.Direction, axis);
        float distance = EnterBall(offset - axis * along, ray.Direction - axis * pace);
        float height = along + pace * distance;
        return height >= 0 && height <= Vector3.Distance(Start, End) ? distance : float.PositiveInfinity;
    }

    private float EnterBall(Vector3 offset, Vector3 direction)
    {
        float speedSquared = direction.LengthSquared();
        float nearest = -Vector3.Dot(offset, direction) / speedSquared;
        float depthSquared = Radius * Radius - (offset + direction * nearest).LengthSquared();
        float distance = nearest - MathF.Sqrt(depthSquared / speedSquared);

        // A miss, and a ray that stands still in this view, have come out as "not a number" here.
        return distance >= 0 ? distance : float.PositiveInfinity;
    }
}

/// <summary>A box that may be turned.</summary>
internal readonly record struct OrientedBox(Vector3 Center, Vector3 HalfSize, Quaternion Rotation)
{
    public Bounds Bounds =>
        new Bounds(Vector3.Zero, HalfSize * 2).Transformed(Matrix4x4.CreateFromQuaternion(Rotation)) with { Center = Center };

    public Vector3 Axis(int index) => Vector3.Transform(Vector3.Zero.WithElement(index, 1), Rotation);

    public Vector3 Nearest(Vector3 point) =>
        Center + Vector3.Transform(Vector3.Clamp(ToLocal(point - Center), -HalfSize, HalfSize), Rotation);

    /// <summary>How far the box reaches from its centre along a direction, in lengths of that direction.</summary>
    public float Reach(Vector3 direction) => Vector3.Dot(Vector3.Abs(ToLocal(direction)), HalfSize);

    public SurfaceHit? Cast(Ray ray)
    {
        var origin = ToLocal(ray.Origin - Center);
        var direction = ToLocal(ray.Direction);
        var enter = new SurfaceHit(float.NegativeInfinity, Vector3.Zero);
        float leave = float.PositiveInfinity;
        for (int axis = 0; axis < 3; axis++)
        {
            if (direction[axis] == 0)
            {
                if (MathF.Abs(origin[axis]) > HalfSize[axis])
                    return null;
                continue;
            }
            float side = -MathF.Sign(direction[axis]);
            float near = (side * HalfSize[axis] - origin[axis]) / direction[axis];
            leave = MathF.Min(leave, (-side * HalfSize[axis] - origin[axis]) / direction[axis]);
            if (near > enter.Distance)
                enter = new SurfaceHit(near, Axis(axis) * side);
        }
        return enter.Distance >= 0 && enter.Distance <= leave ? enter : null;
    }

    private Vector3 ToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Conjugate(Rotation));
}
