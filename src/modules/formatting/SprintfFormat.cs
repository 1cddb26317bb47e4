/*
 * Fills printf-style texts by the type of the parameters, not by their position. Sprintf sorts the
 * parameters into a queue of integers and one of strings, walks the placeholder runs of the input
 * and lets each take the next value of its kind.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace CoreModules;

/// <summary>Fills "%d" with the integers and "%s" with the strings among the parameters, each kind in its own order.</summary>
public static partial class SprintfFormat
{
    private const string IntPlaceholder = "%d";
    private const string StringPlaceholder = "%s";

    /// <summary>A placeholder for which no parameter is left stays as it is.</summary>
    public static string Sprintf(string input, params object?[]? inpVars)
    {
        if (string.IsNullOrEmpty(input) || inpVars is null)
            return input;

        // Only int and string values are kept; null, long or double is skipped. "%s has %d of %d"
        // with (3, "Oak", 5) becomes "Oak has 3 of 5".
        var integers = new Queue<int>(inpVars.OfType<int>());
        var strings = new Queue<string>(inpVars.OfType<string>());
        string text = input;
        foreach (Match run in PlaceholderRun().Matches(input))
        {
            if (CheckIntFormat(run.Value) && integers.TryDequeue(out int number))
                text = ReplaceFirst(text, IntPlaceholder, number.ToString(CultureInfo.InvariantCulture));
            else if (CheckStringFormat(run.Value) && strings.TryDequeue(out string? word))
                text = ReplaceFirst(text, StringPlaceholder, word);
        }
        return text;
    }

    public static string ReplaceFirst(string text, string search, string replace)
    {
        int at = text.IndexOf(search, StringComparison.Ordinal);
        return at < 0 ? text : string.Concat(text.AsSpan(0, at), replace, text.AsSpan(at + search.Length));
    }

    public static bool CheckIntFormat(string input) => input == IntPlaceholder;

    public static bool CheckStringFormat(string input) => input == StringPlaceholder;

    /// <summary>
    /// The plus sign takes in the s and d letters that follow, so "%ds" is one run that equals
    /// neither placeholder and takes no parameter.
    /// </summary>
    [GeneratedRegex("%[sd]+")]
    private static partial Regex PlaceholderRun();
}
