/*
 * Adds a card for each product that GetActiveProducts returns for the store's list, in the order
 * in which it returns them.
 */
namespace ORV.Views.ShopTabs;

/// <summary>The tab of the gem packs.</summary>
public sealed class PremiumContentView : ShopContentView
{
    protected override void Fill(List<ProductWrapper> products, PaymentProductListModel model)
    {
        foreach (var product in PaymentOfferService.GetActiveProducts(products))
            AddPackage(product, model, PaymentShopView.ShopTab.Premium, "Premium");
    }
}
