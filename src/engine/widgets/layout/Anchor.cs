using System.Diagnostics.CodeAnalysis;

namespace SceneEngine;

/// <summary>The part of its parent that a widget holds on to. As text: "bottom right", "stretch", "top stretch" …</summary>
public readonly record struct Anchor(Vector2 Min, Vector2 Max) : IParsable<Anchor>
{
    public static Anchor Center => At(0.5f, 0.5f);

    public static Anchor TopLeft => At(0, 1);

    public static Anchor Stretch => new(Vector2.Zero, Vector2.One);

    public Vector2 Span => Max - Min;

    public static Anchor At(float x, float y) => new(new Vector2(x, y), new Vector2(x, y));

    public static Anchor Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var anchor) ? anchor : throw new FormatException($"'{s}' is no anchor.");

    /// <summary>A side pins one axis; an axis that no word pins is centred or, with "stretch", stretched.</summary>
    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Anchor result)
    {
        string[] words = s?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        result = words.Contains("stretch") ? Stretch : Center;
        foreach (string word in words)
        {
            switch (word)
            {
                case "left" or "right":
                    result = result.Pin(0, word == "left" ? 0 : 1);
                    break;
                case "bottom" or "top" or "middle":
                    result = result.Pin(1, word == "bottom" ? 0 : word == "top" ? 1 : 0.5f);
                    break;
                case not ("stretch" or "center"):
                    return false;
            }
        }

        return words.Length > 0;
    }

    /// <summary>In the words that it is parsed from.</summary>
    public override string ToString()
    {
        string[] words =
        [
            Name(Min.Y, Max.Y, "bottom", "middle", "top"),
            Name(Min.X, Max.X, "left", "", "right"),
            Span == Vector2.Zero ? "" : "stretch",
        ];
        return string.Join(' ', words.Where(word => word.Length > 0));

        static string Name(float min, float max, string low, string middle, string high) =>
            min != max ? "" : min == 0 ? low : min == 1 ? high : middle;
    }

    /// <summary>The same anchor, holding on to a single point along one axis (0 is x, 1 is y).</summary>
    public Anchor Pin(int axis, float share) => new(Min.WithElement(axis, share), Max.WithElement(axis, share));
}
