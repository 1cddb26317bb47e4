using ORV.Messaging;
using ORV.Models;
using ORV.Msgs.GameStateManager;
using ORV.ResourceLinking;
using ORV.Signals;
using StageType = ORV.Proto.StageDefinition.Type;

namespace ORV.Services;

/// <summary>Owns the stage that is being played, and answers questions about stage definitions.</summary>
public class StageService
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly JourneyService _journeyService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    private ORVMessageBroker _messageBroker = null!;
    private StageModel? _currentStage;
    private StageDefinitionModel? _currentStageDefinition;
    private StageModel? _previousStage;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        _messageBroker = messageBroker;
        messageBroker.Sub<StageLoadRequest>(StartNewStage);
    }

    public virtual StageModel? GetCurrentStage() => _currentStage;

    public StageDefinitionModel? GetCurrentStageDefinition() => _currentStageDefinition ?? GetCurrentStage()?.Definition;

    public virtual StageModel? GetPreviousStage() => _previousStage;

    public void ResetCurrentStage()
    {
        _previousStage = _currentStage;
        _currentStage = null;
        _currentStageDefinition = null;
    }

    public virtual void SetActiveStageBounds(Vector3 size)
    {
        var activeStage = _modelCache.Get<ActiveStageModel>();
        activeStage.StageSize = size;
        _messageBroker.Pub(activeStage);
    }

    public virtual bool IsStageExceedingInventorySize(StageDefinitionModel? definition) =>
        definition is not null
        && IsStageInventorySizeCapped(definition.Type)
        && _inventoryService.IsInventoryExceedingSize(_modelCache.Get<InventoryModel>());

    public bool IsStageInventorySizeCapped(StageType type) => type != StageType.CAMP;

    public virtual bool IsCampStage(StageDefinitionModel? definition) => definition?.Type == StageType.CAMP;

    public virtual bool IsCampStageFollowUpStage(StageDefinitionModel definition) =>
        LinkOf(definition)?.GoToCampOnFinish ?? false;

    public virtual bool IsCurrentStageCancelable() => GetCurrentStageDefinition() is { } current && IsStageCancelable(current);

    public virtual bool IsStageCancelable(StageDefinitionModel definition) => definition.IsCancelable;

    public virtual bool IsStageHiddenWhenCompleted(StageDefinitionModel definition) =>
        LinkOf(definition)?.HideWhenCompleted ?? false;

    public virtual bool IsStageInfoPopupHidden(StageDefinitionModel definition) =>
        LinkOf(definition)?.SkipStartStageScreen ?? false;

    public int GetCampTier(StageDefinitionModel definition) => LinkOf(definition)?.CampTier ?? 0;

    public virtual void ExitStage() => Unbuilt.Reached("Finishing a stage");

    public virtual void CancelStage() => Unbuilt.Reached("Giving up a stage");

    private void StartNewStage(StageLoadRequest request)
    {
        _modelCache.Set(request.StageModel);
        _currentStage = request.StageModel;
        _currentStageDefinition = request.StageDefinitionModel;
        _journeyService.SetCurrentStage(request.StageDefinitionModel.StageId);
        if (IsCampStage(request.StageDefinitionModel))
            return;

        _buffService.ActivateNonPersistentBuffs();
        _configurationService.SaveCharacter();
        _messageBroker.Pub(new StageStartedEvent());
    }

    private StageResourceLink? LinkOf(StageDefinitionModel definition) =>
        _resourceLinkingService.GetStageResourceLink(definition.StageId);
}
