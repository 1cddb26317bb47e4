namespace ORV.Extensions;

/// <summary>Writes to a dictionary that work whether the key is there or not.</summary>
public static class DictionaryExtension
{
    public static TValue GetOrAdd<TKey, TValue>(this IDictionary<TKey, TValue> map, TKey key, TValue defaultValue)
    {
        if (map.TryGetValue(key, out var stored))
            return stored;
        map.Add(key, defaultValue);
        return defaultValue;
    }

    public static void AddOrUpdate<TKey, TValue>(this IDictionary<TKey, TValue> map, TKey key, TValue value) =>
        map[key] = value;

    /// <summary>Stores the value; a present key gets what <paramref name="combine"/> makes of the old and the new one.</summary>
    public static void AddOrUpdate<TKey, TValue>(
        this IDictionary<TKey, TValue> map, TKey key, TValue value, Func<TValue, TValue, TValue> combine) =>
        map[key] = map.TryGetValue(key, out var stored) ? combine(stored, value) : value;

    /// <summary>Stores the value; a present key keeps its own, which is handed to <paramref name="update"/>.</summary>
    public static void AddOrUpdate<TKey, TValue>(
        this IDictionary<TKey, TValue> map, TKey key, TValue value, Action<TValue> update)
    {
        if (map.TryGetValue(key, out var stored))
            update(stored);
        else
            map.Add(key, value);
    }

    public static void AddOrUpdateListValue<TKey, TValue>(this IDictionary<TKey, List<TValue>> map, TKey key, TValue value)
    {
        if (!map.TryGetValue(key, out var list))
            map[key] = list = [];
        list.Add(value);
    }
}
