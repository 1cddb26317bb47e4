using Assets = Com.Quillmoor.Core.AssetProviderService.AssetProviderService;

namespace Com.Quillmoor.Core.StateMachine;

/// <summary>One top-level state of the game. The same object serves every visit.</summary>
/// <remarks>Engine time stands still during a load: nothing that it waits for may wait in engine seconds.</remarks>
public abstract class GameState(ICoroutineProvider coroutineProvider, Assets assetProviderService, GameStateInformations infos)
{
    public GameStateInformations BasicInformations { get; } = infos;

    protected ICoroutineProvider CoroutineProvider { get; } = coroutineProvider;

    protected Assets AssetProviderService { get; } = assetProviderService;

    public virtual IEnumerator<Wait> Load(Action? containerSceneLoadedCallback = null)
    {
        if (BasicInformations is { Scene: { Length: > 0 } scene, LoadSceneWithState: true })
            yield return Wait.For(AssetProviderService.LoadSceneAsync(scene, _ => containerSceneLoadedCallback?.Invoke()));
    }

    public virtual void OnStateVisible()
    {
    }

    /// <summary>Also runs after a load that failed half-way.</summary>
    public virtual IEnumerator<Wait> Unload()
    {
        if (BasicInformations.Scene.Length > 0)
            yield return Wait.For(AssetProviderService.UnloadSceneAsync(BasicInformations.Scene));
        yield return Wait.NextFrame;
    }

    public virtual IEnumerator<Wait> Pause()
    {
        World.Current.Clock.SetFactor(TimeFactors.StatePause, 0f);
        yield return Wait.NextFrame;
    }

    /// <summary>Whatever else holds the time goes on holding it: the player may have put the game away during the load.</summary>
    public virtual IEnumerator<Wait> Resume()
    {
        World.Current.Clock.EndFactor(TimeFactors.StatePause);
        yield return Wait.NextFrame;
    }
}
