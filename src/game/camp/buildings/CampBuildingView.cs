/*
 * Links what the player does in the camp to building meshes and to the HUD. Enter and exit
 * messages from the buildings add entries to a stack or take them off, and its last entry decides
 * what the HUD shows. Each published camp model sets the building levels anew and redraws the open
 * HUD, so its buttons follow a finished upgrade. Injection must come before listening: Enabled
 * does nothing until AfterInject has run, which then calls it itself. Two factory methods turn
 * either a building definition or a popup message into the HUD model.
 */
using ORV.Common;
using ORV.Game.Pathfinding;
using ORV.Msgs.Ui;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.BuildingDefinition;
using static ORV.Views.BuildingHudView;

namespace ORV.CampBuildings;

/// <summary>Keeps the buildings below it at their levels, and shows the HUD of the one that the player came to last.</summary>
public sealed class CampBuildingView : Listener
{
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    // The volumes in which the player stands, which may overlap; the one entered last is at the end.
    private readonly List<BuildingHudStackEntry> _buildingStack = [];
    private List<UpgradableCampBuilding> _buildings = [];
    /// <summary>
    /// Tells Enabled whether the injected services can be used yet; it is set once and stays true
    /// through later disabling and enabling.
    /// </summary>
    private bool _isInjected;

    [Inject]
    public void AfterInject()
    {
        _isInjected = true;
        if (!_uiService.IsLoaded(ScreenType.BuildingHud))
            _uiService.LoadScreen(ScreenType.BuildingHud);
        // Called by hand, because an Enabled that ran before injection has returned without
        // listening to anything.
        Enabled();
        CheckNewsFeed();
    }

    public void UpdateCamp(CampModel camp)
    {
        foreach (var building in _buildings)
        {
            // A building whose type the balancing data doesn't know yields null and keeps the mesh
            // it has.
            if (GetBuildDefinitionFromModel(camp, building) is { } definition)
                UpdateBuildingMesh(building, definition);
        }

        // The check is needed because OpenHudForTopEntry reads the last entry and would throw on
        // an empty stack.
        if (_buildingStack.Count > 0)
            OpenHudForTopEntry();
    }

    public void CheckNewsFeed()
    {
        // The order matters: the stage must be known before its camp tier can be asked for, and
        // without a stage no popup opens.
        if (_characterService.HasCompletedTutorial()
            && _stageService.GetCurrentStageDefinition() is { } stage
            && _newsFeedService.GetUnreadUpdateCount(_stageService.GetCampTier(stage), NewsFeedService.CampNews) > 0)
        {
            _uiService.Show(ScreenType.NewsFeedPopup);
        }
    }

    /// <summary>The camp's own key comes first: it may be of an older data set.</summary>
    public BuildingDefinition? GetBuildDefinitionFromModel(CampModel camp, UpgradableCampBuilding building) =>
        _balancingService.GetModel().Buildings.GetValueOrDefault(building.BuildingType) is { } definition
            ? camp.BuildingLevels.Keys.FirstOrDefault(known => known.Type == definition.Type) ?? definition
            : null;

    /// <summary>
    /// May be called with each camp message: for an unlocked building, SetBuildingLevel changes the
    /// model only if the level differs from the one shown.
    /// </summary>
    public void UpdateBuildingMesh(UpgradableCampBuilding building, BuildingDefinition definition) =>
        building.SetBuildingLevel(_campService.GetBuildingLevel(definition));

    /// <summary>
    /// Shows the HUD without touching the stack, so the next camp message or exit returns to the
    /// top entry, if there is one.
    /// </summary>
    public void OpenHudForBuilding(BuildingDefinition building) =>
        _uiService.Show(ScreenType.BuildingHud, CreateHudModelWithBuildingDefinition(building));

    public void OpenHudForScreenType(PlayerEnterPopupBuilding building) =>
        _uiService.Show(ScreenType.BuildingHud, CreateHudWithEnterPopupBuilding(building));

    /// <summary>Falls back to the building entered before, if the player still stands at one.</summary>
    public void CloseHud()
    {
        if (_buildingStack.Count == 0)
            _uiService.Hide(ScreenType.BuildingHud);
        else
            OpenHudForTopEntry();
    }

    /// <summary>Pets, crafting and cooking are offered at any level: the first pet comes before its pen can be built.</summary>
    public BuildingHudModel CreateHudModelWithBuildingDefinition(BuildingDefinition building)
    {
        int level = _campService.GetBuildingLevel(building);
        bool isUnlocked = _campService.IsUnlocked(building);
        // These three flags replace the general open button with one of their own. The names are
        // matched by case-sensitive substring, so a new crafting building whose type contains
        // neither word gets the general button, and only at its highest level.
        bool isPen = building.Category == BuildingCategory.Pet;
        bool isWorkbench = building.Category == BuildingCategory.Crafting && building.Type.Contains("workbench");
        bool isCampfire = building.Category == BuildingCategory.Crafting && building.Type.Contains("campfire");

        // What has no screen of its own opens the popup to which the upgrade leads as well.
        bool hasScreen = building.Category is BuildingCategory.Storage or BuildingCategory.Job;
        // For an unlocked storage with MaxLevel 5, level 0 shows only the build button, level 3
        // shows upgrade and open, and level 5 shows open alone. A category without a screen gets
        // the open button only at level 5, since until then the upgrade button leads to the same
        // popup. A locked building shows the info button in place of the level section.
        return new BuildingHudModel
        {
            BuildingType = building.Type,
            IsUsingBalancing = true,
            HudHeadlineKey = $"Buildings.Type_{building.Type}",
            MaxLevel = building.MaxLevel,
            Level = level,
            LevelSectionVisible = isUnlocked,
            InfoButtonVisible = !isUnlocked,
            BuildButtonVisible = isUnlocked && level < 1,
            UpgradeButtonVisible = level > 0 && level < building.MaxLevel,
            OpenButtonVisible = level > 0 && !isPen && !isWorkbench && !isCampfire && (hasScreen || level >= building.MaxLevel),
            OpenPetsVisible = isPen,
            OpenCraftingVisible = isWorkbench,
            OpenCookingVisible = isCampfire,
        };
    }

    /// <summary>
    /// Sets no level or balancing fields, as these buildings have no levels. The payment shop alone
    /// lights several buttons: shop and chest together, and the trader too once its feature is
    /// unlocked.
    /// </summary>
    public BuildingHudModel CreateHudWithEnterPopupBuilding(PlayerEnterPopupBuilding building) => new()
    {
        HudHeadlineKey = building.HeadlineLocaKey,
        OpenInboxVisible = building.ScreenType == ScreenType.Inbox,
        OpenShopVisible = building.ScreenType == ScreenType.PaymentShop,
        OpenMysteryChestVisible = building.ScreenType == ScreenType.PaymentShop,
        OpenTraderVisible = building.ScreenType == ScreenType.PaymentShop
            && _featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.trader),
        OpenDiaryVisible = building.ScreenType == ScreenType.Diary,
        OpenFriendErrandsVisible = building.ScreenType == ScreenType.FriendErrands,
    };

    protected override void Enabled()
    {
        if (!_isInjected)
            return;

        // Collected on each enabling, since Disabled empties the list.
        _buildings = GetComponentsInChildren<UpgradableCampBuilding>();
        Listen<PlayerEnterUpgradableBuilding>(PlayerEnteredUpgradableBuilding);
        Listen<PlayerExitUpgradableBuilding>(PlayerLeftUpgradableBuilding);
        Listen<PlayerEnterPopupBuilding>(PlayerEnteredPopupBuilding);
        Listen<PlayerExitPopupBuilding>(PlayerLeftPopupBuilding);
        Listen<VisitBuilding>(SendPlayer);
        Listen<CampModel>(UpdateCamp);
        // Comes after the list is filled, because UpdateCamp walks through it; the cached camp
        // brings the meshes up to date without waiting for a message.
        UpdateCamp(_modelCache.Get<CampModel>());
    }

    protected override void Disabled()
    {
        _buildings = [];
        StopListening();
    }

    private void SendPlayer(VisitBuilding visit)
    {
        // Each link may be missing: no building of that type, no interaction point below it, or no
        // player with a pathfinding agent. The visit is then dropped silently. Only X and Z of the
        // point are passed on, not its height.
        var front = _buildings.Find(building => building.BuildingType == visit.BuildingType)
            ?.GetComponentInChildren<CustomInteractionPoint>()?.InteractionPoint.OrNull();
        if (front?.Position is { } spot)
            _lookupService.GetPlayer()?.GetComponent<PathfindingAgent>()?.GotoPosition(spot.X, spot.Z);
    }

    private void PlayerEnteredUpgradableBuilding(PlayerEnterUpgradableBuilding entered) =>
        Push(new BuildingHudStackEntry(null, entered.BuildingDefinition));

    private void PlayerEnteredPopupBuilding(PlayerEnterPopupBuilding entered) => Push(new BuildingHudStackEntry(entered, null));

    /// <summary>
    /// Compares types rather than definition objects. A popup entry has no definition, gives null
    /// here and is passed over.
    /// </summary>
    private void PlayerLeftUpgradableBuilding(PlayerExitUpgradableBuilding left) =>
        RemoveLast(entry => entry.UpgradableBuildingDefinition?.Type == left.BuildingDefinition.Type);

    private void PlayerLeftPopupBuilding(PlayerExitPopupBuilding left) =>
        RemoveLast(entry => entry.PopupBuildingType?.ScreenType == left.ScreenType);

    private void Push(BuildingHudStackEntry entry)
    {
        _buildingStack.Add(entry);
        OpenHudForTopEntry();
    }

    private void RemoveLast(Predicate<BuildingHudStackEntry> isLeft)
    {
        // The index is -1 if nothing matches, and the stack then stays as it is. The player may
        // leave volumes in any order: with A and B entered, leaving A keeps B's HUD, and leaving B
        // brings A's back.
        if (_buildingStack.FindLastIndex(isLeft) is >= 0 and var index)
            _buildingStack.RemoveAt(index);
        CloseHud();
    }

    private void OpenHudForTopEntry()
    {
        // Callers must make sure that the stack isn't empty: Push has just added an entry, the
        // others check the count.
        var (popupBuilding, upgradableBuilding) = _buildingStack[^1];
        if (upgradableBuilding is not null)
            OpenHudForBuilding(upgradableBuilding);
        else
            OpenHudForScreenType(popupBuilding!);
    }

    /// <summary>Exactly one of the two is set.</summary>
    private sealed record BuildingHudStackEntry(
        PlayerEnterPopupBuilding? PopupBuildingType, BuildingDefinition? UpgradableBuildingDefinition);
}
