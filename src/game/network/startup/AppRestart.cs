using Com.Quillmoor.Core.AssetProviderService;

namespace ORV.Services;

/// <summary>Takes the whole game down behind the loading screen and loads its first scene again.</summary>
public sealed class AppRestart(
    UiService ui,
    AssetProviderService assets,
    IHttpTransport transport,
    UnsentActions unsent,
    ORVMessageBroker broker,
    ModelCache modelCache)
{
    private const string RestartScene = "AppRestartScene";

    private static SceneSet Scenes => World.Current.Scenes;

    public void Begin()
    {
        if (Scenes.Find(RestartScene) is not null)
            return;

        PersistenceService.SkipAuth = true;
        var scene = Scenes.Active = Scenes.Create(RestartScene);
        KeepLoadingScreen(scene);

        var host = new GameObject(nameof(AppRestart)).AddComponent<TempCoroutineProvider>();
        host.GameObject.MakePersistent();
        host.StartRoutine(Reload(scene, host.GameObject));
    }

    private void KeepLoadingScreen(Scene scene)
    {
        var layout = ui.IsLoaded(ScreenType.Loading) ? ui.GetLoadedUiLayout(ScreenType.Loading) : null;
        if (!layout.Exists())
            return;

        layout.Transform.SetParent(null);
        layout.GameObject.MoveToScene(scene);
        layout.GameObject.SetActive(true);
    }

    private IEnumerator<Wait> Reload(Scene restartScene, GameObject host)
    {
        // A scene that came when nobody is left who has asked for it would live on as it lies in its file.
        // And what the player has done last still has to reach the server.
        unsent.BeginFarewell();
        while (Scenes.IsBusy || unsent.IsWorthWaiting())
            yield return Wait.NextFrame;
        unsent.Save();

        // An answer that came now would find neither its listeners nor its models.
        transport.Dispose();
        broker.ClearAllSubscriptions();
        ui.UnloadAll();

        // Nor must a script take the end of its screens for the player's doing, and go on. The services go last, since others
        // call them as they go.
        var old = FindOldRoots();
        old.Reverse();
        old.ForEach(root => root.SetActive(false));
        yield return Wait.For(assets.UnloadAllScenesExcluding(RestartScene, Scenes.Persistent.Name));
        FindOldRoots().ForEach(root => root.DestroyNow());

        // Only now is nobody left who saves a model at the end, as the settings do: an empty one would replace the player's.
        modelCache.Clear();

        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        yield return Wait.For(assets.LoadSceneAsync(SystemService.SceneAppStart));
        yield return Wait.For(assets.UnloadAllScenesExcluding(SystemService.SceneAppStart));
        yield return Wait.EndOfFrame;
        yield return Wait.For(assets.UnloadUnusedAssetsAsync());
        host.Destroy();

        List<GameObject> FindOldRoots() => Scenes.Roots().FindAll(root =>
            root != host && root.Scene != restartScene && !root.GetComponent<SurvivesRestart>().Exists());
    }
}
