/*
 * Splits text at any white space and reads each word as a float in the invariant culture; Parse
 * turns a failure of TryParse into a FormatException.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace SceneEngine;

/// <summary>Reads rows of numbers with blanks between them, as assets write vectors and keys.</summary>
internal static class Numbers
{
    public static float[] Parse(string text) =>
        TryParse(text, out float[]? numbers) ? numbers : throw new FormatException($"'{text}' is no row of numbers.");

    public static bool TryParse(string? text, [NotNullWhen(true)] out float[]? numbers)
    {
        string[] words = text?.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) ?? [];
        numbers = new float[words.Length];
        for (int i = 0; i < words.Length; i++)
        {
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                return false;
        }
        // Null or blank text has no words and so fails, yet numbers is then an empty array, not
        // null.
        return words.Length > 0;
    }
}
