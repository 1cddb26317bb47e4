namespace ORV.Services;

/// <summary>For work on the screens: no store, and every purchase succeeds at once. The server never hears of them.</summary>
public sealed class PaymentWrapperLocal(PaymentOfferService offers) : IPaymentWrapper
{
    private PaymentWrapperData? _data;

    public void Connect(PaymentWrapperData data)
    {
        _data = data;
        data.ProductsReceived?.Invoke(
            offers.GetBackendProducts()
                .ConvertAll(product => new ProductWrapper(product.Code, product.Code, "6,66 Souls", 6.66f)));
    }

    public void Disconnect() => _data = null;

    public void PurchaseProduct(string productId, string developerPayload) => _data?.PurchaseSuccessful?.Invoke(productId);

    public bool IsConnectedTo(PaymentWrapperData data) => _data == data;
}
