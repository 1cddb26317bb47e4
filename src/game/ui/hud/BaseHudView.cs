/*
 * Keeps the shared HUD elements in step with the character, inventory, news and hunger data.
 * OnScreenShow subscribes, reads hunger once and shows the sub-views; from then on, model changes
 * and messages drive the private update methods. Dropped loot is sent flying to the element it
 * counts towards, and some kinds hand over an update to go with their arrival. HudView extends
 * these screen methods and calls the base versions first.
 */
using ORV.Helpers;
using ORV.Msgs.Ui;
using LootType = ORV.Views.LootItem.LootTypeEnum;

namespace ORV.Views;

/// <summary>What the HUDs of stages and of the island map share: the player's state, the wealth, and goals for loot.</summary>
public class BaseHudView : BaseView
{
    /// <summary>
    /// Compared with the current hunger itself, not with its share of the maximum.
    /// </summary>
    private const float HungerWarningValue = 80;

    public UiHudBuffsList BuffsList = null!;
    public CurrencyHudView CurrencyHud = null!;
    public CurrencyHudView WaterHud = null!;
    /// <summary>
    /// Neither shown nor hidden here: HudView does both for its own screen.
    /// </summary>
    public ExpBar ExpBar = null!;
    public WaterTimerView WaterTimerView = null!;
    public HudNotification CharacterHudNotification = null!;
    public Slider HitpointsSlider = null!;
    public FractionLabel HitpointsLabel = null!;
    public Slider HungerSlider = null!;
    public FractionLabel HungerLabel = null!;
    public GameObject HungerWarningIcon = null!;
    /// <summary>
    /// Nullable, so RequiredFieldsCheck accepts a HUD without it, and the code that sets it must
    /// allow for null.
    /// </summary>
    public GameObject? InventoryWarningIcon;
    public Image CharacterImage = null!;
    public GameObject HungerContainer = null!;
    public GameObject NoHungerBackground = null!;
    public Button MealButton = null!;
    public GameObject HungerBackground = null!;
    public Text Level = null!;
    public Button InventoryButton = null!;
    public Button ProfileButton = null!;
    /// <summary>
    /// Without a shop button, keys and shells fly to the inventory button instead.
    /// </summary>
    public Button? ShopButton;

    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public override void OnScreenShow()
    {
        Subscribe<InventoryModel>().BindModelChangeAction(_ => UpdateBackpackButton()).Finish();
        Subscribe<ActiveMysteryChestModel>().BindModelChangeAction(_ => UpdateShopHudNotifications()).Finish();
        Subscribe<CharacterModel>().Bind(Level).BindModelChangeAction(OnCharacterModelChanged).Finish();
        Subscribe<NewsFeedModel>().BindModelChangeAction(OnNewsFeedModelChanged).Finish();
        Subscribe<UiService>()
            .BindButton(InventoryButton, ui => ui.Show(ScreenType.Inventory))
            .BindButton(ProfileButton, ui => ui.Show(ScreenType.Profile))
            .BindButton(MealButton, ExplainMeal)
            .Finish();
        Listen<CharacterModel.HungerData>(UpdateHunger);
        Listen<LootDroppedInScene>(OnLootDroppedIntoScene);
        // The listener above only hears of changes, so the present hunger is read once to fill the
        // slider and label from the start.
        UpdateHunger(ModelCache.Get<CharacterModel>().Hunger);

        BuffsList.ShowView();
        CurrencyHud.ShowView();
        WaterHud.ShowView();
        WaterTimerView.ShowView();
    }

    public override void OnScreenActive() => BuffsList.ActivateView();

    /// <summary>
    /// Each sub-view shown in OnScreenShow is hidden here; one added there needs its counterpart.
    /// </summary>
    public override void OnScreenHide()
    {
        BuffsList.HideView();
        CurrencyHud.HideView();
        WaterHud.HideView();
        WaterTimerView.HideView();
    }

    /// <summary>For a HUD with a shop: what its badges count may have changed.</summary>
    protected virtual void UpdateShopHudNotifications() { }

    /// <summary>
    /// Runs at any change to the character, so the shop badges are refreshed along with the
    /// hitpoints.
    /// </summary>
    private void OnCharacterModelChanged(CharacterModel character)
    {
        UpdateShopHudNotifications();
        int maximum = character.AttributeCurrent.MaxHitpoints;
        // The cast prevents integer division: 30 of 120 gives 0.25 rather than 0. A maximum of 0
        // gives an empty bar instead of a division by zero.
        HitpointsSlider.Value = maximum > 0 ? (float)character.Health / maximum : 0;
        // Health below zero is written as 0.
        HitpointsLabel.Show(Math.Max(0, character.Health), maximum);
    }

    private void OnNewsFeedModelChanged(NewsFeedModel news) => CharacterHudNotification.SetAmount(news.UnlockedSkills.Count);

    /// <summary>
    /// A food buff swaps the hunger bar for another background. The method then returns early, so
    /// slider, label and warning icon keep their last values until the buff is gone.
    /// </summary>
    private void UpdateHunger(CharacterModel.HungerData hunger)
    {
        NoHungerBackground.SetActive(hunger.HasFoodBuff);
        HungerBackground.SetActive(!hunger.HasFoodBuff);
        HungerContainer.SetActive(!hunger.HasFoodBuff);
        if (hunger.HasFoodBuff)
            return;

        // Hunger counts upwards, but the bar shows what is left. With 80 of 100, the slider stands
        // at 0.2, the label reads 20/100 and the warning is on, since 80 already reaches the
        // limit.
        HungerSlider.Value = 1 - hunger.Current / hunger.Max;
        HungerLabel.Show(Maths.RoundToInt(hunger.Max - hunger.Current), Maths.RoundToInt(hunger.Max));
        HungerWarningIcon.SetActive(hunger.Current >= HungerWarningValue);
    }

    private void ExplainMeal()
    {
        // Takes the first food buff among the stage buffs; with none, the click does nothing.
        if (ModelCache.Get<CharacterModel>().StageBuffs.Values.FirstOrDefault(buff => buff.BuffDef.IsFoodBuff) is { } meal)
            _tooltipHelper.ShowBuffTooltip(MealButton.ScreenCenter, meal);
    }

    private void UpdateBackpackButton()
    {
        if (ModelCache.Get<InventoryModel>() is { Items.Count: > 0 } inventory)
            InventoryWarningIcon.OrNull()?.SetActive(_inventoryService.IsInventoryExceedingSize(inventory));
    }

    private void OnLootDroppedIntoScene(LootDroppedInScene message)
    {
        // Each kind of loot gets a goal on the HUD and, where a badge or warning depends on it, an
        // update to pass along. Shells, for example, go to the shop button with
        // UpdateShopHudNotifications, while pet shards go to the portrait with no update.
        var loot = message.Data;
        (Component? Goal, Action? Arrived) route = loot.LootType switch
        {
            LootType.MysteryKey or LootType.Shells => (ShopButton.OrNull() ?? InventoryButton, UpdateShopHudNotifications),
            LootType.CoopCoins => (CurrencyHud, UpdateShopHudNotifications),
            LootType.InventoryItem => (InventoryButton, UpdateBackpackButton),
            var kind when kind == LootType.PetShard || loot.IsKnowledgeType => (CharacterImage, null),
            _ => (null, null),
        };
        // Kinds without a route, and goals that no longer exist, are not animated from here.
        if (!route.Goal.Exists())
            return;

        // The goal may have grown faint. Arriving loot changes no watched graphic by itself, so
        // the piece is told to come forward; a goal outside any StepsBack skips this.
        route.Goal.GetComponentInParent<StepsBack>()?.StepForward();
        loot.AnimateToPosition(route.Goal.ScreenCenter, LootItem.GoalPriority.Fallback, route.Arrived);
    }
}
