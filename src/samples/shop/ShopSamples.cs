/*
 * Puts the shop and the popups around a purchase into set states. The shop samples change the
 * catalogue or the subscriptions first and open a tab last, while the plain popups just show a
 * data object. Buying goes one step further: it runs the steps of Gems and then starts a purchase.
 */
using static ORV.Views.PaymentShopView;

namespace ORV.Samples;

/// <summary>The three tabs of the shop, and a purchase under way.</summary>
public sealed class PaymentShopSample() : ShopSample(ScreenType.PaymentShop)
{
    public IEnumerator<Wait> Gems() => Open(ShopTab.Premium);

    public IEnumerator<Wait> LastPack()
    {
        // Keeps the first product: of five, the four from index 1 on are removed. The list must
        // not be empty, as the count would then be -1. With no yield in this method, the removal
        // happens at the call, before the returned steps run.
        Catalogue.Products.RemoveRange(1, Catalogue.Products.Count - 1);
        return Open(ShopTab.Premium);
    }

    public IEnumerator<Wait> Offers()
    {
        Catalogue.Bundles.RemoveAll(bundle => bundle.IsTimedOffer());
        Catalogue.BuildingOffers.Clear();
        Kit();
        Machete();
        Storehouse();
        return Open(ShopTab.SpecialOffer);
    }

    public IEnumerator<Wait> Subscriptions()
    {
        Get<SubscriptionService>().Add(Catalogue.Subscriptions[0]);
        SpringTide();
        return Open(ShopTab.Subscriptions);
    }

    public IEnumerator<Wait> Buying()
    {
        // The shop has to be open before the purchase starts. The sample ends right after the
        // request, without waiting for its outcome.
        yield return Wait.For(Gems());
        Get<IPaymentWrapper>().PurchaseProduct("gems_sack", "");
    }
}

/// <summary>Bought gems on their way.</summary>
public sealed class PremiumPurchaseCompleteSample() : ScreenSample(ScreenType.PremiumPurchaseComplete)
{
    public void Arriving() => Show(new PremiumPurchaseComplete.PremiumPurchaseCompleteData(250, 800, null));
}

/// <summary>After a bundle.</summary>
public sealed class PurchaseCompletePopupSample() : ScreenSample(ScreenType.PurchaseCompletePopup)
{
    public void WithGems() => Show(new PurchaseCompletePopupView.PurchaseCompletePopupData(true, null));

    public void ItemsOnly() => Show(new PurchaseCompletePopupView.PurchaseCompletePopupData(false, null));
}

/// <summary>The way to the shop.</summary>
public sealed class NotEnoughPremiumPopupSample() : ScreenSample(ScreenType.NotEnoughPremiumPopup)
{
    public void Short() => Show();
}

/// <summary>Two subscriptions that pay today.</summary>
public sealed class CollectPremiumFromSubscriptionPopupSample() : ShopSample(ScreenType.CollectPremiumFromSubscriptionPopup)
{
    public void Due()
    {
        var subscriptions = Get<SubscriptionService>();
        subscriptions.Add(Catalogue.Subscriptions[0]);
        subscriptions.Add(SpringTide());
        // Done before Show, so that the popup finds each active subscription last claimed a day
        // ago.
        subscriptions.GetActives().ForEach(subscription => subscription.LastClaim = Now.AddDays(-1));
        Show();
    }
}
