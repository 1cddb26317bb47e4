/*
 * Keeps the costs of the latest pictures in a queue and paints them as stacked bars, oldest at the
 * left. Add drops the oldest once the queue is over its limit, so a bar's place is its position in
 * the queue.
 */
namespace ORV.Workshop;

/// <summary>A bar for each of the last pictures: update, layout and drawing, with a line at 1/60 s.</summary>
public sealed class FrameBars : Graphic
{
    private const int MostBars = 200;
    /// <summary>
    /// The full height in milliseconds; the 1/60 s line therefore lies a third of the way.
    /// </summary>
    private const float MillisecondsShown = 50;

    private static readonly Color ForUpdate = Color.Parse("#19B5B8");
    private static readonly Color ForLayout = Color.Parse("#FFD84A");
    private static readonly Color ForDrawing = Color.Parse("#5AA2F0");

    private readonly Queue<FrameCost> _pictures = [];

    public void Add(FrameCost picture)
    {
        _pictures.Enqueue(picture);
        if (_pictures.Count > MostBars)
            _pictures.Dequeue();
    }

    protected override void Paint(WidgetPainter painter)
    {
        var area = RectTransform.Rect;
        float width = area.Width / MostBars, millisecond = area.Height / MillisecondsShown;
        foreach (var (place, picture) in _pictures.Index())
        {
            float from = 0;
            foreach (var (part, color) in ((float, Color)[])
                [(picture.Update, ForUpdate), (picture.Layout, ForLayout), (picture.Drawing, ForDrawing)])
            {
                // Each part starts where the last ended, cut at the full height: at 2 units a
                // millisecond and height 100, costs 10, 20 and 30 end at 20, 60 and 100.
                float to = MathF.Min(from + part * millisecond, area.Height);
                Fill(new Rect(area.X + place * width, area.Y + from, width, to - from), color);
                from = to;
            }
        }
        Fill(new Rect(area.X, area.Y + 1000 / 60f * millisecond, area.Width, 1.5f), Color.White);

        void Fill(Rect bar, Color color) => painter.DrawRect(null, bar, new Rect(0, 0, 1, 1), color);
    }
}
