namespace ORV.UI;

/// <summary>Measures widgets on the screen.</summary>
public static class RectUtils
{
    /// <summary>In pixels, from its corners; it must not be turned.</summary>
    public static Rect GetWorldRect2D(RectTransform widget)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        widget.GetWorldCorners(corners);
        return Rect.FromMinMax(corners[0].AsVector2(), new Vector2(corners[3].X, corners[1].Y));
    }
}
