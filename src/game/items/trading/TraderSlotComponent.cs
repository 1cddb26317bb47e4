/*
 * Draws one trader slot and passes taps on. SetData derives a state from the slot, switches the
 * card's roots by it and, if there is an offer, fills in item and prices; from then on each
 * published CharacterModel makes it check again whether the shells suffice. A tap never buys
 * directly: it opens the item's popup, or for a locked slot a confirmation that ends in
 * TraderService.UnlockSlot. TraderView takes the cards from a pool, so SetData has to set
 * everything that an earlier slot may have left behind.
 */
namespace ORV.Views;

/// <summary>One card on the trader's table: an offer with its price, a sold one, or a place that gems would open.</summary>
public sealed class TraderSlotComponent : Component
{
    public InventoryItemSlot ItemSlot = null!;

    /// <summary>Takes every tap; the other buttons only show prices.</summary>
    public Button MainButton = null!;
    public Button BuyButton = null!;
    public Button BuyPremiumButton = null!;
    public Text ShellCostText = null!;
    public Text PremiumCostText = null!;
    public GameObject DiscountContainer = null!;
    public Text DiscountCostText = null!;
    public Image PremiumDiscountIcon = null!;
    public Image ShellDiscountIcon = null!;
    public Text UnlockCostText = null!;
    public GameObject DiscountOfferRoot = null!;
    public Text DiscountOfferText = null!;
    public GameObject PremiumRoot = null!;
    public GameObject NormalRoot = null!;
    public GameObject LockedRoot = null!;
    public GameObject SoldOutRoot = null!;
    public GameObject ItemRoot = null!;
    public GameObject InfoEdge = null!;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;

    /// <summary>
    /// Kept for OnCharacterModelChanged, which is told of the character but not of a slot. Null
    /// until the first SetData.
    /// </summary>
    private TraderSlot? _slotData;

    /// <summary>What a card shows.</summary>
    public enum TraderSlotState { Locked, Soldout, Available }

    /// <summary>
    /// Looked up at each use and not stored, so prices follow the model that TradersModel holds at
    /// that moment.
    /// </summary>
    private TraderModel Trader => _traderService.GetTraderModel(TraderService.TraderTypeShells);

    /// <summary>An open slot that the server has left empty counts as sold out.</summary>
    public static TraderSlotState GetStateFromSlotData(TraderSlot slot) => slot switch
    {
        { HasBeenUnlocked: false } => TraderSlotState.Locked,
        { Offer.IsSoldOut: false } => TraderSlotState.Available,
        _ => TraderSlotState.Soldout,
    };

    public void SetData(TraderSlot slot)
    {
        _messageBroker.Sub<CharacterModel>(OnCharacterModelChanged);
        _slotData = slot;
        MainButton.OnClick.SetListener(() => OnSlotClicked(slot));

        var state = GetStateFromSlotData(slot);
        NormalRoot.SetActive(state == TraderSlotState.Available);
        InfoEdge.SetActive(state == TraderSlotState.Available);
        SoldOutRoot.SetActive(state == TraderSlotState.Soldout);
        LockedRoot.SetActive(state == TraderSlotState.Locked);
        // A sold item stays visible, made unusable below, while an open slot without an offer
        // shows none.
        ItemRoot.SetActive(state != TraderSlotState.Locked && slot.Offer is not null);
        UnlockCostText.Value = $"{_traderService.GetNextTraderSlotCost(Trader)}";
        // OfferOf throws on an empty slot; the state on the left guards it, since Available is
        // only given when there is an offer.
        PremiumRoot.SetActive(state == TraderSlotState.Available && IsPrecious(TraderService.OfferOf(slot).Item));
        // A missing offer would compare as unequal to 0 and switch the badge on, so here too the
        // state has to be tested.
        DiscountOfferRoot.SetActive(state == TraderSlotState.Available && slot.Offer?.DiscountPercentage != 0);
        // Slots without an offer stop here, as all price calculations below need one.
        if (slot.Offer is not { } offer)
            return;

        ItemSlot.Init(offer.Item, new InventoryItemSlot.ScreenData { PlayAnimation = false, ShowItemName = true });
        ItemSlot.ToggleUsable(!offer.IsSoldOut);
        SetPrice(slot, offer);
        SetDiscountPrice(slot, offer);
        UpdateAffordability();
    }

    /// <summary>
    /// A locked slot leads to the unlock dialog and an unsold offer to its details; a sold or empty
    /// slot ignores the tap.
    /// </summary>
    public void OnSlotClicked(TraderSlot slot)
    {
        if (!slot.HasBeenUnlocked)
            UnlockSlot(slot);
        else if (slot.Offer is { IsSoldOut: false })
            _uiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(slot));
    }

    /// <summary>
    /// Decides only about PremiumRoot. Whether the price is in gems is a separate matter, set by
    /// the offer's IsPremiumOffer.
    /// </summary>
    private static bool IsPrecious(InventoryItemModel item) =>
        item.ItemDefinition.IsPremium || item.GetRarity() == BalancingModel.ItemRarity.Legendary;

    private void SetPrice(TraderSlot slot, TraderOffer offer)
    {
        BuyPremiumButton.GameObject.SetActive(offer.IsPremiumOffer);
        BuyButton.GameObject.SetActive(!offer.IsPremiumOffer);
        PremiumCostText.Value = $"{_traderService.CalculatePremiumItemBuyValueWithDiscount(Trader, slot)}";
        ShellCostText.Value = $"{_traderService.CalculateCurrencyItemBuyValueWithDiscount(Trader, slot)}";
    }

    private void SetDiscountPrice(TraderSlot slot, TraderOffer offer)
    {
        // The former price has to be in the currency that the offer is sold for, as it stands
        // beside the reduced one.
        int formerPrice = offer.IsPremiumOffer
            ? _traderService.CalculatePremiumItemBuyValueWithoutDiscount(Trader, slot)
            : _traderService.CalculateCurrencyItemBuyValueWithoutDiscount(Trader, slot);
        DiscountContainer.SetActive(offer.DiscountPercentage > 0);
        DiscountCostText.Value = $"{formerPrice}";
        DiscountOfferText.Value = _localizationService.GetFormattedString("Trader.OnSale", offer.DiscountPercentage);
        PremiumDiscountIcon.GameObject.SetActive(offer.IsPremiumOffer);
        ShellDiscountIcon.GameObject.SetActive(!offer.IsPremiumOffer);
    }

    private void OnCharacterModelChanged(CharacterModel character) => UpdateAffordability();

    private void UpdateAffordability()
    {
        if (_slotData?.Offer is null || !GameObject.ActiveInHierarchy)
            return;

        // Only the shell button is greyed out, by the discounted price. MainButton stays usable,
        // so a player with too few shells can still open the details.
        int price = _traderService.CalculateCurrencyItemBuyValueWithDiscount(Trader, _slotData);
        BuyButton.Interactable = _currencyService.HasSufficientCurrency(Trader.TraderDefinition.Currency, price);
    }

    /// <summary>
    /// The price shown is worked out when the dialog opens; on confirmation UnlockSlot works it out
    /// anew and checks that the slot is still locked.
    /// </summary>
    private void UnlockSlot(TraderSlot slot) => _uiService.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
    {
        Headline = _localizationService.GetTranslation("Trader.SlotConfirmationHeadline"),
        Message = _localizationService.GetTranslation("Trader.SlotConfirmationText"),
        PositiveButtonText = _localizationService.GetTranslation("Trader.SlotConfirmationYes"),
        NegativeButtonText = _localizationService.GetTranslation("Trader.SlotConfirmationNo"),
        PremiumCost = _traderService.GetNextTraderSlotCost(Trader),
        ShowPremiumHud = false,
        OkAction = () => _traderService.UnlockSlot(Trader, slot.SlotId),
    });
}
