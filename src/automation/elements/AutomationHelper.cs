namespace UIAutomation.Engine3d;

/// <summary>Judges whether the player can see and use an object.</summary>
public static class AutomationHelper
{
    private static World World => World.Current;

    public static bool IsWidget(GameObject go) => go.GetComponentInParent<Canvas>().Exists();

    /// <summary>The first camera that shows the layer on the screen, else the main one.</summary>
    public static Camera? GetRenderingCamera(int layer) =>
        World.Rendering.Cameras.FirstOrDefault(camera => DrawsOnScreen(camera) && camera.CullingMask.Contains(layer)).OrNull()
        ?? World.Rendering.MainCamera;

    public static bool DrawsOnScreen(Camera camera) => !camera.Target.Exists();

    /// <summary>A widget needs only to be on the screen; what lies over it is not asked.</summary>
    public static bool IsDisplayedUi(GameObject go, Vector2 position) => DecideWithoutLooking(go)
        ?? (new BoundingRectangle(Vector2.Zero, World.ScreenSize).Contains(position)
            || Explain(false, $"Outside of visible area. Coordinates X: {position.X}; Y: {position.Y}"));

    public static bool IsDisplayedGame(GameObject go, Vector2 position) => DecideWithoutLooking(go)
        ?? (Vector2.GreaterThanAll(position, Vector2.Zero) && Vector2.LessThanAll(position, World.ScreenSize)
            ? !IsScreenPointHoveredByUiElement(position)
            : Explain(false, $"Outside visible area. Coordinates X: {position.X}; Y: {position.Y}"));

    public static bool IsScreenPointHoveredByUiElement(Vector2 position) =>
        World.Widgets.HitTest(position, HidesTheWorld) is { IsDestroyed: false } cover
        && Explain(true, $"Hovered by UI overlay {cover.Name}");

    /// <summary>What is no control counts as enabled.</summary>
    public static bool IsEnabledUi(GameObject go) => go.GetComponents<Selectable>() is var controls
        && (controls.Count == 0 || controls.Find(control => control.IsEnabled) is { Interactable: true });

    /// <summary>Raw images show the world, and pointer triggers pass fingers on to it.</summary>
    private static bool HidesTheWorld(GameObject widget) =>
        !widget.Components.Any(component => component is RawImage or PointerTrigger)
        && !GameSettings.RaycastTargetsToIgnoreOnIsDisplayed.Contains($";{widget.Name};", StringComparison.Ordinal);

    private static bool? DecideWithoutLooking(GameObject go)
    {
        if (!go.ActiveInHierarchy)
            return Explain(false, "Element not active in hierarchy");
        return GameSettings.ShowAllGameObjects ? Explain(true, "Returned true as GameSettings.ShowAllGameObjects = true") : null;
    }

    private static bool Explain(bool verdict, string reason)
    {
        AutomationLogger.Trace(reason, LogType.Warning);
        return verdict;
    }
}
