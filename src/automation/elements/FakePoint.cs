using System.Collections.ObjectModel;

namespace UIAutomation.Engine3d.ext;

/// <summary>A free point of the screen that passes for an element, so that gestures can begin or end anywhere.</summary>
public sealed class FakePoint(string id) : IInteractiveObjectUI
{
    public const string DefaultId = "plugin_fake_point";

    public string Id => id;

    public string Name => id;

    public string InstanceId => id;

    public string ParentInstanceId => "";

    public Vector2 Centre { get; set; }

    public Vector2 Size => new(5);

    public bool IsEnabled() => true;

    public bool IsDisplayed() => true;

    public IReadOnlyDictionary<string, string> GetAllAttributes() => ReadOnlyDictionary<string, string>.Empty;

    public string GetText() => id;

    public bool SendKeys(string text) => false;
}
