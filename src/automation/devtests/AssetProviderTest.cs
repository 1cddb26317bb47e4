using Com.Quillmoor.Core.AssetProviderService;

namespace ORVTest;

/// <summary>A developer test with an asset provider of its own, so that it neither sees nor disturbs the game's.</summary>
public abstract class AssetProviderTest : Component
{
    protected const string LoaderId = "test";
    protected const string ResourcePath = "pictures/Islandmap/worldmap_0_0";
    protected const string SceneName = "Loading";

    protected AssetProviderService Provider { get; private set; } = null!;

    public void Setup() => Provider = new AssetProviderService();

    /// <summary>Asks the engine itself, and does not wait.</summary>
    public virtual void Shutdown() => World.Scenes.Unload(SceneName);

    public IEnumerator<Wait> WaitForCoroutine(IEnumerator<Wait> routine, Action completed)
    {
        yield return Wait.For(routine);
        completed();
    }

    public void StartCoroutineAndWait(IEnumerator<Wait> routine, Action completed) =>
        StartRoutine(WaitForCoroutine(routine, completed));

    protected abstract void Run();

    protected sealed override void Started()
    {
        Setup();
        Run();
    }
}
