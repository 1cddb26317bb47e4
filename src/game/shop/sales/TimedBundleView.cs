/*
 * Supplies the bundle as the offer that TimeBasedPaymentView sells, and finishes its purchase in
 * the store: the popup closes, the purchase is announced, and after a delay the server is asked
 * for the inbox.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>The popup of a bundle with a countdown. What is bought in the store comes by mail.</summary>
public abstract class TimedBundleView : TimeBasedPaymentView<PremiumBundlePopupData>
{
    private const float InboxUpdateDelay = 2;

    public BundleGoods Goods = null!;

    protected PaymentBundle Bundle => ViewData!.Bundle;

    protected override BasePaymentOffer Offer => Bundle;

    protected override void OnScreenShow(PremiumBundlePopupData? viewData)
    {
        PaymentOfferService.MarkAsSeen(Bundle.OfferId);
        Goods.Show(Bundle.HighlightedItem, Bundle.Items);
        base.OnScreenShow(viewData);
    }

    protected override void OnOfferPurchased()
    {
        // Taken out before Close, so that the steps after it do not need ViewData.
        var (bundle, purchased) = ViewData!;
        int gems = bundle.Product.Amount;
        CoroutineProvider.StartCoroutine(DelayInboxUpdate());
        Close();
        // The callback is also what adds the gems to the balance. A bundle without gems passes
        // null, so no show of "+0" opens.
        PurchaseCompletePopupView.Announce(UiService, bundle, gems > 0 ? () => ShowPremiumPurchasedAnimation(gems, null) : null);
        purchased?.Invoke();
    }

    private IEnumerator<Wait> DelayInboxUpdate()
    {
        yield return Wait.Seconds(InboxUpdateDelay);
        MessageBroker.Pub(RequestMapping.inboxList(new() { id = 0 }));
    }
}
