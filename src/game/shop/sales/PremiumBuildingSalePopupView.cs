/*
 * Shows one building offer and carries its purchase through in two steps. OnScreenShow turns away
 * an offer that is missing or no longer of use; otherwise it binds the buttons, fills in the texts
 * and starts a tick that refreshes the countdown each second. PurchaseProduct checks the gems and
 * hands the offer to PaymentOfferService, whose answer arrives in OnPurchaseComplete, where
 * CampService upgrades the building. Offer and Building read ViewData anew at each use, so they
 * work only while there is view data.
 */
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.BuildingDefinition;
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>Sells the next level of a building for fewer gems, and shows what that level adds.</summary>
public sealed class PremiumBuildingSalePopupView : BaseDataView<PaymentBuildingOffer>
{
    public Button CloseButton = null!;
    public Button PurchaseButton = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;
    public Text Headline = null!;
    public Text Description = null!;
    public Text UndiscountedPrice = null!;
    public Text DiscountedPrice = null!;
    public Text DiscountPercentage = null!;
    public Text TimeRemainingText = null!;
    public Image NextLevelImage = null!;
    public GameObject StorageGroup = null!;
    public GameObject ShelterGroup = null!;
    public GameObject WaterSupplyGroup = null!;
    public Text FunctionValue = null!;

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly PaymentOfferService _paymentOfferService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;

    private PaymentBuildingOffer Offer => ViewData!;

    private BuildingDefinition Building => _balancingService.GetBuildingDefinition(Offer.Building);

    public void Close() => UiService.Hide(ScreenType.PremiumBuildingSalePopup);

    public override void OnScreenHide() => PremiumCurrencyHud.HideView();

    protected override void OnScreenShow(PaymentBuildingOffer? viewData)
    {
        if (viewData is null || !_paymentOfferService.IsOfUse(viewData))
        {
            Close();
            // A building that has already reached the offered level is no error: for an offer of
            // level 4 and a building at level 4, 4 > 4 is false and nothing is logged. At level 3
            // the same offer is logged as invalid.
            if (viewData is null)
                LoggingService.LogError("Opened PremiumBuildingSalePopupView without offer");

            // The card of a level that has just been bought can be clicked once more before the answer takes it away.
            else if (viewData.BuildingLevel > _campService.GetBuildingLevel(Building))
                LoggingService.LogError($"Opened invalid building offer: {viewData.Type}");
            return;
        }

        PremiumCurrencyHud.ShowView();
        Subscribe<UiService>().BindButton(CloseButton, Close).BindButton(PurchaseButton, PurchaseProduct);
        _paymentOfferService.MarkAsSeen(Offer.OfferId);
        Listen(TriggerType.OncePerSecondRealTime, UpdatePerSecond);
        // The first update is made by hand, so that countdown and button are right at once and not
        // a second later.
        UpdatePerSecond(0);
        DisplayOfferData();
    }

    private void DisplayOfferData()
    {
        var (building, level) = (Building, Offer.BuildingLevel);
        // Levels is looked up by the level on sale, which must exist there, since the indexer
        // throws for a missing key.
        var next = building.Levels[level];
        NextLevelImage.Sprite = _links.Get<SpecialBuildingOfferResourceLink>(Offer.Type)?.BuildingOfferSprite;
        Description.Value = LocalizationService.GetFormattedString("PremiumBuildingSalePopup.Description", level);
        DiscountPercentage.Value =
            LocalizationService.GetFormattedString("PremiumBuildingSalePopup.DiscountPercentage", Offer.Discount);
        UndiscountedPrice.Value = $"{next.Premium}";
        // PurchaseProduct checks the gems against this same calculation, so the price shown and
        // the price checked agree.
        DiscountedPrice.Value = $"{_campService.GetRequiredPremium(building, Offer)}";
        TimeRemainingText.GameObject.SetActive(Offer.IsTimedOffer());

        StorageGroup.SetActive(building.Category == BuildingCategory.Storage);
        ShelterGroup.SetActive(building.Category == BuildingCategory.Shelter);
        WaterSupplyGroup.SetActive(building.Category == BuildingCategory.Water);
        FunctionValue.GameObject.SetActive(
            building.Category is BuildingCategory.Storage or BuildingCategory.Shelter or BuildingCategory.Water);
        // Shows the gain over the level before, not the total: a Function of 500 after one of 300
        // gives "+200". Without an earlier level 0 is subtracted, and the full value appears.
        FunctionValue.Value = $"+{next.Function - (building.Levels.GetValueOrDefault(level - 1)?.Function ?? 0)}";
        Headline.Value = Translate(building.Category switch
        {
            BuildingCategory.Storage => "PremiumBuildingSalePopup.HeadlineStorage",
            BuildingCategory.Shelter => "PremiumBuildingSalePopup.HeadlineShelter",
            BuildingCategory.Water => "PremiumBuildingSalePopup.HeadlineWatersupply",
            _ => $"Buildings.Type_{building.Type}",
        });
    }

    private void UpdatePerSecond(float delta)
    {
        TimeRemainingText.Value = _paymentOfferService.DescribeEnd(Offer.Product);
        // Set anew each second, so that the button locks while the popup stands open when the
        // offer runs out.
        PurchaseButton.Interactable = !_paymentOfferService.IsOver(Offer);
    }

    private void PurchaseProduct()
    {
        if (_currencyService.HasEnoughPremium(_campService.GetRequiredPremium(Building, Offer)))
            _paymentOfferService.PurchasePremiumOffer(Offer, OnPurchaseComplete);
    }

    private void OnPurchaseComplete(bool success)
    {
        // Both are taken out before Close, so that nothing after it depends on ViewData, which the
        // two properties read.
        var (building, offer) = (Building, Offer);
        Close();
        if (success)
            _campService.UpgradeBuildingWithPremium(building, offer);
        else
            LoggingService.LogError($"Unable to buy premium building offer: {offer.Type}");
    }
}
