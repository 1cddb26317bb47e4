namespace ORV.Views;

/// <summary>Switches off the rows or tiles of a scroll area that lie outside the view, in either direction.</summary>
public sealed class ScrollRectElementActivator : Component
{
    public ScrollArea ScrollRect = null!;
    public RectTransform ContainerArea = null!;
    public RectTransform VisibleArea = null!;

    private List<GameObjectActivator>? _elements;
    private Vector2 _lastPosition;

    /// <summary>Call it after each filling of the list; the rows are collected a frame later, when they are laid out.</summary>
    public void Init()
    {
        _elements = null;
        StartRoutine(Collect());
    }

    public void UpdateElements(Vector2 scrollPosition = default)
    {
        if (_elements is not [var first, ..])
            return;

        var position = ContainerArea.LocalPosition.AsVector2();
        if (Vector2.LessThanAll(Vector2.Abs(_lastPosition - position), first.RectTransform.Rect.Size / 2))
            return;

        _lastPosition = position;
        var tolerance = RectUtils.GetWorldRect2D(first.RectTransform).Size;
        var view = RectUtils.GetWorldRect2D(VisibleArea);
        foreach (var element in _elements)
        {
            var row = RectUtils.GetWorldRect2D(element.RectTransform);
            element.SetActive(
                Vector2.LessThanAll(row.Max, view.Max + tolerance) && Vector2.GreaterThanAll(row.Min, view.Min - tolerance));
        }
    }

    protected override void Started()
    {
        ScrollRect.OnValueChanged.SetListener(UpdateElements);
    }

    private IEnumerator<Wait> Collect()
    {
        yield return Wait.NextFrame;
        _elements = ContainerArea.GetComponentsInChildren<GameObjectActivator>();
        _lastPosition = new Vector2(float.MinValue);
        UpdateElements();
    }
}
