namespace UIAutomation.TestModule;

/// <summary>
/// Stands for whatever its locator names at the moment, so it can be made before the element is there and outlives it.
/// All but <see cref="IsExist"/> throw an <see cref="ElementNotFoundException"/> while there is none.
/// </summary>
public interface EngineElement
{
    /// <summary>A gesture on something hidden fails the run, but is made all the same.</summary>
    IEnumerator<Wait> Touch();

    IEnumerator<Wait> LongPress(float seconds);

    IEnumerator<Wait> Pinch(float offset);

    void SendKeys(string text);

    string GetText();

    string GetAttribute(string name);

    bool IsExist();

    bool IsDisplayed();

    bool IsEnabled();

    /// <summary>Does nothing unless both are displayed.</summary>
    IEnumerator<Wait> DragAndDrop(EngineElement destination);

    /// <summary>Drags from its centre by whole scroll units; does nothing unless it is displayed.</summary>
    IEnumerator<Wait> Swipe(float deltaX, float deltaY);

    /// <inheritdoc cref="EngineDriver.GetElementType(string)"/>
    string GetElementType();

    /// <summary>None for an element that has no scene object.</summary>
    GameObject? GetGameObject();
}
