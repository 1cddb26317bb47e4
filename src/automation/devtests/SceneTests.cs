/*
 * Checks loading, finding and unloading a scene through an asset provider, with the engine's own
 * scene list as the witness in two of the tests. Each Run starts a routine and judges in its
 * completion. The two loading tests ask for the scene to be unloaded before they report, without
 * waiting for it; IntegrationTestHost starts the next test only when the scenes are no longer
 * busy.
 */
using static ORVTest.IntegrationTestHost;

namespace ORVTest;

/// <summary>The engine knows a scene that the provider has loaded.</summary>
public sealed class TestGetScene : AssetProviderTest
{
    private bool _sceneValid;

    public void WhenSceneWasLoadedGetSceneReturnsCorrectScene() => _sceneValid = World.Scenes.Find(SceneName)?.Name == SceneName;

    protected override void Run() => StartCoroutineAndWait(Provider.LoadSceneAsync(SceneName), () =>
    {
        // The lookup must come before Shutdown, which asks for this very scene to be unloaded; the
        // verdict then rests on the stored flag.
        WhenSceneWasLoadedGetSceneReturnsCorrectScene();
        Shutdown();
        Judge(this, _sceneValid, "Scene is invalid!");
    });
}

/// <summary>A scene that is asked for reaches the callback.</summary>
public sealed class TestLoadSceneAsync : AssetProviderTest
{
    private bool _callbackCalled;
    private bool _sceneValid;

    public void WhenSceneIsLoadedAsyncCallbackFunctionIsCalled(Action completed)
    {
        (_callbackCalled, _sceneValid) = (false, false);
        StartCoroutineAndWait(Provider.LoadSceneAsync(SceneName, Receive), completed);

        // The scene is judged while the callback runs, so the later unloading cannot change the
        // result.
        void Receive(Scene scene) => (_callbackCalled, _sceneValid) = (true, scene is { IsLoaded: true, Name: SceneName });
    }

    protected override void Run() => WhenSceneIsLoadedAsyncCallbackFunctionIsCalled(() =>
    {
        Shutdown();
        Judge(this, _sceneValid, _callbackCalled ? "Scene is invalid after loading" : "Callback not called");
    });
}

/// <summary>A scene that the provider has unloaded is gone.</summary>
public sealed class TestUnloadSceneAsync : AssetProviderTest
{
    /// <summary>
    /// Run already unloads the scene through the provider, so nothing is left to clean up here.
    /// </summary>
    public override void Shutdown()
    {
    }

    protected override void Run() => StartCoroutineAndWait(Provider.LoadSceneAsync(SceneName), () =>
        StartCoroutineAndWait(Provider.UnloadSceneAsync(SceneName), () =>
            Judge(this, World.Scenes.Find(SceneName) is null, "Scene is not unloaded!")));
}
