using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace SceneEngine;

/// <summary>
/// A point of a state: from 0, its start, to 1, its end; or "hit", where the blow of the clip being played lands.
/// </summary>
public readonly record struct ClipMoment(float Share, bool IsHit = false) : IParsable<ClipMoment>
{
    public static implicit operator ClipMoment(float share) => new(share);

    public static ClipMoment Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var moment) ? moment : throw new FormatException($"'{s}' is neither a number nor \"hit\".");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out ClipMoment result)
    {
        bool isNumber = float.TryParse(s, CultureInfo.InvariantCulture, out float share);
        result = new ClipMoment(share, IsHit: s == "hit");
        return isNumber || result.IsHit;
    }
}
