using ORV.Msgs.Ui;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.BuildingDefinition;

namespace ORV.CampBuildings;

/// <summary>A plot that shows the model of its building's level.</summary>
public sealed class UpgradableCampBuilding : BaseCampBuilding
{
    public GameObject? LockedBuilding;

    /// <summary>By level; the first is the building site.</summary>
    public List<GameObject> BuildingLevels = [];

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;
    [Inject] private readonly JobService _jobService = null!;
    [Inject] private readonly CharacterService _characterService = null!;

    private BuildingDefinition? _definition;
    private int _shownLevel = -1;

    private BuildingDefinition Definition => _definition ??= _balancingService.GetBuildingDefinition(BuildingType);

    [Inject]
    public void AfterInject() => MessageBroker.Listen<NewsFeedModel>(this, _ => DisplayActionPossibleMark());

    public void SetBuildingLevel(int level)
    {
        if (!_campService.IsUnlocked(Definition) && LockedBuilding.Exists())
        {
            ShowModel(LockedBuilding);
            _shownLevel = -1;
        }
        else if (BuildingLevels.Count > 0 && level != _shownLevel)
        {
            ShowModel(BuildingLevels[Math.Min(level, BuildingLevels.Count - 1)]);
            _shownLevel = level;
            DisplayActionPossibleMark();
        }
    }

    /// <summary>A site is never marked: only what stands asks for its next level.</summary>
    public void DisplayActionPossibleMark()
    {
        if (!_characterService.HasCompletedTutorial())
            return;

        bool isUpgradeReady = _shownLevel < Definition.MaxLevel
            && _campService.IsBuildingAvailable(Definition)
            && _campService.IsMaterialAvailable(Definition);
        SetActionPossibleMark(isUpgradeReady || Definition.Category switch
        {
            BuildingCategory.Crafting => _newsFeedService.IsNewRecipeAvailable(Definition),
            BuildingCategory.Job => _jobService.IsJobFinished(Definition),
            _ => false,
        });
    }

    protected override void OnPlayerEnterBuilding() => MessageBroker.Pub(new PlayerEnterUpgradableBuilding(Definition));

    protected override void OnPlayerExitBuilding() => MessageBroker.Pub(new PlayerExitUpgradableBuilding(Definition));
}
