/*
 * Adds a card to the subscriptions tab for each store product whose id belongs to a known
 * subscription, and passes over the others.
 */
namespace ORV.Views.ShopTabs;

/// <summary>The tab of the subscriptions, in the store's order.</summary>
public sealed class SubscriptionContentView : ShopContentView
{
    protected override void Fill(List<ProductWrapper> products, PaymentProductListModel model)
    {
        foreach (var product in products.Where(product => PaymentOfferService.GetSubscriptionByProductId(product.Id) is not null))
            AddPackage(product, model, PaymentShopView.ShopTab.Subscriptions, "Subscription");
    }
}
