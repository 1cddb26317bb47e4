/*
 * Turns a BuildingHudModel into a row of buttons, each of which opens a screen through UiService.
 * OnScreenShow binds and shows or hides the buttons from the model's flags, fills in level and
 * name, and looks up the building's definition if the model says that there is one. That
 * definition is kept in a field, which OpenBuilding and OpenBuildPopup read when a button is
 * clicked. The model itself carries no behaviour: whoever shows the HUD decides through it which
 * buttons appear.
 */
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.BuildingDefinition;

namespace ORV.Views;

/// <summary>The name, the level and the buttons of the building at which the player stands.</summary>
public sealed class BuildingHudView : BaseDataView<BuildingHudView.BuildingHudModel>
{
    public Button InfoButton = null!;
    public Button UpgradeButton = null!;
    public Button BuildButton = null!;
    public Button OpenButton = null!;
    public Button InboxButton = null!;
    public Button ShopButton = null!;
    public Button DiaryButton = null!;
    public Button TraderButton = null!;
    public Button MysteryChestButton = null!;
    public Button PetButton = null!;
    public Button FriendErrandsButton = null!;
    public Button CookButton = null!;
    public Button CraftButton = null!;
    public Text BuildingNameText = null!;
    public GameObject LevelSection = null!;
    public LevelPips Levels = null!;

    [Inject] private readonly BalancingService _balancingService = null!;

    /// <summary>
    /// Assigned only from a model with IsUsingBalancing set. The click handlers read the field when
    /// they run, so it may be assigned after they are bound.
    /// </summary>
    private BuildingDefinition? _building;

    /// <summary>
    /// BuildPopupView throws when it gets no building, so a model that shows the info, upgrade or
    /// build button has to use balancing as well.
    /// </summary>
    public void OpenBuildPopup() => UiService.Show(ScreenType.BuildPopup, _building);

    public void OpenBuilding()
    {
        // Storage and job buildings have screens of their own; a building of another category
        // falls back to the build popup, where its levels are shown.
        if (_building?.Category == BuildingCategory.Storage)
            UiService.Show(ScreenType.Storage, _building);
        else if (_building?.Category == BuildingCategory.Job)
            UiService.Show(ScreenType.JobsOverview);
        else
            OpenBuildPopup();
    }

    public void OpenInbox() => UiService.Show(ScreenType.Inbox);

    /// <summary>
    /// The shop is told which tab to open, here the premium one.
    /// </summary>
    public void OpenShop() => UiService.Show(ScreenType.PaymentShop, PaymentShopView.ShopTab.Premium);

    public void OpenDiary() => UiService.Show(ScreenType.Diary);

    public void OpenMysteryChests() => UiService.Show(ScreenType.MysteryChestShop);

    public void OpenTrader() => UiService.Show(ScreenType.Trader);

    public void OpenPetOverview() => UiService.Show(ScreenType.PetOverview);

    public void OpenFriendErrands() => UiService.Show(ScreenType.FriendErrands);

    public void OpenCampfire() => UiService.Show(ScreenType.CampfireCraftingView);

    public void OpenCrafting() => UiService.Show(ScreenType.WorkbenchCraftingView);

    protected override void OnScreenShow(BuildingHudModel? viewData)
    {
        // The HUD has nothing to show without a model, so null is refused before a button is
        // bound.
        ArgumentNullException.ThrowIfNull(viewData);
        var bindings = Subscribe<UiService>();
        // These calls set each button both ways, visible or hidden, so none stays on from the
        // building shown before. Info, upgrade and build share one popup, which works out by
        // itself what can be done.
        Offer(InfoButton, viewData.InfoButtonVisible, OpenBuildPopup);
        Offer(UpgradeButton, viewData.UpgradeButtonVisible, OpenBuildPopup);
        Offer(BuildButton, viewData.BuildButtonVisible, OpenBuildPopup);
        Offer(OpenButton, viewData.OpenButtonVisible, OpenBuilding);
        Offer(InboxButton, viewData.OpenInboxVisible, OpenInbox);
        Offer(ShopButton, viewData.OpenShopVisible, OpenShop);
        Offer(DiaryButton, viewData.OpenDiaryVisible, OpenDiary);
        Offer(TraderButton, viewData.OpenTraderVisible, OpenTrader);
        Offer(MysteryChestButton, viewData.OpenMysteryChestVisible, OpenMysteryChests);
        Offer(PetButton, viewData.OpenPetsVisible, OpenPetOverview);
        Offer(FriendErrandsButton, viewData.OpenFriendErrandsVisible, OpenFriendErrands);
        Offer(CookButton, viewData.OpenCookingVisible, OpenCampfire);
        Offer(CraftButton, viewData.OpenCraftingVisible, OpenCrafting);
        // Cooking and crafting need a built station: at level 0 the buttons can be visible but do
        // not react, and from level 1 on they do. A model that leaves Level out gets 0 and so
        // keeps both disabled.
        CookButton.Interactable = CraftButton.Interactable = viewData.Level > 0;

        LevelSection.SetActive(viewData.LevelSectionVisible);
        Levels.Show(viewData.Level, viewData.MaxLevel);
        ShowName();
        // The name is translated text, so it has to be fetched again when the language changes
        // while the HUD is open.
        Listen<LocalizationService.LocaleChangedEvent>(_ => ShowName());
        // Buildings without a definition skip the lookup, as their BuildingType may be empty.
        if (viewData.IsUsingBalancing)
            _building = _balancingService.GetBuildingDefinition(viewData.BuildingType);

        void ShowName() => BuildingNameText.Value = Translate(viewData.HudHeadlineKey);

        void Offer(Button button, bool isVisible, Action open)
        {
            // A hidden button is bound too; its flag alone decides whether the player can reach
            // it.
            bindings.BindButton(button, open);
            button.GameObject.SetActive(isVisible);
        }
    }

    /// <summary>What the HUD shows of one building.</summary>
    public sealed record BuildingHudModel
    {
        /// <summary>
        /// Read only when IsUsingBalancing is set, and then it must name a building that has a
        /// definition.
        /// </summary>
        public string BuildingType { get; init; } = "";
        /// <summary>
        /// The one value that a caller must give. The others default to zero, false or empty, so a
        /// caller names only the buttons it wants shown.
        /// </summary>
        public required string HudHeadlineKey { get; init; }
        public int MaxLevel { get; init; }
        public int Level { get; init; }
        public bool InfoButtonVisible { get; init; }
        public bool UpgradeButtonVisible { get; init; }
        public bool BuildButtonVisible { get; init; }
        public bool OpenButtonVisible { get; init; }
        public bool LevelSectionVisible { get; init; }
        public bool OpenInboxVisible { get; init; }
        public bool OpenShopVisible { get; init; }
        public bool OpenDiaryVisible { get; init; }

        /// <summary>The building has a definition, which <see cref="BuildingType"/> names.</summary>
        public bool IsUsingBalancing { get; init; }
        public bool OpenMysteryChestVisible { get; init; }
        public bool OpenTraderVisible { get; init; }
        public bool OpenPetsVisible { get; init; }
        public bool OpenFriendErrandsVisible { get; init; }
        public bool OpenCookingVisible { get; init; }
        public bool OpenCraftingVisible { get; init; }
    }
}
