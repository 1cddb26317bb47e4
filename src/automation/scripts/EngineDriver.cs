using UIAutomation.Engine3d;

namespace UIAutomation.TestModule;

/// <summary>
/// A test script's hold on the game: it gives the agent the same commands as the automation server, without a network.
/// </summary>
/// <param name="host">A component on the agent's object.</param>
public sealed class EngineDriver(Component host)
{
    public const string PassMessage = "EngineTest Pass";
    public const int ImplicitTimeout = 20;
    public const float PollingTime = 0.5f;

    private static readonly Locator ScreenCentre = new("", "");

    public Component Host => host;

    /// <summary>Nothing is looked up yet.</summary>
    public EngineElement LocateElement(By by) => new(by, GetElementType(by), this);

    public IEnumerator<Wait> WaitForElementPresense(EngineElement element, EngineDriverWait? wait = null) =>
        Until(wait, $"wait for presense of element {element}", element.IsExist);

    public IEnumerator<Wait> WaitForElementIsVisibleInScene(EngineElement element, EngineDriverWait? wait = null) =>
        Until(wait, $"wait for visibility of element {element}", element.IsThereAndDisplayed);

    public IEnumerator<Wait> WaitForElementAbsense(EngineElement element, EngineDriverWait? wait = null) =>
        Until(wait, $"wait for absense of element {element}", () => !element.IsThereAndDisplayed());

    public IEnumerator<Wait> WaitForElementIsEnabledInScene(EngineElement element, EngineDriverWait? wait = null) =>
        Until(wait, $"wait for element {element} is enabled", () => element.IsThereAndDisplayed() && element.IsEnabled());

    public IEnumerator<Wait> WaitForElementTextEqualsTo(EngineElement element, string text, EngineDriverWait? wait = null) =>
        Until(wait, $"wait for text of element {element} equals to {text}",
            () => element.IsThereAndDisplayed() && element.GetText() == text);

    public IEnumerator<Wait> WaitForElementTextContains(EngineElement element, string text, EngineDriverWait? wait = null) =>
        Until(wait, $"wait for text of element {element} contains '{text}'",
            () => element.IsThereAndDisplayed() && element.GetText().Contains(text, StringComparison.Ordinal));

    /// <summary>Drags from the middle of the screen, by whole scroll units.</summary>
    public IEnumerator<Wait> Swipe(int deltaX, int deltaY) =>
        Perform(new OperationDetails("Scroll", ScreenCentre, Wire.Pair(deltaX, deltaY)));

    public IEnumerator<Wait> Pinch(float offset) => Perform(new OperationDetails("Pinch", ScreenCentre, Wire.Number(offset)));

    /// <summary>Gives up, with a line in the log, after <paramref name="timeout"/> real seconds.</summary>
    public IEnumerator<Wait> SwipeUntil(int deltaX, int deltaY, Func<bool> condition, int timeout, string description)
    {
        float deadline = host.World.Clock.RealTime + timeout;
        while (!condition())
        {
            if (host.World.Clock.RealTime >= deadline)
            {
                Log.Exception(new TimeoutException(timeout, description));
                yield break;
            }
            yield return Wait.For(Swipe(deltaX, deltaY));
        }
    }

    public IEnumerator<Wait> SwipeUntilElementGetsVisible(int deltaX, int deltaY, EngineElement element, int failTime) =>
        SwipeUntil(deltaX, deltaY, element.IsThereAndDisplayed, failTime, $"scroll until visibility of element {element}");

    /// <summary>Ends the test; it has passed unless an error was logged.</summary>
    public void Quit()
    {
        Log.Info(PassMessage);
        host.IsEnabled = false;
    }

    internal string RunCommand(OperationDetails command) =>
        Wire.Unframe(host.RequireComponent<OperationManager>().Execute(command));

    internal IEnumerator<Wait> Perform(OperationDetails command) => Perform(() => RunCommand(command));

    /// <summary>Waits for the gesture that <paramref name="launch"/> begins, if it does, and frees the slot.</summary>
    internal IEnumerator<Wait> Perform(Action launch)
    {
        var slot = host.RequireComponent<CoroutineController>();
        bool slotWasFree = slot.State == CoroutineState.Ready;
        launch();
        if (slotWasFree && slot.State == CoroutineState.Running)
        {
            yield return Wait.Until(() => slot.State == CoroutineState.Finished);
            slot.Collect();
        }
        yield return Wait.NextFrame;
    }

    private static IEnumerator<Wait> Until(EngineDriverWait? wait, string description, Func<bool> condition) =>
        (wait ?? new EngineDriverWait()).Until(description, condition);

    private static string GetElementType(By by)
    {
        if (by.Go.Exists())
            return AutomationHelper.IsWidget(by.Go) ? InteractionActionsUiCache.Kind : InteractionActionsGameCache.Kind;

        string[] kinds = [InteractionActionsUiCache.Kind, InteractionActionsGameCache.Kind];
        return Array.Find(kinds, kind => by.LocatorValue.Contains($"{kind}::", StringComparison.Ordinal)) ?? "None";
    }
}
