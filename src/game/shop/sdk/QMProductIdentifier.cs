/*
 * Hands a product id to the payment library and asks it for the parts; the splitting happens in
 * the foreign object, so no rule about the id's format is kept here.
 */
namespace PaymentSDK;

/// <summary>A product's id, taken apart.</summary>
public sealed class QMProductIdentifier(object? instance) : RuntimeSDK.Object(instance)
{
    public const string ClassName = "com.quillmoor.androidpayment.QMProductIdentifier";

    public QMProductIdentifier(string productIdentifier) : this(Create(ClassName, productIdentifier)) { }

    public string GetGameIdentifier() => Call<string>("getGameIdentifier");
    public int GetNumberOfPremiumToPurchase() => Call<int>("getNumberOfPremiumToPurchase");
    public string ToStringIncludingSuffix() => Call<string>("toStringIncludingSuffix");
    public void SetSuffix(string suffix) => Call("setSuffix", suffix);
}
