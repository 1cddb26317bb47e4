namespace ORV.Views;

/// <summary>The shop. Only its tabs exist so far.</summary>
public class PaymentShopView : Component
{
    /// <summary>The pages of the shop.</summary>
    public enum ShopTab
    {
        None,
        Premium,
        Subscriptions,
        SpecialOffer,
    }
}
