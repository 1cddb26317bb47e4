/*
 * Measures items into one shared list of sizes, adjusts their lengths to the room, then places
 * them along a moving cursor. Each measuring pass refills that list, and Share, Extent and Arrange
 * read it by item index, so it must be filled from the same items first. Rows share out width
 * before heights are measured; columns share out height only when arranging.
 */
namespace SceneEngine;

/// <summary>Lines children up: those that grow get the spare room, those that fit their content give way.</summary>
public abstract class LineLayout : LayoutGroup
{
    private readonly List<Vector2> _sizes = [];

    public float Spacing { get; set => SetLayoutValue(ref field, value); }

    /// <summary>Children take the full height of a row, or the full width of a column.</summary>
    public bool Stretch { get; set => SetLayoutValue(ref field, value); }

    /// <summary>The last child comes first.</summary>
    public bool Reverse { get; set => SetLayoutValue(ref field, value); }

    protected abstract bool IsVertical { get; }

    private int Along => IsVertical ? 1 : 0;

    protected override float MeasureWidth(List<RectTransform> items)
    {
        _sizes.Clear();
        foreach (var item in items)
            _sizes.Add(new Vector2(item.WantedWidth, 0));

        return Extent().X;
    }

    protected override float MeasureHeight(List<RectTransform> items, float width)
    {
        MeasureItems(items, width);
        return Extent().Y;
    }

    protected override void Arrange(List<RectTransform> items, Vector2 room)
    {
        MeasureItems(items, room.X);
        if (IsVertical)
            Share(items, room.Y);

        var shares = Align.Shares();
        // Must follow the sharing, since Extent reads the adjusted lengths. Room of 300 for a line
        // of 200 starts a right-aligned row at 100.
        float cursor = (room[Along] - Extent()[Along]) * shares[Along];
        for (int step = 0; step < items.Count; step++)
        {
            int i = Reverse ? items.Count - 1 - step : step;
            var size = Stretch && !IsVertical ? _sizes[i] with { Y = room.Y } : _sizes[i];
            // Across the line each item is aligned by its own spare room, not as part of a block.
            Place(items[i], ((room - size) * shares).WithElement(Along, cursor), size);
            cursor += size[Along] + Spacing;
        }
    }

    // Widths come first, because the height of a text depends on its width.
    private void MeasureItems(List<RectTransform> items, float width)
    {
        _sizes.Clear();
        foreach (var item in items)
            _sizes.Add(new Vector2(IsVertical ? WidthInColumn(item, width) : item.WantedWidth, 0));

        if (!IsVertical)
            Share(items, width);

        for (int i = 0; i < items.Count; i++)
            _sizes[i] = _sizes[i] with { Y = items[i].WantedHeight(_sizes[i].X) };
    }

    private float WidthInColumn(RectTransform item, float room)
    {
        if (Stretch)
            return item.Limit(0, room);

        // Only an item that fits its content is narrowed to the column; another keeps its wanted
        // width even if that sticks out.
        return item.Fits(0) ? item.Limit(0, MathF.Min(item.WantedWidth, room)) : item.WantedWidth;
    }

    private void Share(List<RectTransform> items, float room)
    {
        float spare = room - Extent()[Along];
        float total = 0;
        for (int i = 0; i < items.Count; i++)
            total += Weight(i);

        for (int i = 0; i < items.Count && total > 0; i++)
        {
            // What Limit refuses is not handed to the other items, so the line may still end short
            // of the room or beyond it.
            float length = items[i].Limit(Along, _sizes[i][Along] + spare * Weight(i) / total);
            _sizes[i] = _sizes[i].WithElement(Along, length);
        }

        // Spare room of 60 between Grow 1 and 2 gives 20 and 40. A shortage of 30 between fitting
        // items of 100 and 50 takes 20 and 10. If no item has weight, all lengths stay.
        float Weight(int i) => spare >= 0 ? items[i].Grow : items[i].Fits(Along) ? _sizes[i][Along] : 0;
    }

    private Vector2 Extent()
    {
        var largest = Vector2.Zero;
        float length = Spacing * Math.Max(0, _sizes.Count - 1);
        foreach (var size in _sizes)
        {
            largest = Vector2.Max(largest, size);
            length += size[Along];
        }

        return largest.WithElement(Along, length);
    }
}
