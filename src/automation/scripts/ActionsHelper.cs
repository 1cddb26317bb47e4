using UIAutomation.Engine3d;

namespace UIAutomation.TestModule.EngineElements;

/// <summary>The commands behind handles and waits. They check nothing: a missing element reads as false.</summary>
public static class ActionsHelper
{
    public static void RunTouch(EngineElementImpl element) => Run("TouchElement", element);

    public static void RunLongPress(EngineElementImpl element, float seconds) =>
        Run("LongPressElement", element, Wire.Number(seconds));

    public static void RunPinch(EngineElementImpl element, float offset) => Run("Pinch", element, Wire.Number(offset));

    public static void RunSendKeys(EngineElementImpl element, string text) => Run("SetText", element, text);

    public static string RunGetText(EngineElementImpl element) => Run("GetText", element);

    public static string RunGetAttribute(EngineElementImpl element, string name) => Run("GetCSS", element, name);

    public static bool RunIsExist(EngineElementImpl element) => bool.Parse(Run("IsExist", element));

    public static bool RunIsDisplayed(EngineElementImpl element) => bool.Parse(Run("IsDisplayed", element));

    public static bool RunIsEnabled(EngineElementImpl element) => bool.Parse(Run("IsEnabled", element));

    public static byte[] RunCommand(string command, EngineElementImpl element, string payload) =>
        Execute(element.GetScene(), command, payload, element.GetBy() with { LocatorValue = element.GetLocatorValue() });

    /// <summary>Waits for the gesture that is under way, if there is one, and frees the slot for the next.</summary>
    public static IEnumerator<Wait> SetActionCoroutineReady(Component host)
    {
        var slot = CoroutineController.Instance;
        while (slot.State == CoroutineState.Running)
            yield return Wait.NextFrame;
        if (slot.State == CoroutineState.Finished)
            slot.Collect();
        yield return Wait.NextFrame;
    }

    /// <summary>Without a locator, a gesture begins in the middle of the screen.</summary>
    internal static byte[] Execute(Component host, string command, string payload, By? by = null)
    {
        OperationDetails.Instance.FillOperationDetails(command, by?.LocatorType ?? "", by?.LocatorValue ?? "", payload, by?.Go);
        return host.RequireComponent<OperationManager>().Execute(command);
    }

    /// <summary>A gesture of somebody else that holds the slot is left alone: its reply is not ours to take.</summary>
    internal static IEnumerator<Wait> Perform(Component host, Action launch)
    {
        bool slotWasFree = CoroutineController.Instance.State == CoroutineState.Ready;
        launch();
        yield return slotWasFree ? Wait.For(SetActionCoroutineReady(host)) : Wait.NextFrame;
    }

    private static string Run(string word, EngineElementImpl element, string payload = "") =>
        Wire.Unframe(RunCommand(word + element.GetElementType(), element, payload));
}
