namespace UIAutomation.Engine3d;

/// <summary>Something on the screen that commands can aim at. It keeps no measure: each is taken when it is asked for.</summary>
public interface IInteractiveObject
{
    /// <summary>Whether the last inspection has written it into the tree.</summary>
    bool IncludeToXml { get; set; }

    /// <summary>Its name, with a number behind if others before it bear the same.</summary>
    string GetId();

    string GetName();

    /// <summary>In pixels from the bottom left.</summary>
    Vector2 GetScreenCoordinatesForCenterPosition();

    /// <summary>Empty at the top of the tree.</summary>
    string GetParentObjectInstanceEngineId();

    /// <summary>Empty for an element that can have no children.</summary>
    string GetInstanceEngineId();

    string GetAttribute(string attributeName) => GetAllAttributes().GetValueOrDefault(attributeName, "");

    bool IsEnabled();

    bool IsDisplayed();

    IReadOnlyDictionary<string, string> GetAllAttributes();
}

/// <summary>An element of the user interface.</summary>
public interface IInteractiveObjectUI : IInteractiveObject
{
    /// <summary>Width and height, in pixels.</summary>
    Vector2 GetUiElementRect();

    string GetText();

    /// <summary>False if it takes no text.</summary>
    bool SendKeys(string text);
}

/// <summary>An element of the world, which counts as a square on the screen.</summary>
public interface IInteractiveObjectGame : IInteractiveObject
{
    /// <summary>The side of that square, in pixels.</summary>
    float GetScreenRadius();
}

/// <summary>An element with a scene object behind it.</summary>
public interface IReturningGameObjectType
{
    GameObject GetGo();
}
