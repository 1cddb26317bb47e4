/*
 * Fills a grid of equal cells from the left, then downwards. ColumnsIn settles the columns for
 * both height and placement, and Extent gives the block's size, which Arrange aligns as a whole.
 */
namespace SceneEngine;

/// <summary>Places children in cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set => SetLayoutValue(ref field, value); } = new(100, 100);

    public Vector2 Spacing { get; set => SetLayoutValue(ref field, value); }

    /// <summary>Cells in a row; 0 for as many as fit.</summary>
    public int Columns { get; set => SetLayoutValue(ref field, value); }

    private Vector2 Pitch => CellSize + Spacing;

    protected override float MeasureWidth(List<RectTransform> items) =>
        Extent(items.Count, Columns > 0 ? Columns : items.Count).X;

    protected override float MeasureHeight(List<RectTransform> items, float width) => Extent(items.Count, ColumnsIn(width)).Y;

    protected override void Arrange(List<RectTransform> items, Vector2 room)
    {
        int columns = ColumnsIn(room.X);
        var start = (room - Extent(items.Count, columns)) * Align.Shares();
        for (int i = 0; i < items.Count; i++)
        {
            (int row, int column) = Math.DivRem(i, columns);
            Place(items[i], start + new Vector2(column, row) * Pitch, CellSize);
        }
    }

    /// <summary>
    /// The last cell needs no spacing after it, so one is added to the width: cells of 100 spaced
    /// by 10 fit three times into 320, as 330.01 / 110 is just over 3.
    /// </summary>
    private int ColumnsIn(float width) => Columns > 0 ? Columns : Math.Max(1, (int)((width + Spacing.X + 0.01f) / Pitch.X));

    /// <summary>
    /// Rows round up: 7 items in 3 columns take 3. Without the empty case, MeasureWidth would
    /// divide by zero columns.
    /// </summary>
    private Vector2 Extent(int count, int columns) =>
        count == 0 ? Vector2.Zero : new Vector2(Math.Min(count, columns), (count + columns - 1) / columns) * Pitch - Spacing;
}
