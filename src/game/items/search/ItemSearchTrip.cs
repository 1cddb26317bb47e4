using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Leads from the item search into a stage. It outlives the cards, which are made anew at every payment.</summary>
public class ItemSearchTrip
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ItemSearchStageProvider _provider = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly UiService _uiService = null!;

    private int? _awaitedStageId;

    [Inject]
    public void AfterInject(StateMachine stateMachine)
    {
        _messageBroker.Sub<StageModel>(StageModelReceived);
        stateMachine.OnGameStateSwitchEvent += Forget;
    }

    /// <summary>Fetches the stage and presents it, to be played or farmed.</summary>
    public void Propose(ItemSearchSourceDefinition source)
    {
        _awaitedStageId = _provider.RequireStage(source).StageId;
        _provider.RequestStageForFarming(source, failed: Forget);
    }

    private void Forget() => _awaitedStageId = null;

    private void StageModelReceived(StageModel stage)
    {
        if (stage.Id != _awaitedStageId)
            return;

        // After farming the stage is fetched again, and offered once more.
        Forget();
        _islandMapService.ShowStageInfoPopup(_uiService, stage, EnterStage, preGrindingAction: () => _awaitedStageId = stage.Id);
    }

    private void EnterStage(StageModel stage)
    {
        if (_stageService.GetCurrentStage() is { } current && current.Id != stage.Id)
            _modelCache.Get<IslandModel>().RemoveLoadedStage(current.Id);
        _uiService.HideAllScreensAndPopups();
        _islandMapService.TryEnterStage(stage, stage.Definition, OnRefused);
    }

    /// <summary>The server's character brings back the water that was paid.</summary>
    private void OnRefused()
    {
        _messageBroker.Pub(RequestMapping.characterLoad());
        _uiService.ShowClientErrorMessage(
            _localizationService.GetTranslation("IslandMap.StartFailedHeadline"),
            _localizationService.GetTranslation("IslandMap.StartFailedMessage"));
    }
}
