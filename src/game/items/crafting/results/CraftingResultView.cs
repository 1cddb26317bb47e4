/*
 * Fills the result screen from a crafting session and handles what follows: collecting the item,
 * or rerolling it for premium currency or after a video. OnScreenShow keeps the session, and
 * RefreshView derives the display from it. Both kinds of reroll end in Reroll, which listens for
 * ItemLootEvent and sends the request. Loot of the expected type is stored in the session, which
 * then goes to the slot machine screen; that screen shows this one again with the same session.
 */
using ORV.Helpers;
using ORV.Objectives.Events;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Views;

/// <summary>Presents a crafted item, which the player takes, or rolls again for gems or a video.</summary>
public sealed class CraftingResultView : BaseDataView<CraftingModel.ViewSession>
{
    public CurrencyHudView PremiumHud = null!;
    public ItemRarityColorsResourceLink DurabilityColorScheme = null!;
    public CombatActionComponent CombatActions = null!;
    public ItemNameComponent NameComponent = null!;
    public InventoryItemSlot ItemSlotToPresent = null!;
    public GameObject DurabilityContainer = null!;
    public GameObject HealthContainer = null!;
    public GameObject RepairContainer = null!;
    public Text DurabilityText = null!;
    public ModifierComponent ModifierComponent = null!;
    public GameObject MaterialMessage = null!;
    public GameObject CombatActionContainer = null!;
    public Text PremiumCostText = null!;
    public Button CollectButton = null!;
    public Button RerollButton = null!;
    public Text ItemDescriptionText = null!;
    public Text HealthRestoreText = null!;
    public Text RepairText = null!;

    /// <summary>Holds the video's button, which switches itself on and off.</summary>
    public GameObject VideoContainer = null!;
    public VideoAdComponent VideoAdComponent = null!;

    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    /// <summary>
    /// The same object travels to the slot machine view and back, so a change to its Item is seen
    /// by both screens.
    /// </summary>
    private CraftingModel.ViewSession _session = null!;

    /// <summary>
    /// The signature that the premium and the freemium request of CraftingService share, so that
    /// Reroll can run either.
    /// </summary>
    private delegate void RerollRequest(CraftingRecipeModel recipe, InventoryItemModel item, Action onSuccess, Action onFailure);

    private int RerollCost => ModelCache.Get<BalancingModel>().CostCraftingReroll;

    private bool IsRerollable => _session.Recipe.Definition.Rerollable;

    /// <summary>
    /// False without an item, so a collected session never leads to a question.
    /// </summary>
    private bool IsWorthAsking => _session.Item is { } item && _inventoryService.IsRerollConfirmationRequired(item);

    public override void OnScreenActive() => _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.RewardingJingle);

    public override void OnScreenHide()
    {
        PremiumHud.HideView();
        VideoAdComponent.HideView();
    }

    /// <summary>
    /// Needs _session, so OnScreenShow sets that first. Without an item the buttons are still set
    /// up, but the item's fields keep their values.
    /// </summary>
    public void RefreshView()
    {
        PremiumCostText.Value = $"{RerollCost}";
        RerollButton.Interactable = IsRerollable;
        RerollButton.GameObject.SetActive(IsRerollable);
        PremiumHud.GameObject.SetActive(IsRerollable);
        SetupVideoAdComponent();
        if (_session.Item is { } item)
            SetupItemData(item);
    }

    public void OnCollect()
    {
        if (_session.Item is { } item)
            _lootFeedbackService.SpawnLootFeedback(item);
        // Cleared after the feedback has used it. RefreshView and IsWorthAsking both allow for a
        // session without an item.
        _session.Item = null;
        UiService.Hide(ScreenType.CraftResult);
    }

    public void OnPremiumRerollClicked()
    {
        // An item that needs confirmation leads to the question, whose answer runs PremiumReroll;
        // otherwise the reroll starts at once if the server can be reached.
        if (IsWorthAsking)
        {
            var question = CreateQuestion("CraftingResultView.Reroll", PremiumReroll);
            // Set here because CreateQuestion also serves the video, which costs no gems.
            question.PremiumCost = RerollCost;
            UiService.Show(ScreenType.Confirmation, question);
        }
        else if (_connection.IsOnlineAndHasServerConnection())
        {
            PremiumReroll();
        }
        else
        {
            UiService.Show(ScreenType.Connect);
        }
    }

    public void OnVideoAddWatched(bool success)
    {
        // Set up again whether or not the video succeeded; a reroll follows success alone.
        SetupVideoAdComponent();
        if (success)
            FreemiumReroll();
    }

    protected override void OnScreenShow(CraftingModel.ViewSession? viewData)
    {
        _session = viewData ?? throw new ArgumentNullException(nameof(viewData));
        Subscribe<UiService>().BindButton(CollectButton, OnCollect).BindButton(RerollButton, OnPremiumRerollClicked);
        VideoAdComponent.ShowView();
        PremiumHud.ShowView();
        RefreshView();
    }

    /// <summary>
    /// The question is built anew on each call, since whether one is needed depends on the
    /// session's current item. Null means that no question is passed on.
    /// </summary>
    private void SetupVideoAdComponent() =>
        VideoAdComponent.UpdateView(OnVideoAddWatched, IsWorthAsking ? CreateQuestion("VideoAd.Watch", FreemiumReroll) : null);

    private UiDataPopupConfirmation CreateQuestion(string answerKey, Action reroll) =>
        UiDataPopupConfirmation.ItemRerollConfirmationPopupData(
            LocalizationService, answerKey, reroll, () => UiService.Hide(ScreenType.Confirmation));

    private void SetupItemData(InventoryItemModel item)
    {
        var definition = item.ItemDefinition;
        ItemDescriptionText.Value = Translate($"Items.Description_{definition.Type}");
        NameComponent.DisplayItemName(item);
        ItemSlotToPresent.Init(item, new InventoryItemSlot.ScreenData());
        ItemSlotToPresent.SetNewMarker(false);
        ModifierComponent.DisplayAttributes(item);

        // A material shows its message only if it has no durability at all.
        MaterialMessage.SetActive(definition.Category == ItemCategory.Material && item.GetMaxDurability() == 0);
        RepairContainer.SetActive(definition.GetItemSubCategory() == ItemSubCategory.RepairItem);
        RepairText.Value = $"{item.Durability}";
        HealthContainer.SetActive(definition.GetItemSubCategory() == ItemSubCategory.HealItem);
        HealthRestoreText.Value = $"{definition.Heal}";

        // Narrower than the premium button, which needs a rerollable recipe but not an equippable
        // item.
        VideoContainer.SetActive(definition.IsEquippable && IsRerollable);
        CombatActionContainer.SetActive(definition.IsEquippable && item.GetCombatActions().Count > 0);
        CombatActions.DisplayCombatActions(item);
        DurabilityContainer.SetActive(definition.IsEquippable);
        DurabilityText.Value = $"{item.GetMaxDurability()}";
        // Durability above the definition's own maximum takes the colour of the item's rarity.
        // With a definition of 100, an item with 120 is coloured by rarity, and one with exactly
        // 100 stays common.
        DurabilityText.Color = item.GetMaxDurability() > definition.MaxDurability
            ? DurabilityColorScheme.GetColor(item.GetRarity())
            : DurabilityColorScheme.RarityCommon;
    }

    private void PremiumReroll()
    {
        // The request goes out only if the payment succeeds; otherwise the screen stays as it is.
        if (_currencyService.PayWithPremium(RerollCost))
            Reroll(_craftingService.PremiumReroll);
    }

    private void FreemiumReroll() => Reroll(_craftingService.FreemiumReroll);

    private void Reroll(RerollRequest request)
    {
        // Subscribed before the request is sent, so that loot which arrives while the call is
        // still running isn't missed.
        MessageBroker.Sub<ItemLootEvent>(OnRerolledLootReceived);
        UiService.SetSpinnerVisible(true);
        request(_session.Recipe, _session.Item!, EndReroll, OnRerollFailure);
    }

    /// <summary>
    /// Takes the first loot whose type matches the recipe's display item. Other loot leaves the
    /// subscription in place, so the wait goes on.
    /// </summary>
    private void OnRerolledLootReceived(ItemLootEvent loot)
    {
        // An answer that was ahead in the queue may bring other loot.
        if (loot.Item.ItemDefinition.Type != _session.Recipe.GetDisplayItem().Type)
            return;

        // Dropped at the first match, so that later loot of the same type can't replace the item.
        // The session gets the new item before the slot machine opens, because that view reads
        // from it the rarity to stop at.
        MessageBroker.Unsubscribe<ItemLootEvent>(OnRerolledLootReceived);
        UiService.Hide(ScreenType.CraftResult);
        _session.Item = loot.Item;
        UiService.Show(ScreenType.CraftSlotmachine, _session);
    }

    /// <summary>
    /// Serves as the success callback and as the first step after a failure. Once it has run, loot
    /// no longer reaches this view, so the item has to arrive before success is reported.
    /// </summary>
    private void EndReroll()
    {
        UiService.SetSpinnerVisible(false);
        MessageBroker.Unsubscribe<ItemLootEvent>(OnRerolledLootReceived);
    }

    private void OnRerollFailure()
    {
        // The spinner and the subscription go first in either case. If the internet connection is
        // there, the present item simply stays on show.
        EndReroll();
        if (!_connection.HasInternetConnection())
            UiService.Show(ScreenType.Connect);
    }
}
