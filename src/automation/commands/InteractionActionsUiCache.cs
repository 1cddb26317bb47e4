using ORV.UI;
using UIAutomation.Engine3d.ext;
using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>The commands that end in "UI": widgets, their texts, and the fake points.</summary>
public sealed class InteractionActionsUiCache() : ElementProcessor(Kind)
{
    public const string Kind = "UI";

    private readonly Dictionary<string, FakePoint> _fakePoints = new() { [FakePoint.DefaultId] = new(FakePoint.DefaultId) };

    protected override StepTexts Steps { get; } = new(
        Touch: "TouchUiObject Object: {0} Screen X: {1}, Y: {2}",
        LongPress: "LongPressUiObject Object: {0} Screen X: {1}, Y: {2}",
        DragAndDrop: "DragAndDropUI Start Pos: {0}, End Pos: {1}",
        Scroll: "ScrollByOffsetUI\n StartPoint X: {0} deltaX :{1}; deltaY: {2}")
    {
        IsDisplayed = "IsDisplayedUi Object: {0}",
        IsEnabled = "IsEnabledUi Object: {0}",
    };

    /// <summary>The screen in front comes first, so that a name which many screens use finds the one on top.</summary>
    protected override IEnumerable<GameObject> Searched => World.Widgets.Canvases
        .Where(canvas => canvas.IsRoot)
        .OrderByDescending(canvas => (canvas.Order, canvas.InstanceId))
        .SelectMany(canvas => FrontFirst(canvas.GameObject));

    public override IInteractiveObject? GetObject(Locator locator) =>
        _fakePoints.GetValueOrDefault(locator.Value ?? "") ?? base.GetObject(locator);

    public int GetFakePointObjetcsCount() => _fakePoints.Count;

    public void AddFakePoint(string id) => _fakePoints.TryAdd(id, new FakePoint(id));

    /// <summary>The position is in scroll units, from the bottom left.</summary>
    public void SetFakePointObjectPosition(string id, Vector2 position)
    {
        if (_fakePoints.TryGetValue(id, out var point))
            point.Centre = ScrollHelper.ConvertUnitsToPixels(position);
        else
            Log.Error($"Fake point not defined. id = {id}");
    }

    internal string GetElementText(Locator locator)
    {
        LogStep($"GetText Object: {locator.Value}");
        return GetObject(locator) is IInteractiveObjectUI widget ? widget.GetText() : Wire.Error;
    }

    internal string SendKeys(Locator locator, string? keys)
    {
        var element = GetObject(locator);
        bool mayBeLogged = (element as SceneElement)?.Go.GetComponent<InputField>() is { IsMasked: false };
        LogStep($"SendKeys Object: {locator.Value} Text: {(mayBeLogged ? keys : "***")}");
        return Reply(element is IInteractiveObjectUI widget && widget.SendKeys(keys ?? ""), Wire.Ok);
    }

    protected override string? Answer(string word, Locator locator, string? payload) => word switch
    {
        "GetText" => GetElementText(locator),
        "SetText" => SendKeys(locator, payload),
        _ => base.Answer(word, locator, payload),
    };

    protected override string GetElements()
    {
        string tree = base.GetElements();
        LogStep("GetElementsUI");
        return tree;
    }

    protected override IInteractiveObject Wrap(GameObject found, string id, string name) => new UiObjectImpl(found, id, name);

    protected override IEnumerable<IInteractiveObject> ListAll(bool forInspection) =>
        Number(Searched).Select(next => Wrap(next.Object, next.Id, next.Name));

    /// <summary>Layers and screens go from front to back; inside a screen, widgets keep their order.</summary>
    private static IEnumerable<GameObject> FrontFirst(GameObject holder)
    {
        if (holder.GetComponentInChildren<UiLayout>() is not { GameObject: var screen } || screen == holder)
            return holder.SelfAndDescendants();

        return holder.Transform.Children.ToArray()
            .Where(child => child.GameObject.ActiveSelf)
            .OrderByDescending(child => (child.GetComponent<Canvas>().OrNull()?.Order ?? 0, child.SiblingIndex))
            .SelectMany(child => FrontFirst(child.GameObject))
            .Prepend(holder);
    }
}
