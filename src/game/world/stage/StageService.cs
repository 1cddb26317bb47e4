using ORV.Msgs.GameStateManager;
using ORV.SceneStates;
using ORV.Tools;
using static ORV.Views.InventoryWarningPopupView;
using StageType = ORV.Proto.StageDefinition.Type;

namespace ORV.Services;

/// <summary>Owns the stage that is being played, ends it, and answers questions about stage definitions.</summary>
public class StageService
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly JourneyService _journeyService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly ObjectiveService _objectiveService = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly StageResultState _stageResultState = null!;
    [Inject] private readonly IslandMapState _islandMapState = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly IntegrationService _integrationService = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly IConnectionStatusService _connectionStatusService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;
    [Inject] private readonly PetService _petService = null!;

    private ORVMessageBroker _messageBroker = null!;
    private StageModel? _currentStage;
    private StageModel? _previousStage;

    /// <summary>In a stage that is no camp.</summary>
    public bool IsExploring => GetCurrentStage() is { } stage && !IsCampStage(stage.Definition);

    /// <summary>A connection that comes back takes the transition away, and the exit can be used again.</summary>
    private bool IsLeaving =>
        _uiService.IsLoading(ScreenType.LoadingTransition) || _uiService.IsVisible(ScreenType.LoadingTransition);

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        _messageBroker = messageBroker;
        messageBroker.Sub<StageLoadRequest>(StartNewStage);
    }

    public virtual StageModel? GetCurrentStage() => _currentStage;

    public StageDefinitionModel? GetCurrentStageDefinition() => GetCurrentStage()?.Definition;

    public virtual StageModel? GetPreviousStage() => _previousStage;

    public void ResetCurrentStage()
    {
        _previousStage = _currentStage;
        _currentStage = null;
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

    /// <summary>Leaves by the exit. What does not fit into the backpack has to be settled first.</summary>
    public virtual void ExitStage()
    {
        if (IsStageExceedingInventorySize(GetCurrentStageDefinition()))
        {
            _uiService.Show(ScreenType.InventoryWarningPopup, new InventoryWarningData(WhileCurrent(FinishStage)));
        }
        else if (!IsLeaving)
        {
            _uiService.Show(ScreenType.LoadingTransition, new LoadingTransitionView.ScreenData(WhileCurrent(FinishStage)));
        }
    }

    /// <summary>
    /// Leaves by a last scene, which ends with <see cref="ShowResult"/>. The stage is finished before it begins, so that whoever
    /// quits meanwhile has won all the same.
    /// </summary>
    public void ExitStage(Action lastScene) => WhenBackpackFits(WhileCurrent(() => FinishStage(lastScene)));

    /// <summary>Goes on at once, or when what does not fit into the backpack is settled.</summary>
    public void WhenBackpackFits(Action goOn)
    {
        if (_inventoryService.IsInventoryExceedingSize(_modelCache.Get<InventoryModel>()))
            _uiService.Show(ScreenType.InventoryWarningPopup, new InventoryWarningData(goOn));
        else
            goOn();
    }

    /// <summary>Gives the stage up: what was found is kept, but there are no stars.</summary>
    public virtual void CancelStage() => CancelStage(then: null);

    public void CancelStage(Action? then)
    {
        if (!EnsureConnection())
            return;

        var leave = WhileCurrent(OnStageCancel + then);
        CleanupAfterStageEnd();
        if (IsStageExceedingInventorySize(GetCurrentStageDefinition()))
        {
            _uiService.Show(ScreenType.InventoryWarningPopup, new InventoryWarningData(leave));
            return;
        }

        ClearNewsFeedOfCamp();
        _uiService.Show(ScreenType.LoadingTransition, new LoadingTransitionView.ScreenData(leave));
    }

    /// <summary>
    /// Nobody gets up in a challenge, so the fall ends it: also for a player who closes the game in place of its result.
    /// </summary>
    public void NoteDeath(StageModel stage)
    {
        stage.Deaths++;
        if (stage.Definition is { CoopOnly: true, ReviveEnabled: false })
            _messageBroker.Pub(RequestMapping.encounterLoseChallenge());
    }

    /// <summary>Decides the objectives and gives the stars. The next visit will ask the server for a new stage.</summary>
    public int CleanupAfterStageEnd()
    {
        if (_currentStage is not null)
            _modelCache.Get<IslandModel>().RemoveLoadedStage(_currentStage.Id);
        return _objectiveService.CompleteStage();
    }

    public void ShowResult() => LeaveFor(_stageResultState);

    public void FinishStage() => FinishStage(ShowResult);

    /// <param name="showEnd">Leads on to the result, which the camp and the ways there do without.</param>
    public void FinishStage(Action showEnd)
    {
        if (_currentStage is not { } stage)
            return;
        if (!EnsureConnection())
        {
            // The stage goes on, so the player has to see it again.
            _uiService.Unload(ScreenType.LoadingTransition);
            return;
        }

        _buffService.ProcessBuffsAfterStage();
        CheckTutorialStateAndTracking(stage);
        ClearNewsFeedOfCamp();
        int stars = CleanupAfterStageEnd();
        _messageBroker.Pub(RequestMapping.mapComplete(new Proto.StageComplete
        {
            id = stage.Id,
            now = new Proto.Time { timestamp = TimeUtils.GetUnixTimeStampNow() },
            objectives_completed = stars,
        }));

        ResetCurrentStage();
        _journeyService.SetStageVisited(stage.Id, stars);
        LoggingService.LogFailureOf(() => IncreaseStoryProgressCounter(stage.Id, stars));
        _petService.FullHealEquippedPet();
        if (IsCampStage(stage.Definition))
            LeaveFor(_islandMapState);
        else
            RewardAndMoveOn(stage.Definition, stars, showEnd);

        _configurationService.SaveCharacter();
        _messageBroker.Pub(new StageCompletedEvent());
    }

    public void OnStageCancel()
    {
        bool wasCamp = IsCampStage(GetCurrentStageDefinition());
        _currentStage = null;
        _petService.FullHealEquippedPet();
        LeaveFor(_islandMapState);
        if (!wasCamp)
            CloseCancelledVisit();
    }

    /// <summary>Here and at the server, which then sells what did not fit into the backpack, as the client has.</summary>
    public void CloseCancelledVisit()
    {
        _buffService.ProcessBuffsAfterStage();
        _messageBroker.Pub(RequestMapping.mapCancel());
        _buffService.ActivateNonPersistentBuffs();
        _configurationService.SaveCharacter();
    }

    /// <summary>Testers can do so from a battle, too, below which the stage waits on the stack.</summary>
    private void LeaveFor(GameState next) => _stateMachine.LoadState(next, clearStack: _stateMachine.StatesOnStack > 0);

    /// <summary>A screen may call back more than once, and by then the next stage may have begun.</summary>
    private Action WhileCurrent(Action ending)
    {
        var stage = _currentStage;
        return () =>
        {
            if (stage is not null && stage == _currentStage)
                ending();
        };
    }

    private bool EnsureConnection()
    {
        bool isOnline = _connectionStatusService.IsOnlineAndHasServerConnection();
        if (!isOnline)
            _uiService.Show(ScreenType.Connect);
        return isOnline;
    }

    private void CheckTutorialStateAndTracking(StageModel stage)
    {
        if (stage.Id == IslandMapService.TutorialStageId && !_modelCache.Get<JourneyModel>().IsStageVisited(stage.Id))
            _integrationService.FireAdjustEvent(AdjustEventType.Tutorial);
    }

    /// <summary>A visit to the camp has shown all its news.</summary>
    private void ClearNewsFeedOfCamp()
    {
        if (GetCurrentStageDefinition() is { } camp && IsCampStage(camp))
            _newsFeedService.RemoveEntries(GetCampTier(camp), NewsFeedService.CampNews);
    }

    private void IncreaseStoryProgressCounter(int stageId, int stars)
    {
        var character = _modelCache.Get<CharacterModel>();
        if (_resourceLinkingService.GetStageResourceLink(stageId) is not { StoryStageProgress: >= 0 and var progress }
            || character.StoryProgress >= progress + stars)
        {
            return;
        }

        character.StoryProgress = progress + stars;
        _messageBroker.Pub(character);
    }

    private void RewardAndMoveOn(StageDefinitionModel definition, int stars, Action showEnd)
    {
        _characterService.GainExp(_balancingService.GetRegionDefinition(definition.Region));
        _journeyService.GainJourneyPoints(definition.StageId, stars);
        if (IsCampStageFollowUpStage(definition))
        {
            _messageBroker.Sub<StageModel>(EnterCamp);
            _islandMapService.RequestStageDataFromBackend(IslandMapService.CampStageId, failed: GoToMapInsteadOfCamp);
            return;
        }

        showEnd();
        _buffService.ActivateNonPersistentBuffs();
    }

    private void EnterCamp(StageModel stage)
    {
        if (stage.Id != IslandMapService.CampStageId)
            return;

        _messageBroker.Unsubscribe<StageModel>(EnterCamp);
        _islandMapService.TryEnterStage(stage, stage.Definition, refused: () => GoToMapInsteadOfCamp());
    }

    private void GoToMapInsteadOfCamp()
    {
        _messageBroker.Unsubscribe<StageModel>(EnterCamp);
        LeaveFor(_islandMapState);
    }

    private void StartNewStage(StageLoadRequest request)
    {
        _modelCache.Set(request.StageModel);
        _currentStage = request.StageModel;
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
