using System.Collections.ObjectModel;

namespace UIAutomation.Engine3d.ext;

/// <summary>A free point of the screen that passes for an element, so that gestures can begin or end anywhere.</summary>
public sealed class FakePoint(Vector2 position, string id) : IInteractiveObjectUI
{
    public const string DefaultId = "plugin_fake_point";

    private Vector2 _position = position;

    /// <summary>It is never part of a tree.</summary>
    public bool IncludeToXml
    {
        get => false;
        set { }
    }

    public void SetPosition(Vector2 pos) => _position = pos;

    public string GetId() => id;

    public string GetName() => id;

    public string GetInstanceEngineId() => id;

    public string GetParentObjectInstanceEngineId() => "";

    public Vector2 GetScreenCoordinatesForCenterPosition() => _position;

    public Vector2 GetUiElementRect() => new(5);

    public bool IsEnabled() => true;

    public bool IsDisplayed() => true;

    public IReadOnlyDictionary<string, string> GetAllAttributes() => ReadOnlyDictionary<string, string>.Empty;

    public string GetText() => id;

    public bool SendKeys(string text) => false;
}
