/*
 * Checks that an asset provider can hand out one texture and let it go again, both at once and
 * over several frames. The base class makes a fresh provider and then calls Run, and each test
 * ends by reporting to IntegrationTestHost. The unload tests pass by reaching their end; a
 * callback or routine that never gets there is caught by the host's time limit.
 */
using static ORVTest.IntegrationTestHost;

namespace ORVTest;

/// <summary>A picture can be had at once.</summary>
public sealed class TestGetResource : AssetProviderTest
{
    protected override void Run() =>
        Judge(this, Provider.GetResource<Texture>(LoaderId, ResourcePath).Exists(), "Resource is invalid after loading");
}

/// <summary>A picture that is asked for reaches the callback.</summary>
public sealed class TestLoadResourceAsync : AssetProviderTest
{
    /// <summary>
    /// Kept apart from _resourceValid so that a failure can tell a callback that never came from
    /// one that brought no usable texture.
    /// </summary>
    private bool _callbackCalled;
    private bool _resourceValid;

    public void WhenSceneIsLoadedAsyncCallbackFunctionIsCalled(Action completed)
    {
        (_callbackCalled, _resourceValid) = (false, false);
        // The verdict in completed waits for the whole loading routine, so flags set by Receive
        // during the load are in place when it is read.
        StartCoroutineAndWait(Provider.LoadResourceAsync<Texture>(LoaderId, ResourcePath, Receive), completed);

        void Receive(Texture? texture) => (_callbackCalled, _resourceValid) = (true, texture.Exists());
    }

    protected override void Run() => WhenSceneIsLoadedAsyncCallbackFunctionIsCalled(() =>
        Judge(this, _resourceValid, _callbackCalled ? "Resource is invalid after loading" : "Callback not called"));
}

/// <summary>Letting a picture go over some frames comes to an end.</summary>
public sealed class TestUnloadResourceAsync : AssetProviderTest
{
    public IEnumerator<Wait> WhenResourceIsUnloadedAsyncCallbackFunctionIsCalled(Texture? texture) =>
        Provider.UnloadResourceAsync(LoaderId, texture);

    /// <summary>
    /// The texture is known only inside the callback, so unloading starts there as a second
    /// routine, and Pass waits for that one to end.
    /// </summary>
    protected override void Run() => StartRoutine(Provider.LoadResourceAsync<Texture>(LoaderId, ResourcePath, texture =>
        StartCoroutineAndWait(WhenResourceIsUnloadedAsyncCallbackFunctionIsCalled(texture), () => Pass(this))));
}

/// <summary>A picture can be let go at once.</summary>
public sealed class TestUnloadResourceNow : AssetProviderTest
{
    protected override void Run() => StartRoutine(Provider.LoadResourceAsync<Texture>(LoaderId, ResourcePath, texture =>
    {
        Provider.UnloadResourceNow(LoaderId, texture);
        Pass(this);
    }));
}
