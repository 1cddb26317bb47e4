namespace ORV.Views;

/// <summary>Fades the rows of the scroll area on its object as they near its edges; each row has a canvas group.</summary>
public abstract class UiScrollFader : WidgetComponent
{
    /// <summary>Holds the rows; without one, the first layout on this object or below it does.</summary>
    public GameObject? Content;

    public void OnScroll(Vector2 scrollPosition = default)
    {
        if ((Content ??= GetComponentInChildren<LayoutGroup>()?.GameObject) is not { } content)
            return;

        var view = RectUtils.GetWorldRect2D(RectTransform);
        foreach (var child in content.Transform.Children)
            Fade(child.GetComponent<CanvasGroup>(), RectUtils.GetWorldRect2D((RectTransform)child), view);
    }

    /// <summary>Both rectangles are in pixels.</summary>
    protected abstract void Fade(CanvasGroup? group, Rect row, Rect view);

    /// <summary>Bands are given in canvas units, so that they look the same in every window.</summary>
    protected float ToPixels(float length) => length * Transform.WorldScale.X;

    protected override void Started()
    {
        RequireComponent<ScrollArea>().OnValueChanged.AddListener(OnScroll);
        StartRoutine(FadeAfterLayout());
    }

    private IEnumerator<Wait> FadeAfterLayout()
    {
        yield return Wait.NextFrame;
        OnScroll();
    }
}
