/*
 * Paints four strips along the sides of its rectangle, all inside it, so that the outline never
 * reaches beyond the area it marks. Thickness is in the rectangle's own units.
 */
namespace ORV.Workshop;

/// <summary>The edge of a rectangle.</summary>
public sealed class OutlineGraphic : Graphic
{
    private const float Thickness = 3;

    protected override void Paint(WidgetPainter painter)
    {
        var area = RectTransform.Rect;
        Fill(area with { Height = Thickness });
        Fill(area with { Y = area.YMax - Thickness, Height = Thickness });
        Fill(area with { Width = Thickness });
        Fill(area with { X = area.XMax - Thickness, Width = Thickness });

        void Fill(Rect side) => painter.DrawRect(null, side, new Rect(0, 0, 1, 1), Color);
    }
}
