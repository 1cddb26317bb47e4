namespace Com.Quillmoor.Core.PooledScrolling;

/// <summary>The sides of a widget, in canvas units.</summary>
public static class RectTransformExtensions
{
    public static float GetWidth(this RectTransform widget) => widget.Rect.Width;

    public static float GetHeight(this RectTransform widget) => widget.Rect.Height;
}
