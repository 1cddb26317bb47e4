namespace ORV.Helpers;

/// <summary>Sorts by several comparisons: the first one that tells two elements apart decides.</summary>
public static class SortingHelper
{
    public static void Sort<T>(List<T> list, IReadOnlyList<Comparison<T>> comparisons) =>
        list.Sort((left, right) => Compare(left, right, comparisons));

    /// <summary>Sorts the list under <paramref name="key"/>, if there is one.</summary>
    public static void Sort<TKey, TValue>(
        IDictionary<TKey, List<TValue>> lists, TKey key, IReadOnlyList<Comparison<TValue>> comparisons)
    {
        if (lists.TryGetValue(key, out var list))
            Sort(list, comparisons);
    }

    private static int Compare<T>(T left, T right, IReadOnlyList<Comparison<T>> comparisons)
    {
        for (int i = 0; i < comparisons.Count; i++)
        {
            int order = comparisons[i](left, right);
            if (order != 0)
                return order;
        }
        return 0;
    }
}
