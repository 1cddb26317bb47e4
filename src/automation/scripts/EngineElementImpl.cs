/*
 * Sends each call through ActionsHelper as a command word joined to the element's kind. The handle
 * keeps only its locator and no result, so each call asks the agent afresh. Checks build on each
 * other: Displayed asks IsDisplayed, which goes through Found and IsExist, so one GetText sends
 * three commands. Gestures are routines, and their checks run when the script yields them, not
 * when it calls them.
 */
using UIAutomation.Engine3d;
using static UIAutomation.TestModule.EngineElements.ActionsHelper;

namespace UIAutomation.TestModule.EngineElements;

/// <summary>The handle that turns each call into a command to the agent.</summary>
public sealed class EngineElementImpl(By by, string commandType, EngineDriver driver) : EngineElement
{
    private readonly Component _host = driver.GetSceneBehaviorReference();
    /// <summary>
    /// The kind travels in the command word instead, so "UI::Shop" is looked up as "Shop".
    /// </summary>
    private readonly string _locator = by.LocatorValue.Replace("UI::", "").Replace("GAME::", "");

    public By GetBy() => by;

    /// <summary>Without the prefix that names the kind of element.</summary>
    public string GetLocatorValue() => _locator;

    public Component GetScene() => _host;

    public string GetElementType() => commandType;

    public bool IsExist() => RunIsExist(this);

    public bool IsDisplayed() => RunIsDisplayed(Found());

    public bool IsEnabled() => RunIsEnabled(Found());

    public string GetAttribute(string name) => RunGetAttribute(Found(), name);

    public string GetText() => RunGetText(Displayed());

    public void SendKeys(string text) => RunSendKeys(Displayed(), text);

    /// <summary>
    /// A live object given with the locator wins, and then no lookup is made.
    /// </summary>
    public GameObject? GetGameObject() => by.Go.OrNull() ?? (GetInteractiveObject() as IReturningGameObjectType)?.GetGo();

    public IInteractiveObject GetInteractiveObject()
    {
        // Every kind but "UI" goes to the game cache, "None" included.
        ElementProcessor processor = commandType == InteractionActionsUiCache.Kind
            ? _host.RequireComponent<InteractionActionsUiCache>()
            : _host.RequireComponent<InteractionActionsGameCache>();
        // Found throws for a missing element before the cache is asked for it.
        return processor.GetObject(by.LocatorType, Found()._locator)!;
    }

    public IEnumerator<Wait> Touch() => AimAt(() => RunTouch(this));

    public IEnumerator<Wait> LongPress(float seconds) => AimAt(() => RunLongPress(this, seconds));

    public IEnumerator<Wait> Pinch(float offset) => AimAt(() => RunPinch(this, offset));

    public IEnumerator<Wait> DragAndDrop(EngineElement destination) => Perform(_host, () =>
    {
        // A hidden element skips the drag silently, but a missing one still throws, since
        // IsDisplayed goes through Found.
        if (IsDisplayed() && destination.IsDisplayed())
        {
            var goal = ((EngineElementImpl)destination).GetInteractiveObject();
            _host.RequireComponent<InteractionActionsBase>().DragElement(
                GetInteractiveObject().GetScreenCoordinatesForCenterPosition(), goal.GetScreenCoordinatesForCenterPosition());
        }
    });

    public IEnumerator<Wait> Swipe(float deltaX, float deltaY) => Perform(_host, () =>
    {
        if (IsDisplayed())
            RunCommand("ScrollObject" + commandType, this, Wire.Pair(deltaX, deltaY));
    });

    public override string ToString() => by.ToString();

    private IEnumerator<Wait> AimAt(Action gesture) => Perform(_host, () =>
    {
        // Logged and not thrown, so TestRunner fails the run while the gesture still goes out. A
        // missing element throws inside IsDisplayed, and then no gesture is made.
        if (!IsDisplayed())
            Log.Exception(NotDisplayed());
        gesture();
    });

    private EngineElementImpl Found() => IsExist() ? this : throw new ElementNotFoundException($"Element {this} not found");

    /// <summary>
    /// Reading and typing stop here with an exception when the element is hidden, unlike the
    /// gestures in AimAt.
    /// </summary>
    private EngineElementImpl Displayed() => IsDisplayed() ? this : throw NotDisplayed();

    private ElementNotDisplayedException NotDisplayed() => new($"Element {this} not displayed");
}
