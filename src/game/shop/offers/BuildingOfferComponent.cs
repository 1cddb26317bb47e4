/*
 * Fills an offer card for a building upgrade from the building's definition and the offer, and
 * leaves the countdown and the removal at its end to OfferCard.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>The card of a building's next level at a discount.</summary>
public sealed class BuildingOfferComponent : OfferCard
{
    public Text DiscountText = null!;

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CampService _campService = null!;

    public void Init(PaymentBuildingOffer buildingOffer)
    {
        var building = _balancingService.GetBuildingDefinition(buildingOffer.Building);
        // A click spends nothing yet; it opens the sale popup and hands it the offer.
        Sell(buildingOffer, () => UiService.Show(ScreenType.PremiumBuildingSalePopup, buildingOffer));
        DiscountText.Value = LocalizationService.GetFormattedString("PaymentShop.SaveDiscount", buildingOffer.Discount);
        BundleName.Value = LocalizationService.GetFormattedString(
            "PaymentShopProduct.BuildingUpgradeOfferHeadline",
            LocalizationService.GetTranslation($"Buildings.Type_{building.Type}"),
            buildingOffer.BuildingLevel);
        // The same method gives both prices: the regular one without the offer, the reduced one
        // with it.
        OldPriceText.Value = $"{_campService.GetRequiredPremium(building)}";
        PriceText.Value = $"{_campService.GetRequiredPremium(building, buildingOffer)}";
    }
}
