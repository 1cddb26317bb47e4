namespace SceneEngine;

/// <summary>Something that a widget shows, and that may catch fingers.</summary>
public abstract class Graphic : WidgetComponent
{
    public Color Color { get; set; } = Color.White;

    /// <summary>From 0, in colour, to 1, all grey.</summary>
    public float Greyscale { get; set; }

    /// <summary>Cuts the picture to the widget's rectangle with round corners; a large value gives a disc.</summary>
    public float CornerRadius { get; set; }

    /// <summary>Whether it catches fingers, seen or not; pictures do unless told otherwise, texts do not.</summary>
    public bool TakesRays { get; set; } = true;

    /// <summary>How far beyond its rectangle it catches fingers.</summary>
    public float HitMargin { get; set; }

    /// <summary>Set by controls to show their state, so that <see cref="Color"/> stays the designer's.</summary>
    internal Color StateTint { get; set; } = Color.White;

    internal virtual float ShownGreyscale => Greyscale;

    internal bool Catches(Vector2 screenPoint) => TakesRays && Transform is RectTransform widget
        && widget.Rect.Inset(new Edges(1, 1, 1, 1), new Vector2(-HitMargin)).Contains(widget.ScreenToLocal(screenPoint));

    protected internal abstract void Paint(WidgetPainter painter);
}
