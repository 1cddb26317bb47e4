/*
 * Gives all buttons one size, side by side or stacked. SharesRow decides this for both measuring
 * and arranging, from the widest content, because the two halves of a row are equal.
 */
namespace SceneEngine;

/// <summary>Lets two buttons share a row if both labels fit; else, and with more, stacks them, the last on top.</summary>
public sealed class PairLayout : LayoutGroup
{
    public float Spacing { get; set => SetLayoutValue(ref field, value); } = 16;

    protected override float MeasureWidth(List<RectTransform> items)
    {
        float widest = 0;
        foreach (var item in items)
            widest = MathF.Max(widest, item.ContentWidth);

        return items.Count == 2 ? 2 * widest + Spacing : widest;
    }

    protected override float MeasureHeight(List<RectTransform> items, float width)
    {
        int rows = SharesRow(items, width) ? 1 : items.Count;
        // The first item's height counts for all: three rows of 40 spaced by 16 need 3 * 56 - 16 =
        // 152.
        return rows == 0 ? 0 : rows * (items[0].WantedHeight(width) + Spacing) - Spacing;
    }

    protected override void Arrange(List<RectTransform> items, Vector2 room)
    {
        bool sharesRow = SharesRow(items, room.X);
        for (int i = 0; i < items.Count; i++)
        {
            Vector2 size = new(sharesRow ? (room.X - Spacing) / 2 : room.X, items[0].WantedHeight(room.X));
            // Rows count downwards, so the last item gets row 0.
            var cell = sharesRow ? new Vector2(i, 0) : new Vector2(0, items.Count - 1 - i);
            Place(items[i], cell * (size + new Vector2(Spacing)), size);
        }
    }

    private bool SharesRow(List<RectTransform> items, float width) => items.Count == 2 && MeasureWidth(items) <= width + 0.01f;
}
