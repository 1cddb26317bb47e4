/*
 * Wraps a payment object that lives on the other side of the runtime bridge. Nothing is cached
 * here: each getter is a call by method name, so the strings must match the foreign names exactly.
 * One constructor wraps an object that the library has handed over, the other has a new one
 * created from its parts.
 */
using RuntimeSDK;
using Object = RuntimeSDK.Object;

namespace PaymentSDK;

/// <summary>One payment.</summary>
public sealed class QMPayment(object? instance) : Object(instance)
{
    public const string ClassName = "com.quillmoor.androidpayment.QMPayment";

    /// <summary>
    /// The values go to Create in the order of the parameters, and nothing but position tells the
    /// foreign constructor which is which. Several neighbours are plain strings, so the compiler
    /// would not notice two of them swapped.
    /// </summary>
    public QMPayment(
        string currencyIdentifier, Object oneTimeBonusApplicable, Integer resourceBonusPercental, int expectedPriceInCents,
        Object productIdentifier, Integer resourceBonusAbsolut, string worldIdentifier, string userAgent,
        string developerPayload, string marketIdentifier, string trackingId, int playerId)
        : this(Create(
            ClassName, currencyIdentifier, oneTimeBonusApplicable, resourceBonusPercental, expectedPriceInCents,
            productIdentifier, resourceBonusAbsolut, worldIdentifier, userAgent, developerPayload, marketIdentifier,
            trackingId, playerId))
    { }

    public string GetProductId() => Call<string>("getProductId");
    public int GetPlayerId() => Call<int>("getPlayerId");
    public string? GetMarketIdentifier() => Call<string?>("getMarketIdentifier");
    public string? GetWorldIdentifier() => Call<string?>("getWorldIdentifier");
    public string? GetTrackingId() => Call<string?>("getTrackingId");
    public int GetExpectedPriceInCents() => Call<int>("getExpectedPriceInCents");
    public string? GetCurrencyIdentifier() => Call<string?>("getCurrencyIdentifier");
    public string? GetUserAgent() => Call<string?>("getUserAgent");
    public string? GetDeveloperPayload() => Call<string?>("getDeveloperPayload");
    /// <summary>
    /// The result is wrapped unchecked: if the call yields null, the caller still gets a wrapper,
    /// only with null inside. The same goes for the other getters here that return Object or
    /// Integer.
    /// </summary>
    public Object GetProductIdentifier() => new(Call("getProductIdentifier"));
    public Object GetOneTimeBonusApplicable() => new(Call("getOneTimeBonusApplicable"));
    public Integer GetResourceBonusPercental() => new(Call("getResourceBonusPercental"));
    public Integer GetResourceBonusAbsolut() => new(Call("getResourceBonusAbsolut"));
    public Object GetPaymentSession() => new(Call("getPaymentSession"));
    public void SetPaymentSession(Object session) => Call("setPaymentSession", session);
}
