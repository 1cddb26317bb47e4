/*
 * Turns a paid chest into items: it sends one request per opening, takes the loot from the answer
 * and shows it piece by piece. The phase decides what happens when the popup becomes active, while
 * the animator sets the pace: triggers start its states, and the callbacks for their start and end
 * fill the slot, grant the item through ChestLoot and bring back the buttons. The price must be
 * taken before the popup is shown, since a refusal pays it back.
 */
using ORV.Combat;
using ORV.Helpers;
using static ORV.Models.BalancingModel;
using static ORV.Services.InventoryService;

namespace ORV.Views;

/// <summary>Opens a chest that has been paid for, and reveals its items one by one at the pace of its animator.</summary>
/// <remarks>Another popup may cover it at any moment: it comes back where it was, and never asks the server twice.</remarks>
public sealed class MysteryChestOpenView : BaseDataView<MysteryChestDefinition>
{
    private const string OpenState = "MysteryOpen";
    private const string ItemState = "MysteryItemShow";
    private const string NoticeIdleState = "BluePrintNotificationIdle";
    private const string OpenChestTrigger = "openChest";
    private const string ShowItemTrigger = "showItem";
    private const string AddShineTrigger = "addShine";
    private const string AddSparkleTrigger = "addSparkle";
    private const string ResetItemTrigger = "resetItem";

    public GameObject Counter = null!;
    public Text CounterText = null!;
    public Button CloseButton = null!;
    public Button NextButton = null!;
    public Button ChestNextButton = null!;
    public Button AgainWithKeysButton = null!;
    public Text AgainKeyCost = null!;
    public Button AgainWithPremiumButton = null!;
    public Text AgainPremiumCost = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;
    public CurrencyHudView KeyCurrencyHud = null!;
    public Text ItemName = null!;
    public Text ItemRarityText = null!;
    public InventoryItemSlot ItemSlot = null!;
    public ItemRarityColorsResourceLink RarityColors = null!;
    public Image ClosedChest = null!;
    public Image OpenedChest = null!;
    public GameObject Legendary = null!;
    public RecipeUnlockNotificationSubview RecipeUnlockNotification = null!;
    public AnimationClipCallbackHelper ClipHelper = null!;

    [Animates(OpenState, ItemState, OpenChestTrigger, ShowItemTrigger, AddShineTrigger, AddSparkleTrigger, ResetItemTrigger)]
    public Animator ChestAnimator = null!;

    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly ItemHelper _itemHelper = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly AudioService _audioService = null!;

    private Phase _phase;
    /// <summary>
    /// Null until the first answer of the server, so it may be read only from the Revealing phase
    /// on.
    /// </summary>
    private ChestLoot _loot = null!;

    /// <summary>
    /// An opening goes from Paid to Asking, then to Revealing or Refused, and EndShow leads back to
    /// Paid. Paid stands first so that a new popup starts with it.
    /// </summary>
    private enum Phase { Paid, Asking, Refused, Revealing }

    private MysteryChestDefinition Chest => ViewData!;

    /// <summary>
    /// Needs a current item: before the first MoveNext the index is -1 and reading Current throws.
    /// </summary>
    private bool IsBlueprint => _loot.Current.ItemDefinition.GetItemSubCategory() == ItemDefinition.ItemSubCategory.Blueprint;

    /// <summary>
    /// Only for items that unlock at least one recipe; the first one counts.
    /// </summary>
    private RecipeDefinition Recipe => _balancingService.GetRecipeDefinition(_loot.Current.ItemDefinition.UnlockRecipes[0]);

    public override void OnScreenPrepare()
    {
        ClipHelper.AnimationStateStartedCallback = AnimationStateStartedCallback;
        ClipHelper.AnimationStateEndedCallback = AnimationStateEndedCallback;
        // The notice reports its states to the same method as the chest, which is how its idle
        // state can bring back the buttons.
        RecipeUnlockNotification.ExternalAnimationStateStartedCallback = AnimationStateStartedCallback;
    }

    /// <summary>
    /// Runs again whenever the popup comes back from under another one. In the Asking phase it does
    /// nothing, because the answer is still on its way and will carry on by itself.
    /// </summary>
    public override void OnScreenActive()
    {
        if (_phase == Phase.Paid)
            OpenChest();
        else if (_phase == Phase.Refused)
            OnCloseButtonPressed();
        else if (_phase == Phase.Revealing)
            Resume();
    }

    /// <summary>
    /// Leaves the phase and the loot alone, since hiding may only mean that another popup covers
    /// this one. Ending the opening is left to EndShow.
    /// </summary>
    public override void OnScreenHide()
    {
        RecipeUnlockNotification.GameObject.SetActive(false);
        UiService.Hide(ScreenType.Tooltip);
        PremiumCurrencyHud.HideView();
        KeyCurrencyHud.HideView();
    }

    /// <summary>
    /// If the popup is destroyed while the answer is outstanding, nothing can be granted yet;
    /// OnLootResultReceived then does it.
    /// </summary>
    public override void OnScreenDestroy() => EndShow();

    /// <summary>Grants what is left of an opening whose popup was dropped unfinished, so that the next starts afresh.</summary>
    public void EndShow()
    {
        if (_phase == Phase.Revealing)
            _loot.GrantRest();
        // A second call, such as the destruction after the close button, finds Paid here and
        // grants nothing again.
        _phase = Phase.Paid;
    }

    protected override void OnScreenShow(MysteryChestDefinition? viewData)
    {
        Subscribe<UiService>()
            .BindButton(CloseButton, OnCloseButtonPressed)
            .BindButton(NextButton, ShowNextItem)
            .BindButton(ChestNextButton, ShowNextItem)
            .BindButton(AgainWithKeysButton, OnAgainButtonPressed)
            .BindButton(AgainWithPremiumButton, OnAgainButtonPressed);
        PremiumCurrencyHud.ShowView();
        KeyCurrencyHud.ShowView();
        ResetAnimatedObjects();
        // On a return in the middle of an opening the payment must not be played again. This works
        // because the phase leaves Paid only later, in OnScreenActive.
        if (_phase != Phase.Paid)
            return;

        ShowPayment(PremiumCurrencyHud, Chest.RequiredPremium);
        ShowPayment(KeyCurrencyHud, Chest.RequiredMysteryKeys);
        var link = _links.Get<MysteryChestShopEntryResourceLink>(Chest.Family)!;
        (ClosedChest.Sprite, OpenedChest.Sprite) = (link.ChestClosed, link.ChestOpened);
        (AgainKeyCost.Value, AgainPremiumCost.Value) = ($"{Chest.RequiredMysteryKeys}", $"{Chest.RequiredPremium}");
    }

    /// <summary>The price was taken before this popup opened; the player sees it leave now.</summary>
    private static void ShowPayment(CurrencyHudView counter, int price)
    {
        // With 40 left after a price of 10, the counter jumps to 50 and then runs down to 40.
        int left = counter.GetShownValue();
        counter.SetValueImmediately(left + price);
        counter.AnimateValue(left);
    }

    private void OpenChest()
    {
        // Set before sending, so that a further OnScreenActive can't send a second request.
        _phase = Phase.Asking;
        UiService.Hide(ScreenType.Tooltip);
        _networkManager.SendMessage(
            RequestMapping.paymentProductBuyMysteryChest(new() { type = Chest.Type }), OnLootResultReceived, OnRefused);
    }

    private void OnLootResultReceived()
    {
        var items = ModelCache.Get<LootResultModel>().Items;
        // A wrong count is only logged, and what has arrived is revealed. With no items at all,
        // Remaining is 0 - (-1) - 1 = 0, so the first ShowNextItem goes straight to the closing
        // buttons.
        if (items.Count != Chest.Multiplier)
            LoggingService.LogError($"Unexpected number of loot items. Actual={items.Count}  Expected={Chest.Multiplier}");

        _loot = new ChestLoot(items, _inventoryService, ModelCache.Get<InventoryModel>());
        _phase = Phase.Revealing;
        // Without a popup there is no animator to pace the reveal, so all items are granted at
        // once and without feedback.
        if (this.Exists())
            ChestAnimator.SetTrigger(OpenChestTrigger);
        else
            _loot.GrantRest();
    }

    private void OnRefused()
    {
        // Gives back both prices, just as OnAgainButtonPressed takes both.
        _currencyService.AddMysteryKeys(Chest.RequiredMysteryKeys);
        _currencyService.AddPremium(Chest.RequiredPremium);
        _phase = Phase.Refused;
        // A covered popup is not closed from here; it keeps the Refused phase, and OnScreenActive
        // closes it once it is back.
        if (UiService.IsVisible(ScreenType.MysteryChestOpen))
            OnCloseButtonPressed();
    }

    private void Resume()
    {
        // The answer is there but no item has been shown yet, so the chest opens from the
        // beginning.
        if (_loot.Index < 0)
        {
            ChestAnimator.SetTrigger(OpenChestTrigger);
            return;
        }

        // Normally set at the end of the opening state, which a resumed reveal skips. An item that
        // was not granted yet is then shown again; one that was granted gives way to the next, or
        // to the buttons if it was the last.
        ChestAnimator.SetTrigger(AddShineTrigger);
        if (!_loot.IsCurrentGranted)
            Reveal();
        else if (_loot.Remaining > 0)
            ShowNextItem();
        else
            UpdateButtons();
    }

    private void AnimationStateStartedCallback(int state)
    {
        if (state == Animator.IdOf(OpenState))
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.OpenChest);
        else if (state == Animator.IdOf(ItemState))
            UpdateDisplayedItem(_loot.Current);

        // The notice opens the popup of a finished blueprint itself, after which this one resumes.
        else if (state == Animator.IdOf(NoticeIdleState) && !_craftingService.IsNewlyUnlocked(Recipe))
            UpdateButtons();
    }

    private void AnimationStateEndedCallback(int state)
    {
        // A state that ends while the popup is hidden must not move the reveal on; Resume picks it
        // up later.
        if (!GameObject.ActiveInHierarchy)
            return;

        if (state == Animator.IdOf(OpenState))
        {
            ChestAnimator.SetTrigger(AddShineTrigger);
            ShowNextItem();
        }
        else if (state == Animator.IdOf(ItemState))
        {
            FinishItem(_loot.Current);
        }
    }

    private void ShowNextItem()
    {
        if (_loot.Remaining == 0)
        {
            UpdateButtons();
            return;
        }

        _loot.MoveNext();
        // A blueprint is granted before it is shown, because the notice after its animation asks
        // the crafting service about the recipe's new state. Other items wait for FinishItem.
        if (IsBlueprint)
            _loot.GrantCurrent(LootFeedbackType.DontShowLootFeedback);
        Reveal();
    }

    private void Reveal()
    {
        // The buttons stay away until the item is finished, so that no press can skip a running
        // animation.
        ShowButtons(next: false, close: false);
        Legendary.SetActive(false);
        // Counts the items still to come: of 8 items the first shows 7, and at the last the
        // counter disappears.
        Counter.SetActive(_loot.Remaining > 0);
        CounterText.Value = $"{_loot.Remaining}";
        ChestAnimator.SetTrigger(ShowItemTrigger);
        ChestAnimator.SetTrigger(AddSparkleTrigger);
    }

    /// <summary>
    /// Called when the item state starts, not from Reveal, so that the slot changes in step with
    /// the animation.
    /// </summary>
    private void UpdateDisplayedItem(InventoryItemModel item)
    {
        var rarity = item.GetRarity();
        ItemSlot.Init(item, new() { ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip });
        ItemName.Value = _itemHelper.GetFullItemName(item);
        ItemRarityText.Value = _itemHelper.GetRarityTranslation(rarity);
        ItemRarityText.Color = RarityColors.GetColor(rarity);
        Legendary.SetActive(rarity == ItemRarity.Legendary);
        // The comparison relies on the order of ItemRarity: Epic and everything above it gets the
        // jingle.
        _audioService.PlaySfxFromUiResourceLink(
            rarity >= ItemRarity.Epic ? SfxConstants.SfxResource.RewardingJingle : SfxConstants.SfxResource.Pickup);
    }

    private void FinishItem(InventoryItemModel item)
    {
        if (item.AutoSell)
        {
            HandleAutoSellLoot(item);
        }
        else if (IsBlueprint)
        {
            PlayBlueprintUnlockNotification();
        }
        else
        {
            _loot.GrantCurrent(LootFeedbackType.ShowLootFeedback);
            UpdateButtons();
            _petService.TryOpenPetUnlockScreen();
        }
    }

    private void HandleAutoSellLoot(InventoryItemModel item)
    {
        // What follows the sale: the recipe notice if part of a blueprint stack was consumed,
        // otherwise the buttons.
        Action then = IsBlueprint && item.AutoConsumedCount > 0 ? PlayBlueprintUnlockNotification : UpdateButtons;
        // The sale is played only if something remains: with a Count of 3, an AutoConsumedCount of
        // 1 plays it, while 3 goes straight on.
        if (item.AutoConsumedCount >= item.Count)
        {
            then();
            return;
        }

        // Has to be set before the animation starts, as the slot is to call it on the way.
        ItemSlot.AutoSellMidTransitionAction = then;
        ItemSlot.PlayAutoSellAnimation();
    }

    private void PlayBlueprintUnlockNotification()
    {
        // A recipe that was unlocked before and is not new needs no notice. In the other cases the
        // buttons come back later, through the notice's idle state or through Resume.
        if (!_craftingService.IsNewlyUnlocked(Recipe) && _craftingService.IsUnlocked(Recipe))
        {
            UpdateButtons();
            return;
        }

        RecipeUnlockNotification.GameObject.SetActive(true);
        RecipeUnlockNotification.Init(Recipe, showFloatingBlueprint: false);
    }

    private void UpdateButtons() => ShowButtons(next: _loot.Remaining > 0, close: _loot.Remaining == 0);

    private void ShowButtons(bool next, bool close)
    {
        NextButton.GameObject.SetActive(next);
        ChestNextButton.GameObject.SetActive(next);
        CloseButton.GameObject.SetActive(close);
        AgainWithPremiumButton.GameObject.SetActive(close && Chest.IsPremiumChest());
        // Too little premium currency only disables this button, whereas the one for keys below is
        // hidden altogether.
        AgainWithPremiumButton.Interactable = _currencyService.HasSufficientPremium(Chest.RequiredPremium);
        AgainWithKeysButton.GameObject.SetActive(
            close && Chest.IsFreeChest() && _currencyService.HasSufficientMysteryKeys(Chest.RequiredMysteryKeys));
    }

    private void ResetAnimatedObjects()
    {
        ShowButtons(next: false, close: false);
        Counter.SetActive(false);
        Legendary.SetActive(false);
    }

    private void OnAgainButtonPressed()
    {
        // Both balances are checked before either is charged, so that a shortage of one can't
        // leave the other already paid.
        if (!_currencyService.HasSufficientMysteryKeys(Chest.RequiredMysteryKeys)
            || !_currencyService.HasSufficientPremium(Chest.RequiredPremium))
        {
            return;
        }

        _currencyService.PayWithMysteryKeys(Chest.RequiredMysteryKeys);
        _currencyService.PayWithPremium(Chest.RequiredPremium);
        ResetAnimatedObjects();
        ChestAnimator.SetTrigger(ResetItemTrigger);
        OpenChest();
    }

    private void OnCloseButtonPressed()
    {
        // Has to come with the hiding: it grants what is left and returns to Paid, so that the
        // next show starts a new opening.
        EndShow();
        UiService.Hide(ScreenType.MysteryChestOpen);
    }
}
