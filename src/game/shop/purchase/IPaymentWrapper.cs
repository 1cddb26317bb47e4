namespace ORV.Services;

/// <summary>All that a screen needs of the store. It serves one screen at a time: the last to connect.</summary>
public interface IPaymentWrapper
{
    void Connect(PaymentWrapperData data);

    void Disconnect();

    void PurchaseProduct(string productId, string developerPayload);

    bool IsConnectedTo(PaymentWrapperData data);
}

/// <summary>What a screen wants to hear from the store.</summary>
public sealed class PaymentWrapperData
{
    public Action<List<ProductWrapper>>? ProductsReceived { get; init; }
    public Action? PurchaseFailed { get; init; }
    public Action<string>? PurchaseSuccessful { get; init; }
    public Action? UserConfirmedPurchase { get; init; }
    public Action<bool>? UpdateLoadingProductSpinner { get; init; }
    public Action<bool>? UpdateProcessingPurchaseSpinner { get; init; }
}

/// <summary>A product of the store as the screens see it; its id is the code by which the server's shop knows it.</summary>
public sealed record ProductWrapper(string Id, string Name, string LocalizedPrice, float Price);
