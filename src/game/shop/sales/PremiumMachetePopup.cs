namespace ORV.Views;

/// <summary>Sells a weapon and what goes with it for gems.</summary>
public sealed class PremiumMachetePopup : TimedBundleView
{
    public GameObject DiscountRoot = null!;
    public Text OldPriceText = null!;

    protected override void OnScreenShow(PremiumBundlePopupData? viewData)
    {
        base.OnScreenShow(viewData);
        DiscountRoot.SetActive(Bundle.PremiumCost < Bundle.PremiumRegularCost);
        OldPriceText.Value = $"{Bundle.PremiumRegularCost}";
        ShowPrice($"{Bundle.PremiumCost}");
    }

    /// <summary>The price does not come from the store.</summary>
    protected override void OnProductsReceived(List<ProductWrapper> products) { }

    /// <summary>It closes first: under the next popup it would stay, come back, and sell the same again.</summary>
    protected override void PurchaseProduct()
    {
        var bundle = Bundle;
        if (PaymentOfferService.IsOver(bundle))
            return;

        Close();
        PaymentOfferService.PurchaseBundle(bundle);
    }
}
