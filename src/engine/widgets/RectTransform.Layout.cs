namespace SceneEngine;

// How a widget takes part in layout. A change marks the way up to the root, and a rebuild walks down only marked ways.
public sealed partial class RectTransform
{
    private bool _needsLayout = true;
    private bool _isRebuilding;
    private Vector2 _arrangedSize;
    private float? _laidWidth;
    private float? _laidHeight;
    private float? _contentWidth;
    private (float ForWidth, float Height)? _contentHeight;

    /// <summary>The axes along which it takes the size of its content: of its layout, text, scroll area or sprite.</summary>
    public Axes Fit { get; set => Reshape(ref field, value); }

    /// <summary>Its share of the spare room in a row or column.</summary>
    public float Grow { get; set => Reshape(ref field, value); }

    /// <summary>Fitting, growing and shrinking stop here.</summary>
    public Vector2 MinSize { get; set => Reshape(ref field, value); }

    /// <summary>Fitting and growing stop here; 0 sets no limit.</summary>
    public Vector2 MaxSize { get; set => Reshape(ref field, value); }

    /// <summary>The parent's row, column or grid leaves it alone.</summary>
    public bool IgnoreLayout { get; set => Reshape(ref field, value); }

    /// <summary>The width that its content would like to have.</summary>
    public float ContentWidth => _contentWidth ??= Content?.PreferredWidth ?? 0;

    internal float WantedWidth => Limit(0, Fits(0) ? ContentWidth : _size.X);

    private IContentSize? Content =>
        Working<LayoutGroup>() ?? Working<Text>() ?? Working<ScrollArea>() ?? Working<IContentSize>();

    /// <summary>The height that its content needs at that width.</summary>
    public float ContentHeight(float width)
    {
        if (_contentHeight?.ForWidth != width)
            _contentHeight = (width, Content?.PreferredHeight(width) ?? 0);

        return _contentHeight.Value.Height;
    }

    /// <summary>Asks for a new layout at the end of the frame; widgets do so themselves when they change.</summary>
    public void InvalidateLayout()
    {
        for (Transform? place = this; place is not null; place = place.Parent)
        {
            if (place is RectTransform widget)
                (widget._needsLayout, widget._contentWidth, widget._contentHeight) = (true, null, null);
        }
    }

    /// <summary>Lays out its tree now, even if it is switched off; free when nothing has changed.</summary>
    public void RebuildLayout()
    {
        var top = this;
        for (Transform? place = this; place is not null; place = place.Parent)
        {
            if (place is RectTransform widget)
            {
                widget._isRebuilding = true;
                top = widget;
            }
        }

        if (top._needsLayout)
        {
            top.FitToContent();
            top.Arrange();
        }

        for (Transform? place = this; place is not null; place = place.Parent)
            (place as RectTransform)?._isRebuilding = false;
    }

    internal bool Fits(int axis) => (Fit & (axis == 0 ? Axes.Width : Axes.Height)) != 0;

    internal float WantedHeight(float width) => Limit(1, Fits(1) ? ContentHeight(width) : _size.Y);

    internal float Limit(int axis, float length) =>
        MathF.Max(MinSize[axis], MaxSize[axis] > 0 ? MathF.Min(length, MaxSize[axis]) : length);

    /// <summary>Puts its bottom left corner at a point of the parent's space.</summary>
    internal void Place(Vector2 corner, Vector2 size)
    {
        Lay(size.X, size.Y);
        Offset = corner + Pivot * size - AnchorPoint;
    }

    protected override void ChildrenChanged() => InvalidateLayout();

    internal override void ActiveSelfChanged() => InvalidateLayout();

    private static void ArrangeBelow(Transform parent, bool isGroup)
    {
        foreach (var child in parent.Children)
        {
            if (child is not RectTransform widget)
            {
                ArrangeBelow(child, isGroup: false);
            }
            else if (widget.GameObject.ActiveSelf || widget._isRebuilding)
            {
                if (!isGroup || widget.IgnoreLayout || !widget.GameObject.ActiveSelf)
                    widget.FitToContent();

                if (widget._needsLayout || widget.Rect.Size != widget._arrangedSize)
                    widget.Arrange();
            }
        }
    }

    private void Arrange()
    {
        var group = Working<LayoutGroup>();
        group?.Arrange();
        ArrangeBelow(this, isGroup: group.Exists());
        _arrangedSize = Rect.Size;
        _needsLayout = false;
    }

    private void FitToContent()
    {
        float? width = Fits(0) ? WantedWidth : null;
        Lay(width, Fits(1) ? WantedHeight(width ?? _size.X + Stretched(0)) : null);
    }

    private void Lay(float? width, float? height)
    {
        if (width != _laidWidth || height != _laidHeight)
        {
            (_laidWidth, _laidHeight) = (width, height);
            MarkStale();
        }
    }

    private T? Working<T>() where T : class
    {
        var components = GameObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is T found and Component { IsEnabled: true })
                return found;
        }

        return null;
    }
}
