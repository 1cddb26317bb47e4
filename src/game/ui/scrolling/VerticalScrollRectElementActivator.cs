namespace ORV.Views;

/// <summary>Switches off the rows of a vertical list that are far from the view; the rows are of about one height.</summary>
public sealed class VerticalScrollRectElementActivator : Component
{
    private const int AdditionalElementsToShow = 2;

    public ScrollArea ContainerScroller = null!;

    /// <summary>Its pivot is at its top.</summary>
    public RectTransform Container = null!;
    public RectTransform Mask = null!;

    private List<GameObjectActivator>? _elements;
    private float _lastY;

    /// <summary>Call it after each filling of the list; the rows are collected a frame later, when they are laid out.</summary>
    public void Init()
    {
        _elements = null;
        StartRoutine(Collect());
    }

    public void OnScrolling(Vector2 scrollPosition = default)
    {
        if (_elements is { Count: > 0 })
            UpdateElements(_elements);
    }

    protected override void Started()
    {
        ContainerScroller.OnValueChanged.SetListener(OnScrolling);
    }

    private IEnumerator<Wait> Collect()
    {
        yield return Wait.NextFrame;
        _elements = Container.GetComponentsInChildren<GameObjectActivator>();
        _lastY = float.MinValue;
        OnScrolling();
    }

    private void UpdateElements(List<GameObjectActivator> rows)
    {
        float rowHeight = Container.Height / rows.Count;
        float y = Container.LocalPosition.Y;
        if (MathF.Abs(_lastY - y) < rowHeight)
            return;

        _lastY = y;
        int first = (int)MathF.Ceiling(MathF.Max(0, y - Mask.Height / 2) / rowHeight);
        int last = first + (int)MathF.Ceiling(Mask.Height / rowHeight);
        for (int i = 0; i < rows.Count; i++)
            rows[i].SetActive(i >= first - AdditionalElementsToShow && i <= last + AdditionalElementsToShow);
    }
}
