/*
 * Fills the shop's special offer tab, bundles first and building offers after them. Each bundle is
 * paired with the store product whose id equals the bundle's product code. Both kinds pass the
 * same on-sale filter, and an offer without a resource link gets no entry.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views.ShopTabs;

/// <summary>The tab of the special offers: the bundles, then the buildings.</summary>
public sealed class SpecialOfferContentView : ShopContentView
{
    protected override void Fill(List<ProductWrapper> products, PaymentProductListModel model)
    {
        foreach (var bundle in model.Bundles.FindAll(IsOnSale))
        {
            // The link decides the tab, so a bundle meant for another one is skipped here.
            if (FindLink(bundle.Type, "bundle type") is not { TabToUse: PaymentShopView.ShopTab.SpecialOffer } link)
                continue;

            // Find gives null when the store has not listed the bundle's code, so Init may receive
            // no product.
            if (AddEntry(link).GetComponent<SpecialOfferComponent>() is { } entry)
                entry.Init(bundle, products.Find(product => product.Id == bundle.Product.Code));
            else
                LoggingService.LogError($"No SpecialOfferComponent was found for: {bundle.Type}");
        }

        AddBuildingOffers(model);
    }

    private void AddBuildingOffers(PaymentProductListModel model)
    {
        foreach (var offer in model.BuildingOffers.FindAll(IsOnSale))
        {
            if (FindLink(offer.Type, "bundle type") is { } link)
                AddEntry(link).RequireComponent<BuildingOfferComponent>().Init(offer);
        }
    }

    private bool IsOnSale(BasePaymentOffer offer) => !PaymentOfferService.IsOver(offer) && PaymentOfferService.IsOfUse(offer);
}
