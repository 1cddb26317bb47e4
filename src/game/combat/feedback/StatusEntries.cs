namespace ORV.Views;

/// <summary>The running buffs, or stances, of one fighter: an icon in its widget and an effect on its body for each.</summary>
internal sealed class StatusEntries(InstantiationService instantiation)
{
    private readonly List<Entry> _entries = [];

    /// <returns>False if there is no such entry.</returns>
    public bool TryProlong(string key, float expiresAt) =>
        (_entries.Find(entry => entry.Key == key)?.ExpiresAt = expiresAt) is not null;

    /// <param name="isRunning">Whether the fighter still has what the entry stands for.</param>
    public void Add(string key, float expiresAt, Func<bool> isRunning, GameObject icon, GameObject? effect) =>
        _entries.Add(new Entry(key, isRunning, icon, effect) { ExpiresAt = expiresAt });

    public void RemoveExpired(float now)
    {
        for (int i = _entries.Count - 1; i >= 0; i--)
        {
            if (_entries[i].ExpiresAt < now)
                RemoveAt(i);
        }
    }

    /// <summary>Those that were ended before their time.</summary>
    public void RemoveEnded()
    {
        for (int i = _entries.Count - 1; i >= 0; i--)
        {
            if (!_entries[i].IsRunning())
                RemoveAt(i);
        }
    }

    public void Clear() => RemoveExpired(float.PositiveInfinity);

    private void RemoveAt(int index)
    {
        instantiation.DestroyInstance(_entries[index].Icon);
        instantiation.DestroyInstance(_entries[index].Effect);
        _entries.RemoveAt(index);
    }

    private sealed record Entry(string Key, Func<bool> IsRunning, GameObject Icon, GameObject? Effect)
    {
        public float ExpiresAt { get; set; }
    }
}
