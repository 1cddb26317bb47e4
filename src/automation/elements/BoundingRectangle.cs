namespace UIAutomation.Engine3d;

/// <summary>A rectangle of the screen, in pixels from the bottom left; its edges belong to it.</summary>
public readonly record struct BoundingRectangle(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;

    public Vector2 Centre => Min + Size / 2;

    public static BoundingRectangle Around(Vector2 centre, Vector2 size) => new(centre - size / 2, centre + size / 2);

    /// <summary>There must be at least one point.</summary>
    public static BoundingRectangle Enclosing(IReadOnlyCollection<Vector2> points) =>
        new(points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max));

    /// <summary>An object without a rectangle of its own is a point.</summary>
    public static BoundingRectangle OfWidget(GameObject widget) => widget.Transform is RectTransform { ScreenRect: var rect }
        ? new BoundingRectangle(rect.Min, rect.Max)
        : Around(widget.Transform.Position.AsVector2(), Vector2.Zero);

    public bool Contains(Vector2 point) => Vector2.LessThanOrEqualAll(Min, point) && Vector2.LessThanOrEqualAll(point, Max);
}
