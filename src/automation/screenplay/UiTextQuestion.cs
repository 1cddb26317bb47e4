/*
 * Reads the text straight from the located object's Text component, without the display check that
 * GetText on the element makes, and throws if that component is missing.
 */
using UIAutomation.Screenplay;

namespace UIAutomation.TestModule;

/// <summary>What does the label say?</summary>
public sealed class UiTextQuestion(By byUiText) : IQuestion<string>
{
    public string AnsweredBy(Actor actor)
    {
        var label = PlayTheGame.As(actor).Driver.LocateElement(byUiText).GetGameObject()!;
        return label.GetComponent<Text>()?.Value
            ?? throw new UiTextNotFoundInGameObjectException($"The passed GameObject {label.Name} doesn't contain a UIText.");
    }
}
