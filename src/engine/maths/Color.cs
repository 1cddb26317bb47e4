/*
 * Keeps a colour in two forms: Color with float channels for arithmetic, and Color32 with bytes
 * for storage, joined by implicit conversions both ways. The operators work channel by channel,
 * alpha included, and don't clamp, so sums and differences may leave 0 to 1. The range is enforced
 * on the way to Color32, which ToHex also goes through. Parse rests on TryParse, which reads hex
 * digits by way of Color32 and hands other text to Numbers.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace SceneEngine;

/// <summary>A colour with channels from 0 to 1. As text: "#RRGGBB", "#RRGGBBAA", or three or four numbers.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1) : IParsable<Color>
{
    public static Color White => new(1, 1, 1);

    public static Color Black => new(0, 0, 0);

    public static Color Gray => new(0.5f, 0.5f, 0.5f);

    public static Color Red => new(1, 0, 0);

    public static Color Green => new(0, 1, 0);

    public static Color Blue => new(0, 0, 1);

    public static Color Yellow => new(1, 1, 0);

    public static Color Cyan => new(0, 1, 1);

    public static Color Magenta => new(1, 0, 1);

    /// <summary>
    /// Default skips the constructor's alpha of 1, so this is black with alpha 0.
    /// </summary>
    public static Color Clear => default;

    /// <summary>How bright the eye finds it.</summary>
    public float Grayscale => 0.299f * R + 0.587f * G + 0.114f * B;

    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);

    public static Color operator -(Color a, Color b) => new(a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color operator *(Color a, float factor) => new(a.R * factor, a.G * factor, a.B * factor, a.A * factor);

    /// <summary>Blends with the factor held within 0 and 1.</summary>
    public static Color Lerp(Color from, Color to, float factor) => from + (to - from) * Maths.Clamp01(factor);

    public static Color Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var color) ? color : throw new FormatException($"'{s}' is no colour.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Color result)
    {
        result = default;
        // The slice drops the "#". Null or another digit count doesn't match and falls through to
        // the number list.
        if (s is ['#', .. { Length: 6 or 8 } digits])
        {
            if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint packed))
                return false;
            // Six digits get an opaque alpha byte at the low end: FF8000 becomes FF8000FF, so both
            // lengths unpack with the same shifts.
            uint rgba = digits.Length == 6 ? packed << 8 | 0xFF : packed;
            result = new Color32((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);
            return true;
        }

        if (!Numbers.TryParse(s, out float[]? channels) || channels.Length is not (3 or 4))
            return false;
        result = new Color(channels[0], channels[1], channels[2], channels.Length == 4 ? channels[3] : 1);
        return true;
    }

    /// <summary>Equal but for rounding noise.</summary>
    public bool IsNear(Color other) => (ToVector4() - other.ToVector4()).LengthSquared() < 1e-10f;

    public Vector4 ToVector4() => new(R, G, B, A);

    /// <summary>"RRGGBB", as rich text wants it behind a "#".</summary>
    public string ToHex()
    {
        // The conversion clamps and rounds each channel; alpha is then left out.
        Color32 bytes = this;
        return $"{bytes.R:X2}{bytes.G:X2}{bytes.B:X2}";
    }
}

/// <summary>A colour as a picture stores it: one byte a channel.</summary>
public readonly record struct Color32(byte R, byte G, byte B, byte A = 255)
{
    public static implicit operator Color(Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);

    public static implicit operator Color32(Color c) => new(ToByte(c.R), ToByte(c.G), ToByte(c.B), ToByte(c.A));

    /// <summary>
    /// The cast truncates, so adding a half rounds to the nearest byte: 0.5 gives 128, and 1 gives
    /// 255.5, which still ends as 255.
    /// </summary>
    private static byte ToByte(float channel) => (byte)(Maths.Clamp01(channel) * 255 + 0.5f);
}
