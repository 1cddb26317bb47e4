namespace ORV.ResourceLinking;

/// <summary>Where and how a product is shown in the shop.</summary>
public class PaymentShopConfigurationResourceLink : Asset
{
    public string Type = "";
    public string ShopPackageName = "";
    public GameObject? EntryPrefab;
    public PaymentShopView.ShopTab TabToUse;
}
