/*
 * Turns a text into a boxed value of a type that is known only at run time. CanParse and Parse
 * share one table, which starts with hand-written parsers and gains an entry for each further type
 * when it is first asked for. A stored null records that a type has no parser, so the search by
 * reflection is not repeated.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace SceneEngine;

/// <summary>Reads the values that fit into one attribute. A type joins in by implementing <see cref="IParsable{T}"/>.</summary>
internal static class TextValues
{
    private static readonly ConcurrentDictionary<Type, Func<string, object>?> Parsers = new()
    {
        [typeof(string)] = text => text,
        [typeof(Vector2)] = text => new Vector2(Row(text, 2)),
        [typeof(Vector3)] = text => new Vector3(Row(text, 3)),
        [typeof(Vector4)] = text => new Vector4(Row(text, 4)),
        [typeof(Quaternion)] = text => Quaternion.Euler(new Vector3(Row(text, 3))),
        [typeof(Color32)] = text => (Color32)Color.Parse(text),
        [typeof(Rect)] = text => Row(text, 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default,
        [typeof(Bounds)] = text => Row(text, 6) is var n ? new Bounds(new(n.AsSpan(..3)), new(n.AsSpan(3..))) : default,
        [typeof(Edges)] = text => ParseEdges(text),
        [typeof(Type)] = text => TypeCatalogue.Find(text, typeof(object)),
    };

    /// <summary>
    /// DesignerField.IsRecord asks this as well: a struct without InlineAttribute counts as a
    /// record only if it has no parser here. Adding a parser therefore changes how that struct is
    /// written in files.
    /// </summary>
    public static bool CanParse(Type type) => Parsers.GetOrAdd(type, FindParser) is not null;

    /// <exception cref="FormatException">The text is no such value.</exception>
    public static object Parse(string text, Type type) => Parsers.GetOrAdd(type, FindParser) is { } parse
        ? parse(text)
        : throw new FormatException($"A {type.Name} cannot be written as a text.");

    private static Func<string, object>? FindParser(Type type)
    {
        // A boxed int? is a plain boxed int, so the parser of the inner type serves both.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return Parsers.GetOrAdd(inner, FindParser);
        if (type.IsEnum)
            return text => ParseEnum(text, type);

        // The interface must be closed over the type itself, as the constraint of ParseParsable
        // demands; MakeGenericMethod throws for a type that breaks it.
        bool isParsable = type.GetInterfaces().Any(contract =>
            contract.IsGenericType
                && contract.GetGenericTypeDefinition() == typeof(IParsable<>) && contract.GenericTypeArguments[0] == type);
        return isParsable
            ? typeof(TextValues).GetMethod(nameof(ParseParsable), BindingFlags.NonPublic | BindingFlags.Static)!
                .MakeGenericMethod(type).CreateDelegate<Func<string, object>>()
            : null;
    }

    /// <summary>
    /// The invariant culture makes "1.5" read the same on a machine whose decimal sign is a comma.
    /// </summary>
    private static object ParseParsable<T>(string text) where T : IParsable<T> =>
        T.TryParse(text, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new FormatException($"'{text}' is no {typeof(T).Name}.");

    /// <summary>By name only; flags with blanks between them.</summary>
    private static object ParseEnum(string text, Type type)
    {
        // "Left Right" and "Left|Right" both become "Left,Right", the form that Enum.Parse takes.
        // An empty text yields no names and is refused.
        string[] names = text.Split([' ', ',', '|'], StringSplitOptions.RemoveEmptyEntries);
        bool countFits = names.Length == 1 || names.Length > 1 && type.IsDefined(typeof(FlagsAttribute));
        // IsDefined compares a string with the names, case included. It turns away "1", which
        // Enum.Parse alone would accept as a number.
        return countFits && names.All(name => Enum.IsDefined(type, name))
            ? Enum.Parse(type, string.Join(',', names))
            : throw new FormatException($"'{text}' is no {type.Name}.");
    }

    /// <summary>
    /// One number for all sides, two for top and bottom and for right and left, or four clockwise from the top.
    /// </summary>
    private static Edges ParseEdges(string text) => Numbers.Parse(text) switch
    {
        [var all] => new Edges(all, all, all, all),
        [var vertical, var horizontal] => new Edges(vertical, horizontal, vertical, horizontal),
        [var top, var right, var bottom, var left] => new Edges(top, right, bottom, left),
        _ => throw new FormatException($"'{text}' must be one, two or four numbers."),
    };

    /// <summary>A single number stands for all of them.</summary>
    private static float[] Row(string text, int count) => Numbers.Parse(text) switch
    {
        [var single] => [.. Enumerable.Repeat(single, count)],
        var numbers when numbers.Length == count => numbers,
        _ => throw new FormatException($"'{text}' must be {count} numbers."),
    };
}
