using UIAutomation.TestModule;

namespace UIAutomation.Screenplay;

/// <summary>Makes the questions about single elements.</summary>
public static class Visibility
{
    public static VisibilityWithByQuestion WithBy(By target) => new(target);

    public static VisibilityWithToggleQuestion WithToggle(By toggle) => new(toggle);
}

/// <summary>Is the element displayed?</summary>
public sealed class VisibilityWithByQuestion(By target) : IQuestion<bool>
{
    public bool AnsweredBy(Actor actor) => PlayTheGame.As(actor).Driver.LocateElement(target).IsDisplayed();
}

/// <summary>Is the toggle on?</summary>
public sealed class VisibilityWithToggleQuestion(By toggleBy) : IQuestion<bool>
{
    public bool AnsweredBy(Actor actor) =>
        PlayTheGame.As(actor).Driver.LocateElement(toggleBy).GetGameObject()!.RequireComponent<Toggle>().IsOn;
}

/// <summary>Names a scene, for a matcher to look for.</summary>
public sealed class SceneNameQuestion(string sceneName) : IQuestion<string>
{
    public string AnsweredBy(Actor actor) => sceneName;
}

/// <summary>Which scenes are loaded, in the order of their loading?</summary>
public sealed class ActiveScenesQuestion : IQuestion<IEnumerable<string>>
{
    public static ActiveScenesQuestion GetActiveSceneNames() => new();

    public IEnumerable<string> AnsweredBy(Actor actor) => [.. World.Current.Scenes.Loaded.Select(scene => scene.Name)];
}

/// <summary>Makes the questions about the game as a whole.</summary>
public class TheGameState
{
    public static ActiveScenesQuestion GetActiveSceneNames() => new();
}
