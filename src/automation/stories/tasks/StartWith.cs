namespace UIAutomation.TestModule;

/// <summary>Makes the tasks that bring the game to a known start.</summary>
public static class StartWith
{
    public static StartWithScene TheScene(Scene scene) => new(scene);

    public static StartWithVisibleBy VisibleBy(By by) => new(by);
}

/// <summary>A start on the map or in a stage.</summary>
public sealed class StartWithScene : StartWithBuilder
{
    public StartWithScene(Scene scene) => StartScene = scene;
}

/// <summary>A start wherever an element is displayed.</summary>
public sealed class StartWithVisibleBy : StartWithBuilder
{
    public StartWithVisibleBy(By by) => StartBy = by;
}
