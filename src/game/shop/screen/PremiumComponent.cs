/*
 * Shows the amount and the price of one gem pack and starts its purchase on a click. Init finds
 * the pack that belongs to the store's product, and InitBase keeps it for OnPurchase.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>The card of a gem pack.</summary>
public sealed class PremiumComponent : BaseShopComponent, IPaymentShopEntry
{
    public Text ActualOfferText = null!;
    public Text PriceText = null!;

    private PaymentProduct _offer = null!;

    /// <summary>
    /// First throws if no pack has this id, so the product passed in must be a gem pack of the
    /// model.
    /// </summary>
    public void Init(ProductWrapper paymentProduct, PaymentProductListModel paymentProductListModel) =>
        InitBase(paymentProductListModel.Products.First(pack => pack.Code == paymentProduct.Id), paymentProduct);

    public void InitBase(PaymentProduct offer, ProductWrapper product)
    {
        _offer = offer;
        Sell(offer.Code, OnPurchase);
        ActualOfferText.Value = $"{offer.Amount}\n{LocalizationService.GetTranslation("PaymentShopProduct.Premium")}";
        PriceText.Value = product.LocalizedPrice;
    }

    public void OnPurchase() => PaymentWrapper.PurchaseProduct(_offer.Code, "");
}
