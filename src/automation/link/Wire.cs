using System.Globalization;
using System.Text;

namespace UIAutomation.Engine3d;

/// <summary>How values and replies are written between the agent and whoever drives it.</summary>
public static class Wire
{
    public const string EndOfText = "++++++++\n";
    public const string EndOfPicture = "FEND_FEND";
    public const string Separator = "-----";

    public const string Ok = "ok";
    public const string Touched = "Touched";
    public const string Error = "Error";
    public const string CommandNotFound = "Command Not Found";

    public static byte[] Frame(string text) => Encoding.UTF8.GetBytes(text + EndOfText);

    public static string Unframe(byte[] reply) => Encoding.UTF8.GetString(reply).Replace(EndOfText, "");

    public static string Pair(float first, float second) => Number(first) + Separator + Number(second);

    public static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>Cut toward zero.</summary>
    public static string Whole(float value) => ((int)value).ToString(CultureInfo.InvariantCulture);

    /// <exception cref="FormatException">The separator is missing.</exception>
    public static (string First, string Second) ReadPair(string? text) => text?.Split(Separator) is [var first, var second, ..]
        ? (first, second)
        : throw new FormatException($"'{text}' is no pair like 1{Separator}2.");

    /// <summary>Items are not trimmed, and cannot hold commas, quotes or square brackets.</summary>
    /// <exception cref="FormatException">There is no text.</exception>
    public static string[] ReadList(string? text) => text switch
    {
        null => throw new FormatException("The command needs a list as its payload."),
        "[]" => [],
        _ => StringUtils.ConvertStringToStringArray(string.Concat(text.Split('"', '[', ']')), ','),
    };

    public static int ReadInt(string? text, int otherwise = 0) => StringUtils.TryParseStringToInt(otherwise, text);

    public static float ReadFloat(string? text) => StringUtils.TryParseStringToFloat(0, text);
}
