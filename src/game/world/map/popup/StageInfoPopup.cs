/*
 * Fills the popup for one stage each time it is shown, then binds the buttons to that stage's
 * data. Texts, stars, objectives, enemies, loot and threat are each set by a method of their own,
 * from the stage's definition, its concrete model or its region. Lists are emptied before they are
 * filled, so the popup can be shown again for another stage. Starting is paid for here and then
 * handed to the caller's action, while farming goes to FarmingService.
 */
using ORV.Helpers;
using StageType = ORV.Proto.StageDefinition.Type;

namespace ORV.Views;

/// <summary>Tells what a stage costs, asks and holds, and takes the water for its start.</summary>
public sealed class StageInfoPopup : BaseDataView<StageInfoPopupData>
{
    private const string NotAutoFarmableLocaKey = "StageInfoPopup.NotAutoFarmable";
    private const string DashSpace = "- ";
    /// <summary>
    /// The stars needed for auto farming also serve as the full score, so a change of that rule
    /// changes the pips and the note on missing stars.
    /// </summary>
    private const int MostStars = FarmingService.RequiredStarsForAutoFarm;

    /// <summary>Enemies this many levels below or above the player make a stage easy or hard.</summary>
    private const int ReferenceLevelDiff = 3;

    public Image Background = null!;
    public Text StageNameText = null!;
    public GameObject BossStageContainer = null!;
    public Text BossStageText = null!;
    public LevelPips Stars = null!;

    /// <summary>Tells a player who has some of the stars how to win the rest.</summary>
    public GameObject MissingStarsNote = null!;
    public GameObject ThreatEasy = null!;
    public GameObject ThreatNormal = null!;
    public GameObject ThreatHard = null!;
    public GameObject ObjectivesContainer = null!;
    public Text ExploreObjectivesText = null!;
    public GameObject EnemiesRow = null!;
    public GameObject EnemiesContainer = null!;
    public GameObject LootContainer = null!;
    public Text RewardText = null!;
    public KnowledgeIconHandler KnowledgeIcon = null!;
    public Button StartButton = null!;
    public Text WaterCostsText = null!;
    public ClickableDisabledButton AutofarmButton = null!;
    public Text WaterCostsFarmingText = null!;
    public Button CloseButton = null!;
    public GameObject ObjectiveTemplate = null!;
    public GameObject EnemyTemplate = null!;
    public GameObject LootTemplate = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ObjectiveService _objectiveService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly FarmingService _farmingService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly PoiService _poiService = null!;

    protected override void OnScreenShow(StageInfoPopupData? viewData)
    {
        // Every step below reads the data, so a call without it fails before anything on the popup
        // has changed.
        ArgumentNullException.ThrowIfNull(viewData);
        SetStageName(viewData.StageDefinition);
        SetBackground(viewData.StageDefinition);
        SetStars(viewData.StageDefinition);
        SetRewards(viewData);
        SetAutoFarmButton(viewData);
        AddObjectives(viewData.StageModel);
        AddPossibleEnemies(viewData.StageModel);
        AddPossibleLoot(viewData.StageDefinition);
        CalculateThreatLevel(viewData.StageModel);
        WaterCostsText.Value = viewData.RegionDefiniton.WaterCosts.ToString();
        // The handlers capture the data of this very show, so they have to be bound again for each
        // stage.
        Subscribe<UiService>()
            .BindButton(StartButton, () => StartEnterStage(viewData))
            .BindButton(AutofarmButton, () => OnAutoFarmingClicked(viewData))
            .BindButton(CloseButton, ui => ui.Hide(ScreenType.StageInfoPopup))
            .Finish();
    }

    private void SetStageName(StageDefinitionModel stage)
    {
        bool isStory = stage.Type == StageType.STORY;
        // Both texts get the name, and the stage's type decides which one is seen: the boss
        // container for a story stage, the plain text for the others.
        StageNameText.Value = BossStageText.Value = _islandMapService.GetStageNameTranslation(stage);
        StageNameText.GameObject.SetActive(!isStory);
        BossStageContainer.SetActive(isStory);
    }

    private void SetBackground(StageDefinitionModel stage) => Background.Sprite = _resourceLinkingService.GetLandscape(stage);

    private void SetStars(StageDefinitionModel stage)
    {
        var journey = ModelCache.Get<JourneyModel>();
        int won = journey.GetStarsForStage(stage.StageId);
        Stars.Show(won, maxLevel: MostStars);
        // A visit is enough, even one that won no star. The note stays away from stages never
        // visited and from those with the full score.
        MissingStarsNote.SetActive(journey.IsStageVisited(stage.StageId) && won < MostStars);
    }

    private void SetRewards(StageInfoPopupData data)
    {
        // Shows the experience as the character would get it, after modification, not the region's
        // raw value.
        RewardText.Value = _characterService.GetModifiedExperience(data.RegionDefiniton.Experience).ToString();
        // A knowledge point in the concrete stage takes precedence; the definition's type fills in
        // where there is none.
        var knowledge = data.StageModel.KnowledgePoint?.Type ?? data.StageDefinition.KnowledgeType;
        KnowledgeIcon.Init(knowledge, KnowledgeResourceLink.IconSize.StartStageSize, showToolTipOnIcon: false);
    }

    private void SetAutoFarmButton(StageInfoPopupData data)
    {
        // Only generated stages offer farming. Where such a stage cannot be farmed yet, the button
        // stays visible but disabled, and its tooltip gives the reason.
        AutofarmButton.GameObject.SetActive(data.StageDefinition.Type == StageType.GENERATED);
        AutofarmButton.Interactable = _farmingService.IsStageAutoFarmable(data.StageDefinition);
        WaterCostsFarmingText.Value = data.RegionDefiniton.WaterCosts.ToString();
        _tooltipHelper.SetDisabledTooltip(AutofarmButton, NotAutoFarmableLocaKey);
    }

    private void AddObjectives(StageModel stage)
    {
        // Generated stages list their objectives and story stages show a single line instead; a
        // stage of another type shows neither.
        ObjectivesContainer.SetActive(stage.Definition.Type == StageType.GENERATED);
        ExploreObjectivesText.GameObject.SetActive(stage.Definition.Type == StageType.STORY);
        if (stage.Definition.Type == StageType.STORY)
            ExploreObjectivesText.Value = Translate(FindStoryLine(stage.Definition));
        // Rows from the previous show would otherwise remain above the new ones.
        _instantiationService.DestroyAllChildren(ObjectivesContainer);
        foreach (var objective in stage.Objectives)
        {
            Add<Text>(ObjectiveTemplate, ObjectivesContainer).Value =
                DashSpace + _objectiveService.GetObjectiveTitle(objective) + _poiService.NameMissingFor(objective);
        }
    }

    /// <summary>What there is to find, and a closing word for whoever has been there, once the whole story is told.</summary>
    private string FindStoryLine(StageDefinitionModel stage)
    {
        // Both conditions must hold: a finished story alone keeps the "Before" text on a stage
        // that was never visited. The result is a key, which AddObjectives translates.
        bool isOver = ModelCache.Get<CharacterModel>().StoryProgress >= StoryPoints.AtTheEnd
            && ModelCache.Get<JourneyModel>().IsStageVisited(stage.StageId);
        return $"StageInfoPopup.{(isOver ? "After" : "Before")}_{stage.LocaId}";
    }

    private void AddPossibleEnemies(StageModel stage)
    {
        _instantiationService.DestroyAllChildren(EnemiesContainer);
        EnemiesRow.SetActive(stage.EnemyGroups.Count > 0);
        // Enemies with the same definition share one icon, however many groups they appear in.
        foreach (var enemy in stage.EnemyGroups.SelectMany(group => group.Enemies).Select(enemy => enemy.Definition).Distinct())
        {
            var icon = Add<StageInfoIcon>(EnemyTemplate, EnemiesContainer);
            icon.GameObject.Name = enemy.Type;
            icon.Show(
                _resourceLinkingService.Get<ParticipantResourceLink>(enemy.Type)?.GetIcon(),
                position => _tooltipHelper.ShowEnemyTooltip(position, enemy));
        }

        // Where many kinds live, they are shown smaller.
        var row = EnemiesContainer.RequireComponent<RowLayout>();
        // The icons were added just now, so the layout is rebuilt before its widths are read.
        row.RectTransform.RebuildLayout();
        // A row 600 wide whose icons want 800 is scaled to 0.75; the limit of 1 keeps a short row
        // from being enlarged.
        row.Transform.LocalScale = Vector3.One * MathF.Min(1, row.RectTransform.Rect.Width / row.PreferredWidth);
    }

    private void AddPossibleLoot(StageDefinitionModel stage)
    {
        _instantiationService.DestroyAllChildren(LootContainer);
        var items = stage.PossibleLoot.Select(_balancingService.GetItemDefinition);
        // Rarest first; items of equal rarity keep the order of PossibleLoot.
        foreach (var item in items.OrderByDescending(item => item.Rarity))
            Add<StageInfoIcon>(LootTemplate, LootContainer).Show(item);
    }

    /// <summary>
    /// The template must carry a T, since the component is required on the new instance and not
    /// added to it.
    /// </summary>
    private T Add<T>(GameObject template, GameObject container)
        where T : Component => _instantiationService.InstantiatePrefabAsChild(template, container).RequireComponent<T>();

    private void CalculateThreatLevel(StageModel stage)
    {
        // The highest group level counts, not the average. DefaultIfEmpty supplies 0 for a stage
        // without groups, where Max would otherwise throw.
        int lead = stage.EnemyGroups.Select(group => group.Level).DefaultIfEmpty().Max()
            - ModelCache.Get<CharacterModel>().Level;
        // Exactly one of the three is active. For a player of level 10, a top group of level 7 is
        // easy, 8 to 12 is normal and 13 is hard.
        ThreatEasy.SetActive(lead <= -ReferenceLevelDiff);
        ThreatNormal.SetActive(Math.Abs(lead) < ReferenceLevelDiff);
        ThreatHard.SetActive(lead >= ReferenceLevelDiff);
    }

    private void StartEnterStage(StageInfoPopupData data)
    {
        // The stage starts only once the water has been paid; if the payment is refused, nothing
        // more happens here.
        if (_currencyService.PayWithWater(data.RegionDefiniton.WaterCosts))
            data.StartStageAction(data.StageModel);
    }

    private void OnAutoFarmingClicked(StageInfoPopupData data)
    {
        // The caller's optional preparation has to run before farming begins. No water is taken in
        // this method, unlike in StartEnterStage; StartFarming receives the region that holds the
        // costs.
        data.PreGrindingAction?.Invoke();
        _farmingService.StartFarming(data.StageModel, data.StageDefinition, data.RegionDefiniton);
    }
}
