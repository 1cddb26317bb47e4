/*
 * Supplies ElementProcessor with the widgets of all root canvases, from front to back, and adds
 * commands that read and write their texts. Fake points live in a table of their own, and
 * GetObject consults it before any search. Listings and quick look-ups both go through Searched,
 * so an id from the tree leads back to the same widget while the screens stay unchanged.
 * InteractionActionsBase uses AnswerOnText for the same text commands without a suffix.
 */
using System.Diagnostics.CodeAnalysis;
using ORV.UI;
using UIAutomation.Engine3d.ext;
using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>The commands that end in "UI": widgets, their texts, and the fake points.</summary>
public sealed class InteractionActionsUiCache() : ElementProcessor(Kind)
{
    public const string Kind = "UI";

    /// <summary>
    /// Keyed by id. The default point is there from the start, at zero, so it can be moved without
    /// being added first.
    /// </summary>
    private readonly Dictionary<string, FakePoint> _fakePoints =
        new() { [FakePoint.DefaultId] = new(Vector2.Zero, FakePoint.DefaultId) };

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
    protected override IEnumerable<GameObject> Searched => GetRootCanvases().SelectMany(canvas => FrontFirst(canvas.GameObject));

    protected override bool IsTracked
    {
        get => TrackObjectStatusUi;
        set => TrackObjectStatusUi = value;
    }

    /// <summary>From front to back.</summary>
    public List<Canvas> GetRootCanvases() =>
        [.. World.Widgets.Canvases.Where(canvas => canvas.IsRoot).OrderByDescending(canvas => (canvas.Order, canvas.InstanceId))];

    /// <summary>
    /// A fake point wins over a widget with the same id or name, whatever the locator type, and it
    /// bypasses both the cache and the trace log.
    /// </summary>
    public override IInteractiveObject? GetObject(string? locatorType, string? locatorValue) =>
        _fakePoints.GetValueOrDefault(locatorValue ?? "") ?? base.GetObject(locatorType, locatorValue);

    public int GetFakePointObjetcsCount() => _fakePoints.Count;

    /// <summary>
    /// A point that exists already keeps its position.
    /// </summary>
    public void AddFakePoint(string id) => _fakePoints.TryAdd(id, new FakePoint(Vector2.Zero, id));

    /// <summary>The position is in scroll units, from the bottom left.</summary>
    public void SetFakePointObjectPosition(string id, float x, float y)
    {
        // Setting a position does not create a point: an unknown id is logged as an error and
        // nothing changes.
        if (_fakePoints.TryGetValue(id, out var point))
            point.SetPosition(ScrollHelper.ConvertUnitsToPixels(new Vector2(x, y)));
        else
            Log.Error($"Fake point not defined. id = {id}");
    }

    /// <summary>
    /// False if there is no such element, if it is not a widget, or if it has no text; an empty
    /// text is a success.
    /// </summary>
    public bool GetElementText(string? locatorType, string? locatorValue, [NotNullWhen(true)] out string? text)
    {
        LogStep($"GetText Object: {locatorValue}");
        text = (GetObject(locatorType, locatorValue) as IInteractiveObjectUI)?.GetText();
        return text is not null;
    }

    public bool SendKeys(string? keys, string? locatorType, string? locatorValue)
    {
        var element = GetObject(locatorType, locatorValue);
        // Keys are logged in clear only if the element is known to have an input field that is not
        // masked. With a masked field, no field or no element, the log shows "***".
        bool mayBeLogged = (element as SceneElement)?.GetGo().GetComponent<InputField>() is { IsMasked: false };
        LogStep($"SendKeys Object: {locatorValue} Text: {(mayBeLogged ? keys : "***")}");
        // Null keys are sent as an empty text; a missing element gives false and so an error
        // reply.
        return element is IInteractiveObjectUI widget && widget.SendKeys(keys ?? "");
    }

    /// <summary>The two commands on texts, which also come without a suffix.</summary>
    internal string? AnswerOnText(string word, string? type, string? value, string? payload) => word switch
    {
        "GetText" => GetElementText(type, value, out string? text) ? text : Wire.Error,
        "SetText" => Reply(SendKeys(payload, type, value), Wire.Ok),
        _ => null,
    };

    protected override string? Answer(string word, string? type, string? value, string? payload) =>
        AnswerOnText(word, type, value, payload) ?? base.Answer(word, type, value, payload);

    protected override string GetElements()
    {
        string tree = base.GetElements();
        LogStep("GetElementsUI");
        return tree;
    }

    protected override IInteractiveObject Wrap(GameObject found, string id, string name) => new UiObjectImpl(found, id, name);

    /// <summary>
    /// Numbers the same sequence that Nth searches, which keeps "Slot_index1" the same widget in
    /// both. The flag makes no difference here.
    /// </summary>
    protected override IEnumerable<IInteractiveObject> ListAll(bool forInspection) =>
        Number(Searched).Select(next => Wrap(next.Object, next.Id, next.Name));

    /// <summary>Layers and screens go from front to back; inside a screen, widgets keep their order.</summary>
    private static IEnumerable<GameObject> FrontFirst(GameObject holder)
    {
        // If there is no layout below the holder, or it sits on the holder itself, this is a
        // single screen and its whole subtree is returned in its own order. Otherwise the holder
        // is a layer whose children have to be sorted.
        if (holder.GetComponentInChildren<UiLayout>() is not { GameObject: var screen } || screen == holder)
            return holder.SelfAndDescendants();

        // Inactive children are left out with all they contain. Higher canvas order comes first,
        // then the later sibling; no canvas counts as 0. Children A (none), B (order 5) and C
        // (none) give B, C, A. The holder is put in front, since the recursion covers just its
        // children.
        return holder.Transform.Children.ToArray()
            .Where(child => child.GameObject.ActiveSelf)
            .OrderByDescending(child => (child.GetComponent<Canvas>().OrNull()?.Order ?? 0, child.SiblingIndex))
            .SelectMany(child => FrontFirst(child.GameObject))
            .Prepend(holder);
    }
}
