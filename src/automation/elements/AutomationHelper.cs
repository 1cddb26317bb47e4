using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>The agent's hand and eye: the steps of its gestures, where an object is, and whether it can be seen.</summary>
public sealed class AutomationHelper : Component
{
    private static Vector2 Screen => World.Current.ScreenSize;

    private static CustomInputManager Fingers => CustomInputManager.Instance;

    public IEnumerator<Wait> ProcessDown()
    {
        if (Fingers.TouchCount == 1)
            Fingers.InputButton = FakeMouseButton.Left;
        Change(touch => (touch.Phase, touch.DeltaPosition) = (TouchPhase.Began, Vector2.Zero));
        yield return Wait.NextFrame;
    }

    /// <summary>Its seconds are real ones: a finger lifts even while the game stands still.</summary>
    public IEnumerator<Wait> Hold(float longPressTime)
    {
        Change(touch => touch.Phase = TouchPhase.Stationary);
        if (longPressTime > 0)
            yield return Wait.RealSeconds(longPressTime);
    }

    /// <summary>One equal step in each frame, and a frame of rest at the end.</summary>
    public IEnumerator<Wait> ProcessMove()
    {
        do
        {
            Change(touch => touch.Advance());
            yield return Wait.NextFrame;
        }
        while (Array.Exists(Fingers.Touches, touch => touch.Phase == TouchPhase.Moved));
    }

    public IEnumerator<Wait> ProcessUp()
    {
        Change(touch => touch.Phase = TouchPhase.Ended);
        yield return Wait.NextFrame;
        Fingers.Reset();
    }

    public static bool IsWidget(GameObject go) => go.GetComponentInParent<Canvas>().Exists();

    /// <summary>A widget needs only to be on the screen; what lies over it is not asked.</summary>
    public static bool IsDisplayedUi(GameObject go, Vector2 position)
    {
        if (DecideWithoutLooking(go, TrackObjectStatusUi) is { } verdict)
            return verdict;

        return BoundingRectangle.Screen.Contains(position)
            || Explain(TrackObjectStatusUi, false, $"Outside of visible area. Coordinates X: {position.X}; Y: {position.Y}");
    }

    public static bool IsDisplayedGame(GameObject go, Vector2 position)
    {
        if (DecideWithoutLooking(go, TrackObjectStatusGame) is { } verdict)
            return verdict;

        return Vector2.GreaterThanAll(position, Vector2.Zero) && Vector2.LessThanAll(position, Screen)
            ? !IsScreenPointHoveredByUiElement(position)
            : Explain(TrackObjectStatusGame, false, $"Outside visible area. Coordinates X: {position.X}; Y: {position.Y}");
    }

    /// <summary>A widget may also take the fingers of a place beside it; it hides only what it lies over.</summary>
    public static bool IsScreenPointHoveredByUiElement(Vector2 position) =>
        World.Current.Widgets.HitTest(position, widget =>
            HidesTheWorld(widget) && GetUiElementBoundingRectangleParameters(widget).Contains(position)) is { } cover
        && Explain(TrackObjectStatusGame, true, $"Hovered by UI overlay {cover.Name}");

    /// <summary>All widgets under a point, from front to back.</summary>
    public static List<GameObject> GetUiRayCastResults(Vector2 position)
    {
        List<GameObject> met = [];
        World.Current.Widgets.HitTest(position, widget =>
        {
            if (!met.Contains(widget))
                met.Add(widget);
            return false;
        });
        return met;
    }

    /// <summary>What is no control counts as enabled.</summary>
    public static bool IsEnabledUi(GameObject go) => go.GetComponents<Selectable>() is var controls
        && (controls.Count == 0 || controls.Find(control => control.IsEnabled) is { IsUsable: true });

    /// <inheritdoc cref="ComponentProperties"/>
    public static IReadOnlyDictionary<string, string> GetAllComponentsProperties(GameObject go) =>
        new OrderedDictionary<string, string>(ComponentProperties.Of(go).DistinctBy(property => property.Key));

    public static string GetComponentProperty(GameObject go, string propertyName) =>
        GetAllComponentsProperties(go).GetValueOrDefault(propertyName, "N/A");

    /// <summary>The first camera that shows the layer on the screen, else the main one.</summary>
    public static Camera? GetRenderingCamera(int layerIndex, IEnumerable<Camera>? cameras = null) =>
        (cameras ?? World.Current.Rendering.Cameras)
            .FirstOrDefault(camera => DrawsOnScreen(camera) && camera.CullingMask.Contains(layerIndex)).OrNull()
        ?? World.Current.Rendering.MainCamera;

    public static bool DrawsOnScreen(Camera camera) => !camera.Target.Exists();

    /// <summary>Pixels, and the distance in front of the camera. Without one, the point is a canvas's.</summary>
    public static Vector3 ConvertWorldToScreenCoordinates(Vector3 worldCoords, Camera? renderingCamera) =>
        renderingCamera.Exists()
            ? renderingCamera.WorldToViewportPoint(worldCoords) * new Vector3(Screen, 1)
            : worldCoords with { Z = 0 };

    /// <summary>The middle of its sprite, else of its collider, else its own position.</summary>
    public static Vector2 GetCenterScreenCoordinatesForPhysicalObject(GameObject go, Camera? renderingCamera)
    {
        var bounds = BoundingBoxObjectsHelper.GetSpriteRenderer(go)?.Bounds ?? BoundingBoxObjectsHelper.GetCollider(go)?.Bounds;
        return ConvertWorldToScreenCoordinates(bounds?.Center ?? go.Transform.Position, renderingCamera).AsVector2();
    }

    public static BoundingRectangle GetPhysicalObjectBoundingRectangleParameters(GameObject go, Camera? renderingCamera) =>
        BoundingBoxObjectsHelper.GetGameObjectMinMaxRectCoordinates(go, renderingCamera);

    public static float GetPhysicalObjectSizeParameter(BoundingRectangle rect) =>
        rect == BoundingRectangle.Zero ? 0 : MathF.Min(rect.GetWidth(), rect.GetHeight());

    /// <summary>An object without a rectangle of its own is a point. Canvases lie over the screen, so no camera counts.</summary>
    public static BoundingRectangle GetUiElementBoundingRectangleParameters(GameObject go) =>
        go.Transform is RectTransform { ScreenRect: var rect }
            ? new BoundingRectangle(rect.Min.X, rect.Min.Y, rect.Max.X, rect.Max.Y)
            : BoundingRectangle.Around(go.Transform.Position.AsVector2(), Vector2.Zero);

    public static Vector2 GetCenterScreenCoordinatesForUiObject(GameObject go) =>
        GetCenterScreenCoordinatesForUiObject(GetUiElementBoundingRectangleParameters(go));

    public static Vector2 GetCenterScreenCoordinatesForUiObject(BoundingRectangle corners) =>
        new Vector2(corners.MinX, corners.MinY) + corners.GetSize() / 2;

    private void Change(Action<CustomTouch> change)
    {
        Array.ForEach(Fingers.Touches, change);
        RequireComponent<CustomInputModule>().ProcessTouchEvents();
    }

    /// <summary>Raw images show the world, and pointer triggers pass fingers on to it.</summary>
    private static bool HidesTheWorld(GameObject widget) =>
        !widget.Components.Any(component => component is RawImage or PointerTrigger)
        && !GameSettings.RaycastTargetsToIgnoreOnIsDisplayed.Contains($";{widget.Name};", StringComparison.Ordinal);

    private static bool? DecideWithoutLooking(GameObject go, bool isTracked)
    {
        if (!go.ActiveInHierarchy)
            return Explain(isTracked, false, "Element not active in hierarchy");
        return GameSettings.ShowAllGameObjects
            ? Explain(isTracked, true, "Returned true as GameSettings.ShowAllGameObjects = true")
            : null;
    }

    private static bool Explain(bool isTracked, bool verdict, string reason)
    {
        ConditionalWarning(isTracked, reason, FilterGroup.GameObjectFilter);
        return verdict;
    }
}
