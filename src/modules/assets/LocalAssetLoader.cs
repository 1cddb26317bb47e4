namespace Com.Quillmoor.Core.AssetProviderService;

/// <summary>Turns the asset provider's requests into the engine's operations on what is shipped with the game.</summary>
public sealed class LocalAssetLoader
{
    private static SceneSet Scenes => World.Current.Scenes;

    private static Resources Resources => World.Current.Resources;

    /// <summary>Calls back with none when the scene could not be loaded.</summary>
    public IEnumerator<Wait> LoadSceneAsync(string sceneName, Action<Scene?>? callback = null) =>
        Await(() => Scenes.Load(sceneName), callback);

    /// <summary>A scene that is not loaded is no error.</summary>
    public IEnumerator<Wait> UnloadSceneAsync(string sceneName)
    {
        yield return Wait.For(Scenes.Unload(sceneName));
    }

    public IEnumerator<Wait> LoadResourceAsync<T>(string path, Action<T?> callback) where T : EngineObject =>
        Await(() => Resources.LoadAsync<T>(path), callback);

    public IEnumerator<Wait> LoadAllResourcesAsync(string path, Action<EngineObject[]> callback)
    {
        var assets = LoadAllResourcesNow(path);
        yield return Wait.NextFrame;
        callback(assets);
    }

    public IEnumerator<Wait> UnloadResourceAsync(EngineObject asset) => UnloadAllResourcesAsync([asset]);

    /// <summary>They go at once; the routine then takes a frame.</summary>
    public IEnumerator<Wait> UnloadAllResourcesAsync(EngineObject[] assets)
    {
        Array.ForEach(assets, UnloadResourceNow);
        yield return Wait.NextFrame;
    }

    public IEnumerator<Wait> UnloadUnusedAssetsAsync()
    {
        yield return Wait.For(Resources.UnloadUnused());
    }

    public T? LoadResourceNow<T>(string path, Type? type = null) where T : EngineObject =>
        Resources.Load(path, type ?? typeof(T)) as T;

    public EngineObject[] LoadAllResourcesNow(string path) => [.. Resources.LoadAll<EngineObject>(path)];

    public void UnloadResourceNow(EngineObject asset) => Resources.Unload(asset);

    private static IEnumerator<Wait> Await<T>(Func<Operation<T>> start, Action<T?>? callback) where T : class
    {
        var operation = start();
        yield return Wait.For(operation);
        callback?.Invoke(operation.Result);
    }
}
