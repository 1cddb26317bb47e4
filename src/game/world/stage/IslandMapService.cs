/*
 * Answers questions about stages and leads the player into one. Definitions and loaded stage data
 * come from IslandModel, progress from JourneyModel, and missing data is requested from the
 * server. Entering runs through TryEnterStage, which sends the request and ends in one of two
 * handlers: success publishes the load request, updates buffs and switches to the level state;
 * failure drops the stage's data and fetches it anew. The flag _isEntering lets one start run at a
 * time, and both handlers clear it.
 */
using ORV.Msgs.GameStateManager;
using ORV.SceneStates;
using ORV.Tools;
using static ORV.Models.BalancingModel;
using StageType = ORV.Proto.StageDefinition.Type;

namespace ORV.Services;

/// <summary>The gate of every stage: knows which may be entered, and starts one once the server agrees.</summary>
public class IslandMapService
{
    public const int CampStageId = 1;
    public const int TutorialStageId = 2;
    public const int PetStageId = 163;
    public const string StageInfoPopupLoca = "StageInfoPopup.";

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly LevelState _levelState = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly FriendListService _friendListService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly EngineApplicationWrapper _application = null!;
    [Inject] private readonly TimeManager _timeManager = null!;

    /// <summary>
    /// True from the moment a start is sent until the server's answer or a failure arrives.
    /// </summary>
    private bool _isEntering;

    private IslandModel Island => _modelCache.Get<IslandModel>();

    private JourneyModel Journey => _modelCache.Get<JourneyModel>();

    public StageDefinitionModel? GetStageDefinition(int stageId) => Island.GetStageDefinition(stageId);

    public virtual StageDefinitionModel? GetCampStageDefinition() => GetStageDefinition(CampStageId);

    public virtual StageDefinitionModel? GetTutorialStageDefinition() => GetStageDefinition(TutorialStageId);

    public virtual StageDefinitionModel? GetPetStageDefinition() => GetStageDefinition(PetStageId);

    public RegionDefinitionModel GetRegionDefinition(string region) => _modelCache.Get<BalancingModel>().Regions[region];

    /// <summary>Where the player's figure stands. Once the opening stage is behind them, that is the camp.</summary>
    public int GetCurrentStage(JourneyModel journey) =>
        journey is { CurrentStageId: TutorialStageId, VisitedStages.Count: > 0 } ? CampStageId : journey.CurrentStageId;

    /// <summary>
    /// The camp counts as visited from the outset, whatever the journey holds.
    /// </summary>
    public virtual bool IsStageVisited(int stageId) => stageId == CampStageId || Journey.IsStageVisited(stageId);

    /// <summary>A stage that asks for fewer than no stars never opens.</summary>
    public bool HasPlayerEnoughStarsForStage(StageDefinitionModel definition) =>
        definition.StarsRequired >= 0 && Journey.CalculatePlayerStars() >= definition.StarsRequired;

    /// <summary>Whether this build is at least the version that a stage needs, compared by major, minor and build.</summary>
    public bool IsUnlocked(string? stageClientVersion)
    {
        // A stage that names no version is open to all builds. The parts are compared as numbers,
        // so 1.10.0 meets a need for 1.9.5, which a comparison of text would deny.
        return string.IsNullOrEmpty(stageClientVersion)
            || Numbers(_application.NormalizedAppVersion).CompareTo(Numbers(stageClientVersion)) >= 0;

        static (int, int, int) Numbers(string text)
        {
            // Version.Parse needs at least two parts and throws on text such as "5". A missing
            // build number reads as -1, so "1.2" ranks below "1.2.0". A fourth part is ignored.
            var version = Version.Parse(text);
            return (version.Major, version.Minor, version.Build);
        }
    }

    /// <summary>The region, followed by the stage's number or its own name.</summary>
    public string GetStageNameTranslation(StageDefinitionModel definition)
    {
        string region = _localizationService.GetTranslation(StageInfoPopupLoca + definition.Region);
        if (string.IsNullOrEmpty(definition.LocaId))
            return region;

        // With "7" the name is the region and 7. Any text that is not a number, and also "0", is
        // used as the end of a translation key.
        return int.TryParse(definition.LocaId, out int number) && number != 0
            ? $"{region} {number}"
            : $"{region} {_localizationService.GetTranslation(StageInfoPopupLoca + definition.LocaId)}";
    }

    public virtual bool IsStageDataLoaded(int stageId) => Island.HasStageModel(stageId);

    public virtual void CleanupStageData(int stageId) => Island.RemoveLoadedStage(stageId);

    /// <summary>The answer is published as a <see cref="StageModel"/>.</summary>
    public virtual void RequestStageDataFromBackend(int stageId, Action? failed = null) =>
        _networkManager.SendMessage(RequestMapping.mapStage(new Proto.Identifier { id = stageId }), null, failed);

    /// <summary>
    /// CoopOnly chooses both the data and the screen, and the two choices must agree. The co-op
    /// popup is given no preGrindingAction.
    /// </summary>
    public void ShowStageInfoPopup(
        UiService uiService, StageModel stage, Action<StageModel> enterAction, Action? preGrindingAction)
    {
        var definition = stage.Definition;
        var region = GetRegionDefinition(definition.Region);
        var data = definition.CoopOnly
            ? new BaseStageInfoPopupData(stage, definition, region, enterAction)
            : new StageInfoPopupData(stage, definition, region, enterAction, preGrindingAction);
        uiService.Show(definition.CoopOnly ? ScreenType.CoopChallengeInfoPopup : ScreenType.StageInfoPopup, data);
    }

    /// <summary>Asks the server to start the stage, which the caller has paid for, and loads it if the server agrees.</summary>
    /// <param name="refused">Called if the stage does not start: the server says no, or another start is under way.</param>
    public virtual void TryEnterStage(StageModel stage, StageDefinitionModel definition, Action? refused = null)
    {
        if (_isEntering)
        {
            // The caller has paid before calling, so even a start that is turned away here must
            // report back; no request is sent.
            refused?.Invoke();
            return;
        }

        _isEntering = true;
        // The partner's id goes along for co-op stages alone. 0 stands for none, also when a co-op
        // stage has no partner set.
        var request = RequestMapping.mapStart(new Proto.StageStart
        {
            id = stage.Id,
            now = new Proto.Time { timestamp = TimeUtils.GetUnixTimeStampNow() },
            coop_partner_id = definition.CoopOnly ? stage.CoopPartnerModel?.Id ?? 0 : 0,
        });
        _networkManager.SendMessage(
            request, () => OnEnterStageSuccess(stage, definition), () => OnEnterStageFailed(stage, refused));
    }

    private void OnEnterStageSuccess(StageModel stage, StageDefinitionModel definition)
    {
        _isEntering = false;
        // Notes when this friend last helped. A partner who is not found in the friend list is
        // passed over.
        if (definition.CoopOnly && stage.CoopPartnerModel is { } partner)
            _friendListService.FindById(partner.Id)?.LastJobUse = _timeManager.GetCurrentServerTime();

        _messageBroker.Pub(new StageLoadRequest(stage, definition));
        _characterService.ResetDeathStatus();
        if (definition.Type is StageType.GENERATED or StageType.STORY)
        {
            // Expired buffs go first and the counters fall afterwards, so a counter that this
            // start uses up is not swept away in the same step. The camp takes neither step, and
            // going home costs no buff.
            _buffService.RemoveExpiredStageBuffs();
            _buffService.DecreaseStageBuffCounters();
        }
        else if (definition.Type != StageType.CAMP)
        {
            LoggingService.LogError($"Trying to start invalid stage type {definition.Type}");
            return;
        }

        // The stack is cleared only if states are waiting on it.
        _stateMachine.LoadState(_levelState, clearStack: _stateMachine.StatesOnStack > 0);
    }

    /// <summary>
    /// The stage's data is dropped first, so refused runs while it is gone, and the new copy is
    /// requested last. That request carries no failure callback: the caller hears of the refusal
    /// once, and not of a failed reload.
    /// </summary>
    private void OnEnterStageFailed(StageModel stage, Action? refused)
    {
        _isEntering = false;
        CleanupStageData(stage.Id);
        refused?.Invoke();
        RequestStageDataFromBackend(stage.Id);
    }
}
