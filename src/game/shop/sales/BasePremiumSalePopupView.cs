/*
 * Binds the two buttons and fills in the gem price and the goods when the popup is shown. A click
 * on the purchase button leads to PurchaseProduct, which hands the bundle to PaymentOfferService.
 * A subclass overrides SetViewContent to add content of its own.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>The popup of a bundle that costs gems; it needs no store and shows no countdown.</summary>
public abstract class BasePremiumSalePopupView : BaseDataView<PremiumBundlePopupData>
{
    public Button CloseButton = null!;
    public Button PurchaseButton = null!;
    public Text PriceText = null!;
    public BundleGoods Goods = null!;

    [Inject] private readonly PaymentOfferService _paymentOfferService = null!;

    public virtual void Close() => UiService.Hide(GetComponent<UiLayout>()!.ScreenType);

    protected override void OnScreenShow(PremiumBundlePopupData? viewData)
    {
        var bundle = viewData!.Bundle;
        Subscribe<UiService>().BindButton(CloseButton, Close).BindButton(PurchaseButton, () => PurchaseProduct(bundle));
        SetViewContent(bundle);
    }

    protected virtual void SetViewContent(PaymentBundle bundle)
    {
        PriceText.Value = $"{bundle.PremiumCost}";
        Goods.Show(bundle.HighlightedItem, bundle.Items);
    }

    private void PurchaseProduct(PaymentBundle bundle)
    {
        // Closes before buying, so that a popup which the purchase opens does not come to lie over
        // this one.
        Close();
        _paymentOfferService.PurchaseBundle(bundle);
    }
}
