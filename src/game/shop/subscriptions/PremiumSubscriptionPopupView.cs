/*
 * Shows one subscription offer as a popup and handles what becomes of it. OnScreenShow writes the
 * texts from the offer in the view data. A purchase runs the caller's optional callback and then
 * the gem animation, which is handed Close as its follow-up. A product that is missing from the
 * store is logged and closes the popup. Both endings lead through Close, which also marks the
 * offer as seen.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>The popup of a subscription that is on offer for a while.</summary>
public sealed class PremiumSubscriptionPopupView : TimeBasedPaymentView<PremiumSubscriptionPopupView.PremiumSubscriptionPopupData>
{
    public Text PremiumPerDayText = null!;
    public Text PremiumAmountText = null!;
    public Text DiscountBadgeText = null!;

    protected override BasePaymentOffer Offer => Subscription;

    private PaymentSubscription Subscription => ViewData!.Subscription;

    /// <summary>
    /// Days drops the remainder: 2592000 seconds give 30, 90000 give 1, and anything below 86400
    /// gives 0.
    /// </summary>
    public static int GetDaysFromSeconds(int seconds) => TimeSpan.FromSeconds(seconds).Days;

    public override void Close()
    {
        PaymentOfferService.MarkAsSeen(Offer.OfferId);
        base.Close();
    }

    protected override void OnScreenShow(PremiumSubscriptionPopupData? viewData)
    {
        // Offer reads ViewData and not the parameter, so ViewData must be set before this runs.
        int gems = Offer.Product.Amount;
        PremiumPerDayText.Value = LocalizationService.GetFormattedString(
            "PremiumSubscriptionPopup.premium_per_day", gems, GetDaysFromSeconds(Subscription.Duration));
        PremiumAmountText.Value = $"{gems}";
        DiscountBadgeText.Value =
            LocalizationService.GetFormattedString("PremiumSubscriptionPopup.discount", Subscription.Discount);
        base.OnScreenShow(viewData);
    }

    protected override void OnProductMissing(List<ProductWrapper> products)
    {
        LoggingService.LogError(
            $"Trying to access an invalid subscription of type='{Offer.Type}' with product id='{Offer.Product.Code}'. "
            + $"received Payment Ids='{PaymentOfferService.GetPaymentProductIdsAsString(products)}'. "
            + $"Received Backend Ids='{PaymentOfferService.GetBackendPremiumProductIdsAsString()}'. Closing popup.");
        Close();
    }

    protected override void OnOfferPurchased()
    {
        ViewData!.OnSubscriptionPurchased?.Invoke();
        ShowPremiumPurchasedAnimation(Offer.Product.Amount, Close);
    }

    /// <summary>The offer, and who wants to know when it has been bought.</summary>
    public sealed record PremiumSubscriptionPopupData(PaymentSubscription Subscription, Action? OnSubscriptionPurchased = null);
}
