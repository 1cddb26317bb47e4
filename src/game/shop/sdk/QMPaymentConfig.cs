/*
 * Carries the setup that QMPurchaseController.RegisterPurchaseController needs, as a wrapper
 * around a foreign object whose members are called by name. Build it first, then register the
 * controller with it.
 */
namespace PaymentSDK;

/// <summary>Which store and which booking service the payment library uses.</summary>
public sealed class QMPaymentConfig(object? instance) : RuntimeSDK.Object(instance)
{
    public const string ClassName = "com.quillmoor.androidpayment.QMPaymentConfig";

    /// <summary>
    /// Order matters: PracticeStore.StandBehind reads these four by position, as int, string, int
    /// and bool.
    /// </summary>
    public QMPaymentConfig(
        ConfigPaymentProvider paymentProvider, string base64PublicKey, ConfigPaymentBackend paymentBackend,
        bool isUsingStartMarketActivity)
        : this(Create(ClassName, paymentProvider, base64PublicKey, paymentBackend, isUsingStartMarketActivity)) { }

    public string GetBase64PublicKey() => Call<string>("getBase64PublicKey");
    public string? GetPaymentWebsocketUrl() => Call<string?>("getPaymentWebsocketUrl");
    /// <summary>
    /// A plain number, not the enum. The practice store keeps the enum's position, so Amazon comes
    /// back as 1, and staging as 1 from GetPaymentBackend.
    /// </summary>
    public int GetConfigPaymentProvider() => Call<int>("getConfigPaymentProvider");
    public int GetPaymentBackend() => Call<int>("getPaymentBackend");
    public bool IsUsingStartMarketActivity() => Call<bool>("isUsingStartMarketActivity");
    public string GetPaymentProviderName() => Call<string>("getPaymentProviderName");
    public void SetPaymentServiceURL(string url) => Call("setPaymentServiceURL", url);
    public bool IsDebugRemote() => Call<bool>("isDebugRemote");
    public void SetDebugRemote(bool isDebug) => Call("setDebugRemote", isDebug);
}
