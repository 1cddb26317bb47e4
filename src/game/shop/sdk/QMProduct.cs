/*
 * Wraps a foreign product, whose texts and prices are fetched by name at each call. Those worth
 * buying come from QMPurchaseController.GetPurchasableProducts, since this class has no setters to
 * fill a new one.
 */
using Object = RuntimeSDK.Object;

namespace PaymentSDK;

/// <summary>One product of the store.</summary>
public sealed class QMProduct(object? instance) : Object(instance)
{
    public const string ClassName = "com.quillmoor.androidpayment.controller.QMProduct";

    public QMProduct() : this(Create(ClassName)) { }

    public string GetProductId() => Call<string>("getProductId");
    public string GetProductName() => Call<string>("getProductName");
    public string GetFormattedPrice() => Call<string>("getFormattedPrice");
    public string GetProductDescription() => Call<string>("getProductDescription");
    public string GetCurrencyCode() => Call<string>("getCurrencyCode");
    public Object GetExpectedPriceInMicros() => new(Call("getExpectedPriceInMicros"));
    public Object GetExpectedPriceInCents() => new(Call("getExpectedPriceInCents"));
    /// <summary>
    /// Object is RuntimeSDK.Object here, so this does not override object.Equals(object); the
    /// foreign side does the comparing.
    /// </summary>
    public bool Equals(Object other) => Call<bool>("equals", other);
}
