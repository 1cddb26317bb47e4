using ORV.Helper;

namespace ORV.Builder;

/// <summary>Makes the tables of models from the lists of the wire.</summary>
public static class TableExtensions
{
    /// <summary>A key that comes twice is an error.</summary>
    public static SerializableDictionary<TKey, TValue> ToTable<TSource, TKey, TValue>(
        this IEnumerable<TSource> source, Func<TSource, TKey?> getKey, Func<TSource, TValue> getValue)
        where TKey : notnull
    {
        SerializableDictionary<TKey, TValue> table = [];
        foreach (var element in source)
        {
            var key = getKey(element) ?? throw new InvalidDataException($"A {typeof(TSource).Name} has no key.");
            table.Add(key, getValue(element));
        }

        return table;
    }

    /// <summary>Gives a list new content and keeps the list, which views may hold.</summary>
    public static void ReplaceWith<T>(this List<T> list, List<T> content)
    {
        list.Clear();
        list.AddRange(content);
    }
}
