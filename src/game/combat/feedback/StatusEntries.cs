namespace ORV.Views;

/// <summary>The running buffs, or stances, of one fighter: an icon in its widget and an effect on its body for each.</summary>
internal sealed class StatusEntries(InstantiationService instantiation)
{
    private readonly List<Entry> _entries = [];

    public bool Has(string key) => _entries.Exists(entry => entry.Key == key);

    /// <param name="isRunning">Whether the fighter still has what the entry stands for.</param>
    public void Add(string key, Func<bool> isRunning, GameObject icon, GameObject? effect) =>
        _entries.Add(new Entry(key, isRunning, icon, effect));

    /// <summary>Whatever has ended them: their time, or a cure.</summary>
    public void RemoveEnded()
    {
        for (int i = _entries.Count - 1; i >= 0; i--)
        {
            if (!_entries[i].IsRunning())
                RemoveAt(i);
        }
    }

    public void Clear()
    {
        while (_entries.Count > 0)
            RemoveAt(_entries.Count - 1);
    }

    private void RemoveAt(int index)
    {
        instantiation.DestroyInstance(_entries[index].Icon);
        instantiation.DestroyInstance(_entries[index].Effect);
        _entries.RemoveAt(index);
    }

    private sealed record Entry(string Key, Func<bool> IsRunning, GameObject Icon, GameObject? Effect);
}
