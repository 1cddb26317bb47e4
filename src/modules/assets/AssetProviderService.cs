namespace Com.Quillmoor.Core.AssetProviderService;

/// <summary>
/// Loads scenes and shared resources; each user names itself, and a resource goes when the last one has let go of it.
/// </summary>
/// <remarks>What returns a routine does nothing until that routine is run.</remarks>
public class AssetProviderService
{
    private const string Aborting = "Aborting pending resource load";
    private const string Unknown = "Resource is unknown to assetprovider";
    private const string AlreadyUnloading = "Resource is already about to be unloaded";

    private readonly LocalAssetLoader _localAssetLoader = new();
    private readonly HashSet<string> _loadingAssets = [];
    private readonly HashSet<string> _unloadingAssets = [];
    private readonly OrderedDictionary<string, Holding> _byPath = [];
    private readonly Dictionary<object, Holding> _byResource = new(ReferenceEqualityComparer.Instance);

    public static bool ArrayContains<T>(T[] array, T value) => Array.IndexOf(array, value) >= 0;

    /// <summary>Adds a scene; the callback comes before the scene's components start. Fails if there is no such scene.</summary>
    public IEnumerator<Wait> LoadSceneAsync(string sceneName, Action<Scene>? callback = null)
    {
        Scene? loaded = null;
        yield return Wait.For(_localAssetLoader.LoadSceneAsync(sceneName, scene => loaded = scene));
        if (loaded is null)
            throw new InvalidOperationException($"Scene {sceneName} is invalid!");
        callback?.Invoke(loaded);
    }

    public IEnumerator<Wait> UnloadSceneAsync(string sceneName) => _localAssetLoader.UnloadSceneAsync(sceneName);

    /// <summary>One after another, the newest first.</summary>
    public IEnumerator<Wait> UnloadAllScenesExcluding(params string[] excludedScenes)
    {
        foreach (var scene in World.Current.Scenes.Loaded.Reverse())
        {
            if (!ArrayContains(excludedScenes, scene.Name))
                yield return Wait.For(UnloadSceneAsync(scene.Name));
        }
    }

    /// <summary>There is no callback if the path holds no such resource or is being unloaded.</summary>
    public IEnumerator<Wait> LoadResourceAsync<T>(string loaderId, string resourcePath, Action<T?>? callback)
        where T : EngineObject =>
        Load(loaderId, resourcePath, Aborting, arrive => _localAssetLoader.LoadResourceAsync(resourcePath, arrive), callback);

    /// <summary>Everything below a path. Only the array as a whole is tracked and can be released.</summary>
    public IEnumerator<Wait> LoadAllResourcesAsync(string loaderId, string resourcePath, Action<EngineObject[]?>? callback) =>
        Load(loaderId, resourcePath, $"{Aborting}: {resourcePath}",
            arrive => _localAssetLoader.LoadAllResourcesAsync(resourcePath, arrive), callback);

    /// <summary>At once; none if the path holds no such resource or is being unloaded.</summary>
    public virtual T? GetResource<T>(string loaderId, string resourcePath, Type? type = null) where T : EngineObject
    {
        if (IsUnloading(resourcePath, Aborting))
            return null;
        if (!_byPath.TryGetValue(resourcePath, out var holding))
        {
            if (_localAssetLoader.LoadResourceNow<T>(resourcePath, type) is not { } resource)
                return null;
            holding = Record(resourcePath, resource);
        }
        holding.Add(loaderId);
        _loadingAssets.Remove(resourcePath);
        return holding.Resource as T;
    }

    public void UnloadResourceNow(string loaderId, EngineObject? asset)
    {
        if (FindReleasable(asset, Unknown) is { } holding && !IsUnloading(holding.Path, AlreadyUnloading))
            Release(loaderId, holding);
    }

    public IEnumerator<Wait> UnloadResourceAsync(string loaderId, EngineObject? asset) => Unload(loaderId, asset, Unknown);

    /// <summary>Takes the very array that <see cref="LoadAllResourcesAsync"/> gave.</summary>
    public IEnumerator<Wait> UnloadAllResourcesAsync(string loaderId, EngineObject[]? assets) =>
        Unload(loaderId, assets, $"{Unknown}, use this only in combination with LoadAllResourcesAsync");

    /// <summary>Releases them one by one, all within a frame.</summary>
    public IEnumerator<Wait> UnloadResourcesAsync<T>(string loaderId, IEnumerable<T?> assets) where T : EngineObject
    {
        foreach (var asset in assets.ToArray())
        {
            if (FindReleasable(asset, $"{Unknown}: {asset}") is { } holding
                && !IsUnloading(holding.Path, $"{AlreadyUnloading}: {holding.Path}"))
            {
                Release(loaderId, holding);
            }
        }
        yield break;
    }

    /// <summary>Frees what nothing refers to; what a loader holds stays.</summary>
    public IEnumerator<Wait> UnloadUnusedAssetsAsync() => _localAssetLoader.UnloadUnusedAssetsAsync();

    public void PrintAllLoadedAssetsToConsole()
    {
        Log.Info("AssetProviderService Status Report:");
        Print("Loading Assets:", [.. _loadingAssets.Select(path => $"- {path}")]);
        Print("Unloading Assets:", [.. _unloadingAssets.Select(path => $"- {path}")]);
        Print("Loaded Resources:", [.. _byPath.Values.Select(held => $"   {held.Path} ({string.Join(", ", held.Loaders)})")]);
    }

    private IEnumerator<Wait> Load<T>(
        string loaderId, string path, string abortWarning, Func<Action<T?>, IEnumerator<Wait>> fetch, Action<T?>? callback)
        where T : class
    {
        while (_loadingAssets.Contains(path))
            yield return Wait.NextFrame;
        if (IsUnloading(path, abortWarning))
            yield break;

        if (!_byPath.TryGetValue(path, out var holding))
        {
            T? resource = null;
            _loadingAssets.Add(path);
            try
            {
                yield return Wait.For(fetch(result => resource = result));
            }
            finally
            {
                // Also when this routine fails or is stopped, or every later load of the path would wait for ever.
                _loadingAssets.Remove(path);
            }
            if (resource is null || IsUnloading(path, abortWarning))
                yield break;
            holding = _byPath.GetValueOrDefault(path) ?? Record(path, resource);
        }
        holding.Add(loaderId);
        callback?.Invoke(holding.Resource as T);
    }

    /// <summary>The last holder's release takes a frame, in which the path can be neither loaded nor released.</summary>
    private IEnumerator<Wait> Unload(string loaderId, object? resource, string unknownWarning)
    {
        if (FindReleasable(resource, unknownWarning) is not { } holding || IsUnloading(holding.Path, AlreadyUnloading))
            yield break;
        holding.Loaders.Remove(loaderId);
        if (holding.Loaders.Count > 0)
            yield break;

        _unloadingAssets.Add(holding.Path);
        try
        {
            yield return Wait.NextFrame;
        }
        finally
        {
            Free(holding);
            _unloadingAssets.Remove(holding.Path);
        }
    }

    private Holding Record(string path, object resource) => _byResource[resource] = _byPath[path] = new Holding(path, resource);

    private Holding? FindReleasable(object? resource, string unknownWarning)
    {
        if (resource is not null && _byResource.TryGetValue(resource, out var holding))
            return holding;
        Log.Warning(unknownWarning);
        return null;
    }

    private bool IsUnloading(string path, string warning)
    {
        if (!_unloadingAssets.Contains(path))
            return false;
        Log.Warning(warning);
        return true;
    }

    private void Release(string loaderId, Holding holding)
    {
        holding.Loaders.Remove(loaderId);
        if (holding.Loaders.Count == 0)
            Free(holding);
    }

    private void Free(Holding holding)
    {
        _byPath.Remove(holding.Path);
        _byResource.Remove(holding.Resource);
        foreach (var asset in holding.Resource as EngineObject[] ?? [(EngineObject)holding.Resource])
            _localAssetLoader.UnloadResourceNow(asset);
    }

    private static void Print(string heading, List<string> lines)
    {
        if (lines.Count > 0)
            Log.Info(heading);
        lines.ForEach(Log.Info);
    }

    /// <summary>One resource, or the array of all below a path, and who holds it.</summary>
    private sealed record Holding(string Path, object Resource)
    {
        public List<string> Loaders { get; } = [];

        public void Add(string loaderId)
        {
            if (!Loaders.Contains(loaderId))
                Loaders.Add(loaderId);
        }
    }
}
