namespace UIAutomation.Engine3d;

/// <summary>Something on the screen that commands can aim at. It keeps no measure: each is taken when it is asked for.</summary>
public interface IInteractiveObject
{
    /// <summary>Its name, with a number behind if others before it bear the same.</summary>
    string Id { get; }

    string Name { get; }

    /// <summary>Empty for an element that can have no children.</summary>
    string InstanceId { get; }

    /// <summary>Empty at the top of the tree.</summary>
    string ParentInstanceId { get; }

    /// <summary>In pixels from the bottom left.</summary>
    Vector2 Centre { get; }

    /// <summary>In pixels.</summary>
    Vector2 Size { get; }

    bool IsEnabled();

    bool IsDisplayed();

    IReadOnlyDictionary<string, string> GetAllAttributes();

    string GetAttribute(string name) => GetAllAttributes().GetValueOrDefault(name, "");
}

/// <summary>An element of the user interface.</summary>
public interface IInteractiveObjectUI : IInteractiveObject
{
    string GetText();

    /// <summary>False if it takes no text.</summary>
    bool SendKeys(string text);
}

/// <summary>An element of the world, which counts as a square on the screen.</summary>
public interface IInteractiveObjectGame : IInteractiveObject
{
    /// <summary>The side of that square, in pixels.</summary>
    float ScreenRadius { get; }
}
