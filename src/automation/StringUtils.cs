using System.Text.RegularExpressions;
using System.Xml;

namespace UIAutomation.Engine3d;

/// <summary>Makes names fit for locators, and texts fit for XML and for logs.</summary>
public static partial class StringUtils
{
    /// <summary>"Slot (1)" becomes "Slot_1_", and "2Slot" becomes "Slot".</summary>
    public static string CleanName(string name) => LeadingDigits.Replace(SpecialCharacters.Replace(name, "_"), "");

    /// <summary>The digits that follow the first "_index"; empty if there are none.</summary>
    public static string GetNumbersAfterString(string id) => IndexDigits.Match(id).Value;

    public static string HexString(Color32 color) => $"#{color.R:X2}{color.G:X2}{color.B:X2}{color.A:X2}";

    /// <summary>Puts the time of day in front.</summary>
    public static string Stamp(string message) => FormattableString.Invariant($"[{DateTime.Now:HH:mm:ss.FFF}] {message}");

    internal static string XmlName(string name) =>
        XmlConvert.EncodeLocalName(name is "" or ['.', ..] ? $"_{name}" : name);

    /// <summary>Leaves out the characters that XML has no way to write.</summary>
    internal static string XmlText(string? text) =>
        string.Concat((text ?? "").EnumerateRunes().Where(rune => !rune.IsBmp || XmlConvert.IsXmlChar((char)rune.Value)));

    [GeneratedRegex("[^a-zA-Z0-9_.]+")]
    private static partial Regex SpecialCharacters { get; }

    [GeneratedRegex(@"^\d+")]
    private static partial Regex LeadingDigits { get; }

    [GeneratedRegex("(?<=_index)[0-9]*")]
    private static partial Regex IndexDigits { get; }
}
