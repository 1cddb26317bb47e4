using ORV.SceneStates;

namespace ORV.Flow;

/// <summary>Starts the script on its object, once, when the loading screen has left the island map.</summary>
public sealed class Flow_IslandMapLoadedEvent : Component
{
    [Inject] private readonly StateMachine? _stateMachine = null;
    [Inject] private readonly UiService _uiService = null!;

    private bool _fired;

    public event Action<IslandMapLoadedArgs>? IslandMapLoadedEvent;

    protected override void Update()
    {
        if (_fired || IslandMapLoadedEvent is null || _stateMachine?.CurrentState is not IslandMapState
            || _uiService.IsVisible(ScreenType.Loading))
        {
            return;
        }

        _fired = true;
        IslandMapLoadedEvent(new IslandMapLoadedArgs(GameObject.Scene!.Name));
    }

    public sealed record IslandMapLoadedArgs(string SceneName);
}
