namespace ORV.Tools;

/// <summary>Colours as rich text writes them.</summary>
public static class ColorUtils
{
    public static string Colorize(Color color, string text) => $"<color={ToRgbHex(color)}>{text}</color>";

    /// <summary>"#FF8000"; opacity is left out.</summary>
    public static string ToRgbHex(Color color) => $"#{ToByte(color.R):X2}{ToByte(color.G):X2}{ToByte(color.B):X2}";

    /// <summary>Cuts the fraction off: a half is 127.</summary>
    public static byte ToByte(float channel) => (byte)(Maths.Clamp01(channel) * byte.MaxValue);
}
