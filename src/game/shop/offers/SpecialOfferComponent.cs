/*
 * Shows a bundle's items, gems and price, and routes a click to one of three ways of buying. Init
 * has to come first, because it stores the bundle and the resource link that the click handler
 * reads. A detail popup set in the link takes precedence; otherwise a gem bundle asks for
 * confirmation and a real money bundle goes to the payment wrapper. Countdown and removal are
 * inherited from OfferCard.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>The card of a bundle. It leads to the bundle's own popup, or sells it on the spot if there is none.</summary>
public sealed class SpecialOfferComponent : OfferCard
{
    public Text OneTimeOfferText = null!;
    public GameObject DiscountRoot = null!;
    public GameObject GemIcon = null!;

    /// <summary>The tiles that show the bundle's items with their counts, the best piece first.</summary>
    public List<InventoryItemSlot> ItemSlots = [];

    public GameObject IncludedGems = null!;
    public Text IncludedGemsText = null!;

    [Inject] private readonly ResourceLinkingService _links = null!;

    private PaymentBundle _bundle = null!;
    private SpecialOfferResourceLink _resourceLink = null!;

    /// <param name="productWrapper">None for a bundle that costs gems, or that the store does not know.</param>
    public void Init(PaymentBundle bundle, ProductWrapper? productWrapper)
    {
        _bundle = bundle;
        _resourceLink = _links.Get<SpecialOfferResourceLink>(bundle.Type)!;
        Sell(bundle, OnPurchaseClicked);
        OneTimeOfferText.Value = LocalizationService.GetTranslation("PaymentShop.UniqueOffer");
        OneTimeOfferText.GameObject.SetActive(bundle.IsOneTimeOffer());
        BundleName.Value = LocalizationService.GetTranslation(_resourceLink.BundleNameLocaKey);
        SetupCountText();
        SetupPrice(productWrapper);
    }

    public void OnPurchaseClicked()
    {
        // A linked screen wins even if the bundle has a price of its own; the kind of price
        // matters only when no screen is selected.
        if (_resourceLink.Screen.HasValidSelection() && _resourceLink.Screen.GetSelection() is not ScreenType.None and var screen)
        {
            OpenBundleDetailPopup(screen);
        }
        else if (_bundle.IsDiamondOffer())
        {
            OpenPurchaseConfirmation();
        }
        else if (_bundle.IsRealMoneyOffer())
        {
            PaymentWrapper.PurchaseProduct(_bundle.Product.Code, "");
        }
        else
        {
            LoggingService.LogError(
                $"{_bundle.Type} purchase can not be handled. No popup set, neither a diamond nor a real money offer");
        }
    }

    /// <summary>
    /// Replaces the bare time of the base class with a localized sentence around it.
    /// </summary>
    protected override string DescribeTimeLeft(PaymentProduct product) => PaymentOfferService.DescribeEnd(product);

    private void SetupCountText()
    {
        // The highlighted item leads, and OfType drops it when it is null, so a bundle without one
        // starts with its ordinary items.
        var items = _bundle.Items.Prepend(_bundle.HighlightedItem).OfType<InventoryItemModel>().ToList();
        var look = new InventoryItemSlot.ScreenData
        {
            BackgroundType = InventoryItemSlot.ItemBackground.Square,
            PlayAnimation = false,
            ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip,
        };
        // Surplus slots are hidden and surplus items are left out. With four slots, a highlighted
        // item and two others fill three tiles and the fourth is switched off.
        foreach (var (index, slot) in ItemSlots.Index())
        {
            slot.GameObject.SetActive(index < items.Count);
            if (index < items.Count)
                slot.Init(items[index].ItemDefinition, look, items[index].Count);
        }

        IncludedGems.SetActive(_bundle.Product.Amount > 0);
        IncludedGemsText.Value = $"{_bundle.Product.Amount}";
    }

    private void SetupPrice(ProductWrapper? product)
    {
        // The discount shows only for a real reduction: 120 instead of 200 displays it, 200
        // instead of 200 does not.
        DiscountRoot.SetActive(_bundle.PremiumCost < _bundle.PremiumRegularCost);
        GemIcon.SetActive(_bundle.IsDiamondOffer());
        OldPriceText.Value = $"{_bundle.PremiumRegularCost}";
        // A gem bundle needs no store product. Any other stays unclickable without one, even if a
        // popup is linked, and its price then reads "-".
        PurchaseButton.Interactable = _bundle.IsDiamondOffer() || product is not null;
        PriceText.Value = _bundle.IsDiamondOffer() ? $"{_bundle.PremiumCost}" : product?.LocalizedPrice ?? "-";
        if (!_bundle.IsDiamondOffer() && !_bundle.IsRealMoneyOffer())
        {
            LoggingService.LogError(
                $"{_bundle.Type} can neither be bought with diamond (PremiumCost == 0) nor real money (no proudct code)");
        }
    }

    private void OpenBundleDetailPopup(ScreenType screen)
    {
        // These screens are opened with PremiumBundlePopupData. A further screen set in a resource
        // link must be added here too, or a click merely logs an error.
        if (screen is ScreenType.PremiumBundlePopup or ScreenType.PremiumMachetePopup or ScreenType.PremiumPetSalePopup
            or ScreenType.PremiumOtterSalePopup or ScreenType.PremiumPetFoodSalePopup)
        {
            UiService.Show(screen, new PremiumBundlePopupData(_bundle));
        }
        else
        {
            LoggingService.LogError($"No logic implemented to open {screen} for {_bundle.Type}");
        }
    }

    private void OpenPurchaseConfirmation()
    {
        // The local copy ties the confirmation to the bundle that was asked about, even if Init
        // gives this card another one before the player answers.
        var bundle = _bundle;
        var question = UiDataPopupConfirmation.GeneralPurchaseConfirmation(
            LocalizationService,
            () => PaymentOfferService.PurchaseBundle(bundle),
            cancelAction: null,
            BundleName.Value);
        // This sets the price for the question; the charge itself happens in PurchaseBundle, which
        // checks again whether the offer's time ran out while the dialog was open.
        question.PremiumCost = bundle.PremiumCost;
        UiService.Show(ScreenType.Confirmation, question);
    }
}
