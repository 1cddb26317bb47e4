using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;

namespace UIAutomation.Engine3d;

/// <summary>Makes names fit for locators, and texts fit for XML and for logs.</summary>
public static partial class StringUtils
{
    /// <summary>Numbers are written alike in every culture.</summary>
    public static string Format(string inputString, params ReadOnlySpan<object?> parameters) =>
        string.Format(CultureInfo.InvariantCulture, inputString, parameters);

    public static int TryParseStringToInt(int defaultValue, string? stringToParse) =>
        int.TryParse(stringToParse, CultureInfo.InvariantCulture, out int value) ? value : defaultValue;

    public static float TryParseStringToFloat(float defaultValue, string? stringToParse) =>
        float.TryParse(stringToParse, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value)
            ? value
            : defaultValue;

    public static string[] ConvertStringToStringArray(string str, char separator) => str.Split(separator);

    public static string ConvertStringArrayToString(string[]? arr, char separator) => string.Join(separator, arr ?? []);

    public static string ClearSpecialCharacters(string input) => SpecialCharacters.Replace(input, "_");

    public static string ClearPrecidingNumbers(string input) => LeadingDigits.Replace(input, "");

    /// <summary>"Slot (1)" becomes "Slot_1_", and "2Slot" becomes "Slot".</summary>
    public static string CleanName(string name) => ClearPrecidingNumbers(ClearSpecialCharacters(name));

    /// <summary>The digits that follow the first "_index"; empty if there are none.</summary>
    public static string GetNumbersAfterString(string id) => IndexDigits.Match(id).Value;

    public static string HexString(Color32 color, bool includeAlpha) =>
        $"#{color.R:X2}{color.G:X2}{color.B:X2}{(includeAlpha ? color.A : null):X2}";

    /// <summary>Puts the time of day in front.</summary>
    public static string Stamp(string message) => FormattableString.Invariant($"[{DateTime.Now:HH:mm:ss.FFF}] {message}");

    internal static string XmlName(string name) =>
        XmlConvert.EncodeLocalName(name is "" or ['.', ..] ? $"_{name}" : name);

    /// <summary>Leaves out the characters that XML has no way to write.</summary>
    public static string XmlText(string? text) =>
        string.Concat((text ?? "").EnumerateRunes().Where(rune => !rune.IsBmp || XmlConvert.IsXmlChar((char)rune.Value)));

    [GeneratedRegex("[^a-zA-Z0-9_.]+")]
    private static partial Regex SpecialCharacters { get; }

    [GeneratedRegex(@"^\d+")]
    private static partial Regex LeadingDigits { get; }

    [GeneratedRegex("(?<=_index)[0-9]*")]
    private static partial Regex IndexDigits { get; }
}
