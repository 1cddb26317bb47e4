namespace ORV.SceneStates;

/// <summary>Makes the island map the place to which a failed switch leads: gives the stage up, and tells the player.</summary>
public class StateRecovery(
    StateMachine stateMachine,
    IslandMapState islandMapState,
    StageService stageService,
    IslandMapService islandMapService,
    ModelSyncService modelSync,
    ORVMessageBroker broker,
    UiService uiService,
    LocalizationService localizationService) : IInitializable
{
    public void Initialize()
    {
        stateMachine.Fallback = islandMapState;
        stateMachine.OnGameStateFailedEvent += GiveUpStage;
        stateMachine.OnGameStateFailedEvent += TellPlayer;
    }

    /// <summary>Otherwise the game and the server would go on believing that the player is in the stage.</summary>
    private void GiveUpStage()
    {
        if (stageService.GetCurrentStage() is not { } stage)
            return;

        stageService.ResetCurrentStage();
        islandMapService.CleanupStageData(stage.Id);
        if (!stageService.IsCampStage(stage.Definition))
            broker.Pub(RequestMapping.mapCancel());
    }

    private void TellPlayer()
    {
        if (stateMachine.CurrentState is null)
        {
            // Not even the map loads: this popup offers a restart, which is not to fail for the same reason.
            modelSync.Distrust();
            uiService.SetLoadingScreenVisible(false);
            uiService.Show(ScreenType.UnhandledError);
            return;
        }

        uiService.ShowClientErrorMessage(
            localizationService.GetTranslation("GameState.load_failed_headline"),
            localizationService.GetTranslation("GameState.load_failed_message"));
    }
}
