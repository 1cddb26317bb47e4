namespace SceneEngine.Window;

/// <summary>
/// Holds the native twin of each asset, and frees it once the asset is destroyed or nobody refers to it any more.
/// </summary>
internal sealed class NativeCache<TAsset, TNative>(Func<TAsset, TNative> create) : IDisposable
    where TAsset : EngineObject
    where TNative : IDisposable
{
    private readonly Dictionary<int, (WeakReference<TAsset> Asset, TNative Native)> _entries = [];

    public int Count => _entries.Count;

    public TNative this[TAsset asset]
    {
        get
        {
            if (!_entries.TryGetValue(asset.InstanceId, out var entry))
                _entries[asset.InstanceId] = entry = (new WeakReference<TAsset>(asset), create(asset));
            return entry.Native;
        }
    }

    public void ReleaseUnused()
    {
        foreach (var (id, entry) in _entries)
        {
            if (entry.Asset.TryGetTarget(out var asset) && asset.Exists())
                continue;
            entry.Native.Dispose();
            _entries.Remove(id);
        }
    }

    public void Dispose()
    {
        foreach (var entry in _entries.Values)
            entry.Native.Dispose();
        _entries.Clear();
    }
}
