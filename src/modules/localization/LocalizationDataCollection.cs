using System.Diagnostics.CodeAnalysis;

namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>
/// One text in one language, with a value for each plural form; a developer's text has just singular and plural.
/// </summary>
public sealed record LocalizationDataItem(string Key, string[] Values, bool IsDevText = false)
{
    public SourceLocation Source { get; init; }
}

/// <summary>All texts of one language.</summary>
public sealed class LocalizationDataCollection : Asset
{
    private readonly OrderedDictionary<string, LocalizationDataItem> _items = [];

    /// <summary>In the order of the file.</summary>
    public IReadOnlyList<LocalizationDataItem> DataItems => _items.Values;

    /// <summary>
    /// Entries of the file that lost to an earlier one of the same key: a fault for the asset check, not for players.
    /// </summary>
    internal List<LocalizationDataItem> Doubles { get; } = [];

    public bool ContainsKey(string key) => _items.ContainsKey(key);

    public LocalizationDataItem? GetItem(string key) => _items.GetValueOrDefault(key);

    public bool TryGetValue(string key, [NotNullWhen(true)] out LocalizationDataItem? item) => _items.TryGetValue(key, out item);

    /// <summary>False, and nothing changes, when the key is there already.</summary>
    public bool AddKey(LocalizationDataItem item) => _items.TryAdd(item.Key, item);

    /// <summary>A key that is there already keeps its texts.</summary>
    public void SetValue(string key, params string[] values) => AddKey(new LocalizationDataItem(key, values));

    /// <summary>Replaces the item by the stored one of the same key, if there is one.</summary>
    public void GetKey(ref LocalizationDataItem item) => item = GetItem(item.Key) ?? item;
}
