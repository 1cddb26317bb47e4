/*
 * Gives the game's states a common frame for loading and unloading. Load lets the base bring the
 * scene, resolves its dependencies, and then has the subclass open its screens through
 * LoadUiElements, waiting until none is still loading. Unload closes the screens first, then the
 * scene, and finally frees pools, links and unused assets. Subclasses override both and call the
 * base at the point where their own steps allow it.
 */
using ORV.StoryStage;

namespace ORV.SceneStates;

/// <summary>What the game's four states share: their screens, progress texts, and the clean-up after a visit.</summary>
public abstract class GameStateExtension(GameStateServices services, GameStateInformations infos)
    : GameState(services.Coroutines, services.Assets, infos)
{
    protected GameStateServices Services { get; } = services;

    /// <summary>The first root that is no canvas.</summary>
    public static GameObject? FindSceneRoot(Scene? scene) =>
        scene?.Roots.FirstOrDefault(root => !root.GetComponent<Canvas>().Exists());

    public override IEnumerator<Wait> Load(Action? containerSceneLoadedCallback = null)
    {
        // The injection runs as a callback of the scene load, so it comes before the screens are
        // asked for.
        yield return Wait.For(base.Load(() => LoggingService.LogFailureOf(RunInstantiationService)));
        Report("Begging your phone to spit out the UI resources", 0.05f);
        LoadUiElements();
        // Checked once per frame; subclasses can rely on their screens being there, or having
        // failed, once this Load returns.
        while (Services.Ui.HasLoadingElements())
            yield return Wait.NextFrame;
    }

    public override IEnumerator<Wait> Unload()
    {
        UnloadUiElements();
        yield return Wait.NextFrame;
        Report("Getting rid of stuff we no longer need");
        yield return Wait.For(base.Unload());
        Report("Cleaning the pool table");
        Services.LootFeedback.ReleasePool();
        yield return Wait.For(Services.Links.Clear());
        // Started without waiting for it, so the change to the next state is not held up by the
        // asset sweep.
        CoroutineProvider.StartCoroutine(UnloadAndGarbageCollect());
    }

    protected abstract void LoadUiElements();

    protected abstract void UnloadUiElements();

    /// <summary>Puts a line on the loading screen and moves its bar on.</summary>
    protected void Report(string message, float progress = 0.02f) =>
        Services.Broker.Pub(new SystemService.LoadingProgressMessage(message, progress));

    protected void ShowScreens(params ReadOnlySpan<ScreenType> screens)
    {
        foreach (var screen in screens)
            Services.Ui.Show(screen);
    }

    protected void UnloadScreens(params ReadOnlySpan<ScreenType> screens)
    {
        foreach (var screen in screens)
            Services.Ui.Unload(screen);
    }

    protected static IEnumerator<Wait> BuildMap(AbstractStageLoader loader)
    {
        yield return Wait.For(loader.LoadMap());
        // Batching needs the finished geometry, so it follows LoadMap; a loader without a batcher
        // is complete after that.
        if (loader.GetComponentInChildren<GeometryBatcher>() is { } batcher)
            yield return Wait.For(batcher.BatchGeometry());
    }

    private void RunInstantiationService()
    {
        Report($"Asking friends of {BasicInformations.Scene}to tell us what they need");
        Services.Instantiation.ResolveComponentDependencies(FindSceneRoot(World.Current.Scenes.Find(BasicInformations.Scene)));
    }

    private IEnumerator<Wait> UnloadAndGarbageCollect()
    {
        yield return Wait.For(AssetProviderService.UnloadUnusedAssetsAsync());
        // Follows the asset unload, so that memory released by it can be collected in the same
        // pass.
        Resources.CollectGarbage();
    }
}
