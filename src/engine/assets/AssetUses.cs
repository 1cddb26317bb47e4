namespace SceneEngine;

/// <summary>Remembers which files were read for others, and which were missed: a change concerns those others too.</summary>
internal sealed class AssetUses
{
    private readonly Stack<AssetFile> _readers = [];
    private readonly HashSet<(AssetFile Used, AssetFile User)> _uses = [];
    private readonly HashSet<(string Path, SourceLocation AskedAt)> _missed = [];

    /// <summary>From now to <see cref="EndReading"/>, other files are looked up for this one.</summary>
    public void BeginReading(AssetFile file) => _readers.Push(file);

    public void EndReading() => _readers.Pop();

    public void Note(AssetFile? used)
    {
        if (used is not null && _readers.TryPeek(out var user) && user != used)
            _uses.Add((used, user));
    }

    /// <returns>False if that place has missed it before.</returns>
    public bool NoteMissing(string path, SourceLocation askedAt) => _missed.Add((path, askedAt));

    public List<AssetFile> FindUsers(string fullPath) =>
        [.. _uses.Where(use => use.Used.FullPath == fullPath).Select(use => use.User)];

    /// <summary>Gives the files that must be read anew after a change to these paths, and forgets what it knew of them.</summary>
    public HashSet<AssetFile> TakeStale(IEnumerable<AssetFile> files, HashSet<string> changed)
    {
        // One that is new may take the place of one in another folder, or be what others have missed.
        var waiting = _missed.Where(miss => changed.Contains(miss.Path)).Select(miss => miss.AskedAt.File).ToHashSet();
        var stale = files.Where(file => changed.Contains(file.Path) || waiting.Contains(file.At().File)).ToHashSet();
        for (int found = 0; found < stale.Count;)
        {
            found = stale.Count;
            stale.UnionWith(_uses.Where(use => stale.Contains(use.Used)).Select(use => use.User).ToList());
        }

        _uses.RemoveWhere(use => stale.Contains(use.User));
        _missed.Clear();
        return stale;
    }
}
