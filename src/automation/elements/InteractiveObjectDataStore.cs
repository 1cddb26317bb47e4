namespace UIAutomation.Engine3d;

/// <summary>An element as it was when its tree was inspected. A widget has a size, an element of the world a radius.</summary>
public sealed record InteractiveObjectDataStore(
    Vector2 CenterPos, Vector2 SizeParameters, bool Displayed, bool Enabled, float Radius)
{
    public static InteractiveObjectDataStore Of(IInteractiveObject element) => new(
        element.GetScreenCoordinatesForCenterPosition(),
        (element as IInteractiveObjectUI)?.GetUiElementRect() ?? Vector2.Zero,
        element.IsDisplayed(),
        element.IsEnabled(),
        (element as IInteractiveObjectGame)?.GetScreenRadius() ?? 0);
}
