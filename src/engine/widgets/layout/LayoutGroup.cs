namespace SceneEngine;

/// <summary>Places the active children of its widget, and tells how much room they want together.</summary>
public abstract class LayoutGroup : WidgetComponent, IContentSize
{
    private readonly List<RectTransform> _items = [];

    public Edges Padding { get; set => SetLayoutValue(ref field, value); }

    public Alignment Align { get; set => SetLayoutValue(ref field, value); }

    public float PreferredWidth => MeasureWidth(CollectItems()) + Padding.Horizontal;

    public float PreferredHeight(float width) => MeasureHeight(CollectItems(), width - Padding.Horizontal) + Padding.Vertical;

    internal void Arrange() => Arrange(CollectItems(), RectTransform.Rect.Size - Padding.Size);

    protected abstract float MeasureWidth(List<RectTransform> items);

    protected abstract float MeasureHeight(List<RectTransform> items, float width);

    /// <summary>Calls <see cref="Place"/> for each item; <paramref name="room"/> is what the padding leaves.</summary>
    protected abstract void Arrange(List<RectTransform> items, Vector2 room);

    /// <summary>Puts an item's top left corner at <paramref name="corner"/>, counted from the padding, y down.</summary>
    protected void Place(RectTransform item, Vector2 corner, Vector2 size)
    {
        var box = RectTransform.Rect;
        item.Place(new Vector2(box.Min.X + Padding.Left + corner.X, box.Max.Y - Padding.Top - corner.Y - size.Y), size);
    }

    protected override void Enabled() => InvalidateLayout();

    protected override void Disabled() => InvalidateLayout();

    private List<RectTransform> CollectItems()
    {
        _items.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i) is RectTransform { IgnoreLayout: false, GameObject.ActiveSelf: true } item)
                _items.Add(item);
        }

        return _items;
    }
}
