using ORV.Controller;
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

    /// <summary>How the player builds it, and what they do at it when they make something there.</summary>
    public Gesture? Building;
    public Gesture? Crafting;

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;
    [Inject] private readonly JobService _jobService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    private BuildingDefinition? _definition;
    private int _shownLevel = -1;
    private bool _isPlayerHere;

    private BuildingDefinition Definition => _definition ??= _balancingService.GetBuildingDefinition(BuildingType);

    [Inject]
    public void AfterInject()
    {
        MessageBroker.Listen<NewsFeedModel>(this, _ => DisplayActionPossibleMark());
        MessageBroker.Listen<RecipeCraftedMessage>(this, _ => LendAHand(Crafting, static () => { }));
    }

    public void SetBuildingLevel(int level)
    {
        if (!_campService.IsUnlocked(Definition) && LockedBuilding.Exists())
        {
            ShowModel(LockedBuilding);
            _shownLevel = -1;
        }
        else if (BuildingLevels.Count > 0 && level != _shownLevel)
        {
            var work = level > _shownLevel ? Building : null;
            _shownLevel = level;
            LendAHand(work, ShowReachedLevel);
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

    protected override void OnPlayerEnterBuilding()
    {
        _isPlayerHere = true;
        MessageBroker.Pub(new PlayerEnterUpgradableBuilding(Definition));
    }

    protected override void OnPlayerExitBuilding()
    {
        _isPlayerHere = false;
        MessageBroker.Pub(new PlayerExitUpgradableBuilding(Definition));
    }

    /// <summary>The server may have refused the new level while the player's hands were at it.</summary>
    private void ShowReachedLevel() => ShowModel(BuildingLevels[Math.Clamp(_shownLevel, 0, BuildingLevels.Count - 1)]);

    /// <summary>The effect is seen when the player's hands have done it, or at once if they are not here.</summary>
    private void LendAHand(Gesture? gesture, Action effect)
    {
        if (_isPlayerHere && gesture.Exists() && GetComponent<PlaceResponse>() is { } place
            && _lookupService.GetPlayer()?.GetComponent<Handiwork>() is { IsActiveAndEnabled: true } hands)
        {
            hands.Use(place, gesture, () => place.WhenLetGo(effect));
        }
        else
        {
            effect();
        }
    }
}
