using UIAutomation.Engine3d;

namespace UIAutomation.TestModule;

/// <summary>
/// Stands for whatever its locator names at the moment, so it can be made before the element is there and outlives it.
/// All but <see cref="IsExist"/> throw an <see cref="ElementNotFoundException"/> while there is none.
/// </summary>
public sealed class EngineElement(By by, string elementType, EngineDriver driver)
{
    private readonly Locator _locator = new(by.LocatorType, by.LocatorValue.Replace("UI::", "").Replace("GAME::", ""), by.Go);

    /// <summary>"UI" or "GAME"; "None" if the locator does not say, and then no command works.</summary>
    public string ElementType => elementType;

    public bool IsExist() => bool.Parse(Run("IsExist"));

    public bool IsDisplayed() => bool.Parse(Found().Run("IsDisplayed"));

    public bool IsEnabled() => bool.Parse(Found().Run("IsEnabled"));

    public string GetAttribute(string name) => Found().Run("GetCSS", name);

    public string GetText() => Displayed().Run("GetText");

    public void SendKeys(string text) => Displayed().Run("SetText", text);

    /// <summary>None for an element that has no scene object.</summary>
    public GameObject? GetGameObject() => by.Go.OrNull() ?? (GetInteractiveObject() as SceneElement)?.Go;

    public IInteractiveObject GetInteractiveObject()
    {
        ElementProcessor processor = elementType == InteractionActionsUiCache.Kind
            ? driver.Host.RequireComponent<InteractionActionsUiCache>()
            : driver.Host.RequireComponent<InteractionActionsGameCache>();
        return processor.GetObject(Found()._locator)!;
    }

    public IEnumerator<Wait> Touch() => AimAt("TouchElement");

    public IEnumerator<Wait> LongPress(float seconds) => AimAt("LongPressElement", Wire.Number(seconds));

    public IEnumerator<Wait> Pinch(float offset) => AimAt("Pinch", Wire.Number(offset));

    /// <summary>Does nothing unless both are displayed.</summary>
    public IEnumerator<Wait> DragAndDrop(EngineElement destination) => driver.Perform(() =>
    {
        if (IsDisplayed() && destination.IsDisplayed())
        {
            var fingers = driver.Host.RequireComponent<CustomInputModule>();
            fingers.DragElement(GetInteractiveObject().Centre, destination.GetInteractiveObject().Centre);
        }
    });

    /// <summary>Drags from its centre by whole scroll units; does nothing unless it is displayed.</summary>
    public IEnumerator<Wait> Swipe(int deltaX, int deltaY) => driver.Perform(() =>
    {
        if (IsDisplayed())
            Run("ScrollObject", Wire.Pair(deltaX, deltaY));
    });

    public override string ToString() => by.ToString();

    internal bool IsThereAndDisplayed() => IsExist() && bool.Parse(Run("IsDisplayed"));

    /// <summary>A gesture on something hidden fails the run, but is made all the same.</summary>
    private IEnumerator<Wait> AimAt(string word, string payload = "") => driver.Perform(() =>
    {
        if (!IsDisplayed())
            Log.Exception(NotDisplayed());
        Run(word, payload);
    });

    private string Run(string word, string payload = "") =>
        driver.RunCommand(new OperationDetails(word + elementType, _locator, payload));

    private EngineElement Found() => IsExist() ? this : throw new ElementNotFoundException($"Element {this} not found");

    private EngineElement Displayed() => IsDisplayed() ? this : throw NotDisplayed();

    private ElementNotDisplayedException NotDisplayed() => new($"Element {this} not displayed");
}
