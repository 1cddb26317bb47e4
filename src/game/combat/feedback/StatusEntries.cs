namespace ORV.Views;

/// <summary>The running buffs, or stances, of one fighter: an icon in its widget and an effect on its body for each.</summary>
internal sealed class StatusEntries(InstantiationService instantiation)
{
    private readonly List<Entry> _entries = [];

    /// <returns>False if there is no such entry.</returns>
    public bool TryProlong(string key, float expiresAt) =>
        (_entries.Find(entry => entry.Key == key)?.ExpiresAt = expiresAt) is not null;

    public void Add(string key, float expiresAt, GameObject icon, GameObject? effect) =>
        _entries.Add(new Entry(key, icon, effect) { ExpiresAt = expiresAt });

    public void RemoveExpired(float now)
    {
        for (int i = _entries.Count - 1; i >= 0; i--)
        {
            if (_entries[i].ExpiresAt >= now)
                continue;

            instantiation.DestroyInstance(_entries[i].Icon);
            instantiation.DestroyInstance(_entries[i].Effect);
            _entries.RemoveAt(i);
        }
    }

    public void Clear() => RemoveExpired(float.PositiveInfinity);

    private sealed record Entry(string Key, GameObject Icon, GameObject? Effect)
    {
        public float ExpiresAt { get; set; }
    }
}
