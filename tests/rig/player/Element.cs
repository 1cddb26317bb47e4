using System.Xml.Linq;

namespace ORV.Tests.Play;

/// <summary>Something that a player can see, named by an XPath into the agent's tree of widgets or of the world.</summary>
public sealed record Element(string Kind, string XPath)
{
    public bool IsWidget => Kind == "UI";

    /// <summary>The names lead from a screen inwards, and may skip what lies between.</summary>
    public static Element Widget(params string[] names) => new("UI", $"//{string.Join("//", names)}");

    public static Element InWorld(string name) => new("GAME", $"//{name}[@IsDisplayed='True']");

    /// <summary>Only those that hold something of that name which is displayed.</summary>
    public Element With(string name) => this with { XPath = $"{XPath}[.//{name}]" };

    public Element Saying(string text) => this with { XPath = $"{XPath}[contains(@Text, \"{text}\")]" };

    public override string ToString() => $"{Kind}::{XPath}";
}

/// <summary>How an element looked at one moment; its centre is in pixels from the bottom left.</summary>
public sealed record Sight(string InstanceId, string Name, string Text, Vector2 Centre, bool IsEnabled)
{
    internal static Sight Of(XElement node) => new(
        (string)node.Attribute("EngineInstanceId")!,
        ((string)node.Attribute("ClassName")!).Split("::", 2)[1],
        (string?)node.Attribute("Text") ?? "",
        Vector2.Round(new Vector2((float)node.Attribute("Engine_X")!, (float)node.Attribute("Engine_Y")!)),
        (bool)node.Attribute("IsEnabled")!);
}
