/*
 * Maps a number to a colour by blending linearly between neighbouring keys. The constructor sorts
 * the keys by time, and Evaluate relies on that order for its forward search. TryParse splits text
 * into keys, leaves each colour to Color.TryParse and fails as a whole if one key is bad.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace SceneEngine;

/// <summary>A colour at a place of a gradient.</summary>
public readonly record struct GradientKey(float Time, Color Color);

/// <summary>Colours that blend into each other. As text: "0 #FF0000, 0.5 #FFFF00, 1 #FFFF0000".</summary>
public sealed class Gradient(params IEnumerable<GradientKey> keys) : IParsable<Gradient>
{
    /// <summary>
    /// The sort is stable, so keys with equal times keep their given order and form a hard step.
    /// </summary>
    private readonly GradientKey[] _keys = [.. keys.OrderBy(key => key.Time)];

    /// <summary>White all over.</summary>
    public static Gradient White { get; } = new();

    public IReadOnlyList<GradientKey> Keys => _keys;

    public static Gradient Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var gradient) ? gradient : throw new FormatException($"'{s}' is no gradient.");

    public static bool TryParse(
        [NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Gradient result)
    {
        result = null;
        var keys = new List<GradientKey>();
        foreach (string key in (s ?? "").Split(',', StringSplitOptions.TrimEntries))
        {
            // Splits at the first space only, so a colour with spaces reaches Color.TryParse
            // whole. An empty piece, as after a trailing comma, fails here.
            if (key.Split(' ', 2, StringSplitOptions.TrimEntries) is not [var timeText, var colorText]
                || !float.TryParse(timeText, CultureInfo.InvariantCulture, out float time)
                || !Color.TryParse(colorText, provider, out var color))
            {
                return false;
            }

            keys.Add(new GradientKey(time, color));
        }
        result = new Gradient(keys);
        return true;
    }

    public Color Evaluate(float time)
    {
        for (int i = 1; i < _keys.Length; i++)
        {
            ref readonly GradientKey from = ref _keys[i - 1], to = ref _keys[i];
            // Before the first key the clamped factor is 0, giving that key's colour.
            if (time < to.Time)
                return Color.Lerp(from.Color, to.Color, Maths.InverseLerp(from.Time, to.Time, time));
        }
        return _keys.Length == 0 ? Color.White : _keys[^1].Color;
    }
}
