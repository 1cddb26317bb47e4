/*
 * Turns a graphic's drawing calls into screen-space vertices. Paint keeps the inherited state,
 * tint, box and corner radius in fields, then calls the graphic's own Paint, which calls back into
 * the Draw methods. Those read the fields, so they belong inside that call. Rectangles and letters
 * pass through DrawQuad, which drops what misses the clip; triangles go straight to the list.
 */
namespace SceneEngine;

/// <summary>Takes what one graphic draws, in the units of its own rectangle, and adds it to the frame's draw list.</summary>
public sealed class WidgetPainter
{
    private PaintState _state;
    private Color _tint;
    private float _cornerRadius;
    private Rect _box;

    internal DrawList List { get; } = new();

    /// <summary>Draws the part <paramref name="uv"/> of a picture, or plain colour without one.</summary>
    public void DrawRect(Texture? texture, Rect area, Rect uv, Color color) =>
        DrawQuad(texture, area, uv, _state.ToScreen, color, EdgeOf(texture));

    /// <summary>The same, turned or moved by <paramref name="pose"/>.</summary>
    public void DrawRect(Texture? texture, Rect area, Rect uv, Color color, Matrix3x2 pose) =>
        DrawQuad(texture, area, uv, pose * _state.ToScreen, color, EdgeOf(texture));

    /// <summary>Draws a triangle out of the picture that <c>DrawRect</c> would show in <paramref name="area"/>.</summary>
    public void DrawTriangle(Texture? texture, Rect area, Rect uv, Color color, Vector2 a, Vector2 b, Vector2 c)
    {
        List.Add(texture, _state.Clip, Corner(a), Corner(b), Corner(c));

        // The point's share of the area picks the same share of the picture, so the area's centre
        // shows the centre of uv.
        WidgetVertex Corner(Vector2 point) =>
            Vertex(point, uv.Min + (point - area.Min) / area.Size * uv.Size, _state.ToScreen, color, 0);
    }

    /// <summary>Draws a letter, thickened by <paramref name="widening"/> ems.</summary>
    internal void DrawLetter(Font font, char character, Matrix3x2 pose, Color color, float widening)
    {
        var glyph = font.GlyphOf(character);
        DrawQuad(font.Atlas, glyph.Box, glyph.Uv, pose * _state.ToScreen, color, font.EdgeOf(widening));
    }

    internal void Paint(Graphic graphic, in PaintState state)
    {
        float light = 1 + state.Brightening;
        // Brightening scales only the colour channels, so 0.2 multiplies them by 1.2 while the
        // alpha takes the opacity alone.
        _tint = graphic.StateTint * new Color(light, light, light, state.Opacity);
        if (_tint.A > 0 && graphic.Color.A > 0)
        {
            // The stronger grey wins instead of adding up, so two values within 0 to 1 stay there.
            _state = state with { Greyscale = MathF.Max(state.Greyscale, graphic.ShownGreyscale) };
            _box = graphic.RectTransform.Rect;
            // Half the shorter side is the limit: a radius of 999 on a 200 by 80 box becomes 40.
            _cornerRadius = MathF.Min(graphic.CornerRadius, MathF.Min(_box.Width, _box.Height) / 2);
            try
            {
                graphic.Paint(this);
            }
            catch (Exception exception)
            {
                // The exception stops here instead of reaching the caller; vertices added before
                // it stay in the list.
                graphic.DisableAfter(exception);
            }
        }
    }

    private static float EdgeOf(Texture? texture) => texture is { IsCameraPicture: true } ? WidgetVertex.CameraPicture : 0;

    private void DrawQuad(Texture? texture, Rect area, Rect uv, Matrix3x2 toScreen, Color color, float edge)
    {
        // The upright bounds may overlap the clip where a turned quad does not; that only costs
        // vertices.
        if (area.Width <= 0 || area.Height <= 0 || !area.Bounding(toScreen).Overlaps(_state.Clip))
            return;

        var bottomLeft = Corner(Vector2.Zero);
        var topRight = Corner(Vector2.One);
        List.Add(texture, _state.Clip, bottomLeft, Corner(Vector2.UnitX), topRight, bottomLeft, topRight, Corner(Vector2.UnitY));

        WidgetVertex Corner(Vector2 share) =>
            Vertex(area.Min + area.Size * share, uv.Min + uv.Size * share, toScreen, color, edge);
    }

    private WidgetVertex Vertex(Vector2 point, Vector2 uv, Matrix3x2 toScreen, Color color, float edge)
    {
        // Measured before the transform, so the rounded corners turn and scale with the widget.
        var box = new Vector4(point - _box.Center, _box.Width / 2, _box.Height / 2);
        var onScreen = Vector2.Transform(point, toScreen);
        return new WidgetVertex(onScreen, uv, color * _tint, edge, _state.Greyscale, _cornerRadius, box);
    }
}
