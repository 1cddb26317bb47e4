using Com.Quillmoor.Core.StateMachine;
using ORV.Services;
using ORV.Ui;
using ORV.UI;

namespace ORV.SceneStates;

/// <summary>Makes the island map the place to which a failed switch leads, and tells the player about it.</summary>
public class StateRecovery(
    StateMachine stateMachine,
    IslandMapState islandMapState,
    UiService uiService,
    LocalizationService localizationService) : IInitializable
{
    public void Initialize()
    {
        stateMachine.Fallback = islandMapState;
        stateMachine.OnGameStateFailedEvent += TellPlayer;
    }

    private void TellPlayer()
    {
        if (stateMachine.CurrentState is null)
        {
            // Not even the map loads: this popup offers a restart.
            uiService.SetLoadingScreenVisible(false);
            uiService.Show(ScreenType.UnhandledError);
            return;
        }

        uiService.ShowClientErrorMessage(
            localizationService.GetTranslation("GameState.load_failed_headline"),
            localizationService.GetTranslation("GameState.load_failed_message"));
    }
}
