using UIAutomation.Engine3d;

namespace ORV.Tests;

/// <summary>Something that a player can see: a widget or an object of the world, known by the names that lead to it.</summary>
/// <remarks>Names are those of the agent's tree, in which a copy's "(Clone)" reads "_Clone_"; either spelling will do.</remarks>
public sealed record Element(bool IsWidget, IReadOnlyList<string> Names)
{
    /// <summary>The name of something displayed that it must hold.</summary>
    public string? Content { get; private init; }

    /// <summary>What its texts must contain.</summary>
    public string? Words { get; private init; }

    /// <summary>How many that fit come before it.</summary>
    public int Index { get; private init; }

    /// <summary>The agent's name for its tree.</summary>
    public string Kind => IsWidget ? "UI" : "GAME";

    public string XPath => $"(//{string.Join("//", Names)}{(IsWidget ? "" : "[@IsDisplayed='True']")}"
        + $"{(Content is null ? "" : $"[.//{Content}]")}{(Words is null ? "" : $"[contains(@Text, \"{Words}\")]")})[{Index + 1}]";

    /// <summary>The names lead from a screen inwards, and may skip what lies between.</summary>
    public static Element Widget(params string[] names) => new(IsWidget: true, [.. names.Select(StringUtils.CleanName)]);

    public static Element InWorld(params string[] names) => new(IsWidget: false, [.. names.Select(StringUtils.CleanName)]);

    public Element With(string name) => this with { Content = StringUtils.CleanName(name) };

    public Element Saying(string text) => this with { Words = text };

    /// <summary>Counted from 0, in the order of the hierarchy.</summary>
    public Element Number(int index) => this with { Index = index };

    public override string ToString() => $"{Kind}::{XPath}";
}
