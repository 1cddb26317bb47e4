/*
 * Turns a text into a flat list of styled letters in one pass, filling a list that the caller
 * owns. Parse carries one running style; TryApply changes it when it knows a tag, and each letter
 * takes a copy. Bold and italic are plain switches, while colors nest through a stack.
 */
namespace SceneEngine;

/// <summary>One visible character with the style that the tags around it give.</summary>
internal readonly record struct Letter(char Character, Color? Color = null, bool IsBold = false, bool IsItalic = false);

/// <summary>Reads the tags color, b, i and br out of a text; whatever else stands in angle brackets is text.</summary>
internal static class RichText
{
    public static void Parse(ReadOnlySpan<char> text, bool readTags, List<Letter> letters)
    {
        letters.Clear();
        Letter style = default;
        Stack<Color?>? outerColors = null;
        for (int i = 0; i < text.Length; i++)
        {
            // For a b tag the length is 2, the distance from '<' to '>'; adding it to i lands on
            // '>', and the loop steps past.
            int tagLength = readTags && text[i] == '<' ? text[i..].IndexOf('>') : -1;
            var tag = tagLength > 0 ? text[(i + 1)..(i + tagLength)] : [];
            if (tag is "br")
            {
                letters.Add(style with { Character = '\n' });
                i += tagLength;
            }
            else if (TryApply(tag, ref style, ref outerColors))
            {
                i += tagLength;
            }
            else if (text[i] != '\r' && !char.IsLowSurrogate(text[i]))
            {
                // Of a surrogate pair only the high half is kept, so the pair counts as one
                // letter.
                letters.Add(style with { Character = text[i] == '\t' ? ' ' : text[i] });
            }
        }
    }

    private static bool TryApply(ReadOnlySpan<char> tag, ref Letter style, ref Stack<Color?>? outerColors)
    {
        switch (tag)
        {
            case "b" or "/b":
                style = style with { IsBold = tag is "b" };
                return true;
            case "i" or "/i":
                style = style with { IsItalic = tag is "i" };
                return true;
            case "/color":
                // Without an open color it falls back to null, the default.
                style = style with { Color = outerColors?.Count > 0 ? outerColors.Pop() : null };
                return true;
        }

        if (!tag.StartsWith("color=") || !Color.TryParse(tag["color=".Length..].Trim("'\"").ToString(), null, out var color))
            return false;

        (outerColors ??= []).Push(style.Color);
        style = style with { Color = color };
        return true;
    }
}
