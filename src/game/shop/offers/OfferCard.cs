/*
 * Connects an offer to its purchase action and, if it is timed, refreshes the countdown once per
 * second until the offer is over. Subclasses call Sell from their Init and may override
 * DescribeTimeLeft to word the countdown differently.
 */
using ORV.Extensions;
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>The card of a special offer. It counts a timed one down, and takes it off the shelf when its time is up.</summary>
public abstract class OfferCard : BaseShopComponent
{
    public Text BundleName = null!;
    public Text PriceText = null!;
    public Text OldPriceText = null!;
    public GameObject TimerContainer = null!;
    public Text TimeRemainingText = null!;

    private BasePaymentOffer _offer = null!;

    protected void Sell(BasePaymentOffer offer, Action purchase)
    {
        _offer = offer;
        Sell(offer.Type, purchase);
        TimerContainer.SetActive(offer.IsTimedOffer());
        if (!offer.IsTimedOffer())
            return;

        // Fills the text now instead of leaving it blank or stale until the first tick.
        UpdateRemainingTime();
        Listen(TriggerType.OncePerSecondRealTime, OnOncePerSecondRealTime);
    }

    protected virtual string DescribeTimeLeft(PaymentProduct product) =>
        PaymentOfferService.GetRemainingTime(product).ToShortestFormattedTimeString();

    private void OnOncePerSecondRealTime(float time)
    {
        UpdateRemainingTime();
        if (!PaymentOfferService.IsOver(_offer))
            return;

        // Listening ends before the removal, because removing a bundle or building offer publishes
        // the catalogue, and another tick would do so again.
        StopListening();
        PaymentOfferService.RemovePaymentOfferFromModel(_offer);
    }

    private void UpdateRemainingTime() => TimeRemainingText.Value = DescribeTimeLeft(_offer.Product);
}
