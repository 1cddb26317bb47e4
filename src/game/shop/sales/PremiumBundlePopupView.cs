namespace ORV.Views;

/// <summary>Sells gems and items together through the store.</summary>
public sealed class PremiumBundlePopupView : TimedBundleView
{
    public Text GemsAmountText = null!;

    protected override void OnScreenShow(PremiumBundlePopupData? viewData)
    {
        GemsAmountText.Value = $"{Bundle.Product.Amount}";
        base.OnScreenShow(viewData);
    }
}
