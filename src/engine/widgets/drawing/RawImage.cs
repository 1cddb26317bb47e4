namespace SceneEngine;

/// <summary>Shows a texture as it is, such as a camera's picture; without one it shows nothing.</summary>
public class RawImage : Graphic
{
    public Texture? Texture { get; set; }

    /// <summary>The part of the texture that is shown, from 0 to 1, v up.</summary>
    public Rect UvRect { get; set; } = new(0, 0, 1, 1);

    protected internal override void Paint(WidgetPainter painter)
    {
        if (Texture.Exists())
            painter.DrawRect(Texture, RectTransform.Rect, UvRect, Color);
    }
}
