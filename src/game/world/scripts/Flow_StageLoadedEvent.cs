/*
 * Polls in Update until the loader is ready and the current level or combat state reports its
 * stage complete, then raises StageLoadedEvent with the scene's name.
 */
using ORV.Infrastructure.State;
using ORV.SceneStates;
using ORV.StoryStage;

namespace ORV.Flow;

/// <summary>Starts the script on its object, once, when all scenes of its stage or arena are built.</summary>
public sealed class Flow_StageLoadedEvent : Component
{
    public AbstractStageLoader? StageLoader;

    [Inject] private readonly StateMachine? _stateMachine = null;

    private bool _fired;

    public event Action<StageLoadedArgs>? StageLoadedEvent;

    /// <summary>
    /// Any other state, or no state machine at all, counts as still loading.
    /// </summary>
    private bool IsLoadingComplete => _stateMachine?.CurrentState switch
    {
        LevelState level => level.IsStageLoadingComplete(),
        CombatGameState combat => combat.IsStageLoadingComplete(),
        _ => false,
    };

    protected override void Update()
    {
        // Without a subscriber nothing is used up, so a script that attaches late still gets its
        // start.
        if (_fired || StageLoadedEvent is null || !StageLoader.Exists() || !StageLoader.IsLoaded() || !IsLoadingComplete)
            return;

        // Set before the call, so a handler that throws is not called again in the next frame.
        _fired = true;
        StageLoadedEvent(new StageLoadedArgs(StageLoader.GameObject.Scene!.Name));
    }

    public sealed record StageLoadedArgs(string SceneName);
}
