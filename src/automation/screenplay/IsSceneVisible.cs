using System.Text;

namespace UIAutomation.Screenplay;

/// <summary>Matches the name of a scene that is loaded, or of one that is not.</summary>
public sealed class IsSceneVisible(bool expected) : Matcher<string>
{
    private string _sceneName = "";

    public override bool Matches(string actual, StringBuilder mismatchDescription)
    {
        _sceneName = actual;
        bool isLoaded = World.Current.Scenes.Find(actual) is not null;
        mismatchDescription.Append($"{actual} visibility {isLoaded}");
        return isLoaded == expected;
    }

    public override void DescribeTo(StringBuilder description) => description.Append($"{_sceneName} visibility {expected}.");
}

/// <summary>Makes matchers of scene names.</summary>
public static class IsScene
{
    public static IsSceneVisible Visible => new(expected: true);

    public static IsSceneVisible Invisible => new(expected: false);
}
