using ORV.Pooling;

namespace ORV.Extensions;

/// <summary>Merging into lists and copying them.</summary>
public static class ListExtension
{
    /// <summary>
    /// Calls <paramref name="update"/> with the first stored item that equals the element, or appends the element.
    /// </summary>
    public static void AddOrUpdate<T>(this List<T> list, T element, Action<T> update) where T : IEquatable<T>
    {
        foreach (var stored in list)
        {
            if (element.Equals(stored))
            {
                update(stored);
                return;
            }
        }
        list.Add(element);
    }

    /// <summary>A new list in which each entry is a deep copy of its own.</summary>
    public static List<T> Copy<T>(this List<T> list) => list.ConvertAll(ObjectExtensions.Copy);
}
