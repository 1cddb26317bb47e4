/*
 * Makes element handles from locators, and turns waits and screen-wide gestures into routines that
 * run only when the calling script yields them. Gestures go through ActionsHelper to the
 * OperationManager beside the host; waits poll through EngineDriverWait, and one that runs out
 * logs an error while the script goes on. SwipeUntil and CountDown share one flag, so such swipes
 * on the same driver have to follow one another. A script finishes by calling Quit, which
 * TestRunner notices through the log and the disabled host.
 */
using UIAutomation.Engine3d;
using UIAutomation.TestModule.EngineElements;
using static UIAutomation.TestModule.EngineElements.ActionsHelper;

namespace UIAutomation.TestModule;

/// <summary>
/// A test script's hold on the game: it gives the agent the same commands as the automation server, without a network.
/// </summary>
/// <param name="host">A component on the agent's object.</param>
public sealed class EngineDriver(Component host)
{
    /// <summary>
    /// TestRunner looks for this text at the start of a log line to recognise a pass, so both sides
    /// must use this constant.
    /// </summary>
    public const string PassMessage = "EngineTest Pass";
    public const int ImplicitTimeout = 20;
    public const float PollingTime = 0.5f;

    /// <summary>
    /// Real seconds between two looks at the flag, and so the longest that a countdown lingers
    /// after its swiping has ended.
    /// </summary>
    private const float CountDownStep = 0.1f;

    /// <summary>
    /// Written by SwipeUntil and read by CountDown, which run as two separate routines.
    /// </summary>
    private bool _isSwipingOver;

    /// <inheritdoc cref="GameSettings.ScrollSpeedScaleFactor"/>
    public int ScrollSpeedScaleFactor
    {
        // The value lives in the static GameSettings, so a change made through one driver holds
        // for all of them.
        get => GameSettings.ScrollSpeedScaleFactor;
        set => GameSettings.ScrollSpeedScaleFactor = value;
    }

    public ScrollUnits ScrollUnitsType
    {
        get => GameSettings.ScrollUnitType;
        set => GameSettings.ScrollUnitType = value;
    }

    /// <summary>"UI" or "GAME"; "None" if the locator does not say, and then no command works.</summary>
    public static string GetElementType(string locator) =>
        locator.Contains($"{InteractionActionsUiCache.Kind}::", StringComparison.Ordinal) ? InteractionActionsUiCache.Kind
        : locator.Contains($"{InteractionActionsGameCache.Kind}::", StringComparison.Ordinal) ? InteractionActionsGameCache.Kind
        : "None";

    /// <summary>
    /// Asks the object itself, because a locator made from a game object carries its plain name,
    /// which need not have a prefix.
    /// </summary>
    public static string GetElementType(GameObject go) =>
        AutomationHelper.IsWidget(go) ? InteractionActionsUiCache.Kind : InteractionActionsGameCache.Kind;

    public Component GetSceneBehaviorReference() => host;

    /// <summary>Nothing is looked up yet.</summary>
    public EngineElement LocateElement(By by) =>
        new EngineElementImpl(by, by.Go.Exists() ? GetElementType(by.Go) : GetElementType(by.LocatorValue), this);

    public IEnumerator<Wait> WaitForElementPresense(
        EngineElement element, int timeout = ImplicitTimeout, float pollingTime = PollingTime) =>
        Until(element, timeout, pollingTime, $"wait for presense of element {element}", RunIsExist);

    /// <summary>
    /// Uses the raw command and not the handle's IsDisplayed, which would throw while the element
    /// is still missing; here missing just means asking again.
    /// </summary>
    public IEnumerator<Wait> WaitForElementIsVisibleInScene(
        EngineElement element, int timeout = ImplicitTimeout, float pollingTime = PollingTime) =>
        Until(element, timeout, pollingTime, $"wait for visibility of element {element}", RunIsDisplayed);

    /// <summary>
    /// Absent means not displayed: an element that exists but is hidden ends this wait too.
    /// </summary>
    public IEnumerator<Wait> WaitForElementAbsense(
        EngineElement element, int timeout = ImplicitTimeout, float pollingTime = PollingTime) =>
        Until(element, timeout, pollingTime, $"wait for absense of element {element}", found => !RunIsDisplayed(found));

    public IEnumerator<Wait> WaitForElementIsEnabledInScene(
        EngineElement element, int timeout = ImplicitTimeout, float pollingTime = PollingTime) =>
        Until(element, timeout, pollingTime, $"wait for element {element} is enabled",
            found => RunIsDisplayed(found) && RunIsEnabled(found));

    public IEnumerator<Wait> WaitForElementTextEqualsTo(EngineElement element, string text) =>
        WaitForElementTextEqualsTo(element, ImplicitTimeout, PollingTime, text);

    /// <summary>
    /// The display check comes first, so the text of a hidden or missing element is not asked for.
    /// The comparison is exact, including case.
    /// </summary>
    public IEnumerator<Wait> WaitForElementTextEqualsTo(EngineElement element, int timeout, float pollingTime, string text) =>
        Until(element, timeout, pollingTime, $"wait for text of element {element} equals to {text}",
            found => RunIsDisplayed(found) && RunGetText(found) == text);

    public IEnumerator<Wait> WaitForElementTextContains(EngineElement element, string text) =>
        WaitForElementTextContains(element, ImplicitTimeout, PollingTime, text);

    public IEnumerator<Wait> WaitForElementTextContains(EngineElement element, int timeout, float pollingTime, string text) =>
        Until(element, timeout, pollingTime, $"wait for text of element {element} contains '{text}'",
            found => RunIsDisplayed(found) && RunGetText(found).Contains(text, StringComparison.Ordinal));

    /// <summary>Drags from the middle of the screen. The agent counts a distance that is no whole number as 0.</summary>
    public IEnumerator<Wait> Swipe(float deltaX, float deltaY) =>
        Perform(host, () => Execute(host, "Scroll", Wire.Pair(deltaX, deltaY)));

    public IEnumerator<Wait> Pinch(float xOffset) =>
        Perform(host, () => Execute(host, "Pinch", Wire.Number(xOffset)));

    /// <summary>Gives up, with a line in the log, after <paramref name="timeout"/> real seconds.</summary>
    public IEnumerator<Wait> SwipeUntil(float deltaX, float deltaY, Func<bool> condition, int timeout, string description)
    {
        // Must precede the start of the countdown. Left true by an earlier swipe, it would end the
        // new countdown at once, and the loop below would stop with it.
        _isSwipingOver = false;
        var countDown = host.StartRoutine(CountDown(timeout, description));
        // The condition is tested before each swipe, so none is made if it holds already. A swipe
        // under way is finished before a time-out is noticed.
        while (!countDown.IsDone && !condition())
            yield return Wait.For(Swipe(deltaX, deltaY));
        // Lets the countdown leave its loop at its next look, without logging a time-out.
        _isSwipingOver = true;
    }

    public IEnumerator<Wait> SwipeUntilElementGetsVisible(float deltaX, float deltaY, EngineElement element, int failTime) =>
        SwipeUntil(
            deltaX, deltaY, () => RunIsDisplayed((EngineElementImpl)element), failTime,
            $"scroll until visibility of element {element}");

    /// <summary>Logs a time-out unless the swiping is over before.</summary>
    public IEnumerator<Wait> CountDown(int timeout, string description)
    {
        for (int steps = 1; !_isSwipingOver; steps++)
        {
            // With a timeout of 1, steps 1 to 9 each wait 0.1 seconds, and step 10 reaches 1.0 and
            // logs. A timeout of 0 logs on the first look, unless the flag is already set.
            if (steps * CountDownStep >= timeout)
            {
                TimeoutException.Log(timeout, description);
                yield break;
            }
            yield return Wait.RealSeconds(CountDownStep);
        }
    }

    /// <summary>Ends the test; it has passed unless an error was logged.</summary>
    public void Quit()
    {
        // TestRunner counts this line only while the run still stands at Running, so an error
        // logged earlier keeps its verdict.
        Log.Info(PassMessage);
        // A disabled host is what IsOver reports and what a parent script waits for in
        // StartChildTest.
        host.IsEnabled = false;
    }

    /// <summary>
    /// Only EngineElementImpl handles work, and the cast happens at the first poll, not at the
    /// call. With the defaults, looks come at 0.2 seconds and then every 0.5; the 41st, after about
    /// 20.2 seconds, is the last before the time-out is logged.
    /// </summary>
    private static IEnumerator<Wait> Until(
        EngineElement element, int timeout, float pollingTime, string description, Func<EngineElementImpl, bool> holds) =>
        new EngineDriverWait().Timeout(timeout).PollingTime(pollingTime)
            .Until(description, () => holds((EngineElementImpl)element));
}
