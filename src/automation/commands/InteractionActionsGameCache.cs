/*
 * Supplies ElementProcessor with the objects of the world: the active scene objects for quick
 * look-ups, and for listings those that are not widgets, followed by elements from extensions.
 * Wrap gives each scene object the camera that renders its layer. RayCast replaces the inherited
 * one: it renews the listing, shoots a ray through the point and falls back on the inherited
 * choice by size if no displayed object is struck. InteractionActionsBase also looks up its
 * elements here before it turns to the widgets.
 */
using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>The commands that end in "GAME": the objects of the world, and what extensions add to them.</summary>
public sealed class InteractionActionsGameCache() : ElementProcessor(Kind)
{
    public const string Kind = "GAME";

    /// <summary>
    /// The placeholders follow the arguments in ElementCommands: locator value, x and y for
    /// presses, both points for a drag, and the start followed by the two pixel offsets for a
    /// scroll.
    /// </summary>
    protected override StepTexts Steps { get; } = new(
        Touch: "TouchGAMEObject Object: {0} Screen X: {1}, Y: {2}",
        LongPress: "LongPressGAMEObject Object: {0} Screen X: {1}, Y: {2}",
        DragAndDrop: "DragAndDropGAME Start Pos: {0}, End Pos: {1}",
        Scroll: "ScrollByOffsetGAME StartPoint X: {0} deltaX :{1}; deltaY: {2}")
    {
        IsDisplayed = "IsDisplayedGAME Object: {0}",
        IsEnabled = "IsEnabledGAME Object: {0}",
    };

    /// <summary>Widgets count here but not in the tree, so a name that both kinds bear is numbered differently.</summary>
    protected override IEnumerable<GameObject> Searched => World.Scenes.ActiveObjects();

    protected override bool IsTracked
    {
        get => TrackObjectStatusGame;
        set => TrackObjectStatusGame = value;
    }

    /// <summary>
    /// A missing element stays null, but one that does not implement the interface makes the cast
    /// throw, so the extensions' elements must implement it too.
    /// </summary>
    public IInteractiveObjectGame? GetInteractiveGameObject(string? locatorType, string? locatorValue) =>
        (IInteractiveObjectGame?)GetObject(locatorType, locatorValue);

    public List<IInteractiveObjectGame> GetInteractiveGameObjects(string? locatorType, string? locatorValue) =>
        [.. GetObjects(locatorType, locatorValue).Cast<IInteractiveObjectGame>()];

    public List<GameObject> GetAllNonInCanvasObjects() => [.. Searched.Where(next => !AutomationHelper.IsWidget(next))];

    protected override IInteractiveObject Wrap(GameObject found, string id, string name) =>
        new PhysicalObjectImpl(found, id, name, AutomationHelper.GetRenderingCamera(found.Layer));

    protected override IEnumerable<IInteractiveObject> ListAll(bool forInspection)
    {
        var objects = GetAllNonInCanvasObjects();
        LogStep(
            $"GET GAME OBJECTS:\n-allNonCanvassObjectsCount: {objects.Count}\n-camerasCount: {World.Rendering.Cameras.Count}"
            + $"\n -forInspectorFlag: {forInspection}",
            FilterGroup.PerformanceFilter);
        // Nothing is wrapped yet; this runs when Refresh walks the result.
        var inScene = Number(objects).Select(next => Wrap(next.Object, next.Id, next.Name));

        LogStep("Creating elements from custom data", FilterGroup.PerformanceFilter);
        var collectors = CustomFeaturesHelper.Instance.GetInteractiveObjectCollectorsPool();
        // Scene objects come first, so when an extension's element has the same key, Refresh keeps
        // the scene object. Extension elements bring their own ids and are not numbered.
        return inScene.Concat(collectors.SelectMany(source => source.GetInteractiveObjects()));
    }

    /// <summary>The nearest displayed object whose collider the ray meets, else the smallest one around the point.</summary>
    protected override IInteractiveObject? RayCast(Vector2 point)
    {
        // The ray must be compared with the scene as it is now, not with the last listing.
        Refresh(forInspection: true);
        var camera = World.Rendering.Cameras.LastOrDefault(AutomationHelper.DrawsOnScreen);
        if (!camera.Exists())
            return null;

        var ray = camera.ScreenPointToRay(point);
        // All hits are kept, not just the first, since the foremost may be an object that is not
        // displayed or not listed.
        var struck = World.Physics.RaycastAll(ray).Select(hit => hit.Collider.GameObject).ToHashSet();
        // Nearness is measured from the start of the ray to the object's position, not to the spot
        // that was hit. Without a candidate MinBy gives null, and the inherited search takes over,
        // which does not ask whether an element is displayed.
        return Listed.OfType<SceneElement>()
            .Where(element => struck.Contains(element.GetGo()) && element.IsDisplayed())
            .MinBy(element => Vector3.Distance(element.GetGo().Transform.Position, ray.Origin)) ?? base.RayCast(point);
    }
}
