namespace ORV.Views;

/// <summary>Swallows, for all that lies behind its canvas, every finger outside the clickable areas.</summary>
public sealed class MaskedGraphicRaycaster : Component, IHitTest
{
    private readonly List<RectTransform> _clickableAreas = [];

    /// <summary>Empty means no restriction.</summary>
    public IReadOnlyList<RectTransform> ClickableAreas => _clickableAreas;

    public void AddClickableScreenArea(RectTransform area)
    {
        if (!_clickableAreas.Contains(area))
            _clickableAreas.Add(area);
    }

    public void ClearClickRestrictions() => _clickableAreas.Clear();

    /// <summary>Areas that are hidden or destroyed do not count, or nothing could ever be tapped again.</summary>
    public bool HasRestriction() => _clickableAreas.Exists(IsShown);

    public bool IsClickable(Vector2 screenPoint)
    {
        foreach (var area in _clickableAreas)
        {
            if (IsShown(area) && area.ScreenRect.Contains(screenPoint))
                return true;
        }

        return !HasRestriction();
    }

    GameObject? IHitTest.HitTest(Vector2 screenPoint, GameObject? ordinaryHit) =>
        IsClickable(screenPoint) ? ordinaryHit : GameObject;

    private static bool IsShown(RectTransform area) => area.OrNull() is { GameObject.ActiveInHierarchy: true };
}
