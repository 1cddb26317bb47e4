namespace ORV.Extensions;

/// <summary>Searches in plain arrays.</summary>
public static class ArrayExtension
{
    public static bool Contains<T>(this T[] array, T value) => Array.IndexOf(array, value) >= 0;

    /// <summary>The first match; the default when nothing matches or when there is no array or no predicate.</summary>
    public static T? Find<T>(this T[]? array, Predicate<T>? match) =>
        array is null || match is null ? default : Array.Find(array, match);
}
