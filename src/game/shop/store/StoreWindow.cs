namespace ORV.Store;

/// <summary>Asks "buy or cancel" over everything else, and says that no money changes hands.</summary>
public sealed class StoreWindow : Component
{
    public Text ProductName = null!;
    public Text Price = null!;
    public Button BuyButton = null!;
    public Button CancelButton = null!;

    public void Ask(StoreProduct product, Action<bool> answered)
    {
        ProductName.Value = product.ProductName;
        Price.Value = product.FormattedPrice;
        BuyButton.OnClick.AddListener(() => answered(true));
        CancelButton.OnClick.AddListener(() => answered(false));
    }
}
