namespace ORV.Views;

/// <summary>An entry of the shop that sells one product of the store.</summary>
public interface IPaymentShopEntry
{
    void Init(ProductWrapper paymentProduct, PaymentProductListModel paymentProductListModel);
}
