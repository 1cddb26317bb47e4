namespace ORV.Utils;

/// <summary>The values of enumerations, as lists and by name.</summary>
public static class EnumUtil
{
    /// <summary>All values in ascending order; the same list at every call.</summary>
    public static IReadOnlyList<T> GetValues<T>() where T : struct, Enum => Values<T>.All;

    /// <summary>The value of that name, in any letter case. Numbers and lists of names are no names.</summary>
    /// <exception cref="ArgumentException">No value has that name.</exception>
    public static T ParseEnum<T>(string text) where T : struct, Enum =>
        Enum.GetNames<T>().Contains(text, StringComparer.OrdinalIgnoreCase)
            ? Enum.Parse<T>(text, ignoreCase: true)
            : throw new ArgumentException($"{typeof(T).Name} has no value named \"{text}\".", nameof(text));

    /// <summary>Every value that is not among the given ones.</summary>
    public static T[] Invert<T>(params T[] values) where T : struct, Enum => [.. GetValues<T>().Except(values)];

    private static class Values<T> where T : struct, Enum
    {
        public static readonly T[] All = Enum.GetValues<T>();
    }
}
