/*
 * Passes the game's payment requests over the runtime bridge, by method name, to whatever stands
 * behind ClassName. First register a controller, then get it, add targets, connect and request the
 * products. Most results are not returned but announced as a QMPurchaseEvent, after which the
 * getters can be read. A purchase goes on from the "purchased" event only when the game
 * acknowledges the delivery.
 */
using RuntimeSDK;
using Array = RuntimeSDK.Array;
using Object = RuntimeSDK.Object;

namespace PaymentSDK;

/// <summary>The payment library's front door. Its answers come later, to the targets that were added.</summary>
public sealed class QMPurchaseController(object? instance) : Object(instance)
{
    /// <summary>
    /// PracticeStore.StandBehind defines itself under this name, which is how the static calls
    /// below reach it.
    /// </summary>
    public const string ClassName = "com.quillmoor.androidpayment.controller.QMPurchaseController";

    public QMPurchaseController(Activity activity, QMPaymentConfig config) : this(Create(ClassName, activity, config)) { }

    /// <summary>The same proxy at every call, so ask only after the controller has been registered.</summary>
    public static QMPurchaseController GetPurchaseController() =>
        World.Current.Lasting<Shared>().Controller ??= new(CallStatic(ClassName, "getPurchaseController"));

    /// <summary>
    /// Has to come before GetPurchaseController: the practice store has no controller to give until
    /// it has received its setup here.
    /// </summary>
    public static void RegisterPurchaseController(Activity activity, QMPaymentConfig config) =>
        CallStatic(ClassName, "registerPurchaseController", activity, config);

    /// <summary>
    /// The outcome arrives as the event "connected to service" or "failed to connect to service".
    /// </summary>
    public void Connect() => Call("connect");
    public bool IsConnected() => Call<bool>("isConnected");
    /// <summary>
    /// The foreign addTarget takes the target first, while removeTarget takes the event first.
    /// PracticeStore declares them the same way, so do not align the two.
    /// </summary>
    public void AddTarget(int purchaseEvent, Callback target) => Call("addTarget", target, purchaseEvent);
    public void RemoveTarget(int purchaseEvent, Object target) => Call("removeTarget", purchaseEvent, target);

    /// <summary>
    /// Wait for the "products updated" event before reading GetPurchasableProducts; until then the
    /// practice store's list is empty or left from an earlier request.
    /// </summary>
    public void RequestPurchasableProductsForLocalProducts(Array productIds) =>
        Call("requestPurchasableProductsForLocalProductsByStrings", productIds);

    public Array GetPurchasableProducts() => new(Call("getPurchasableProducts"));
    public Array GetLocalProducts() => new(Call("getLocalProducts"));

    public void PurchaseProduct(QMProduct product, string? developerPayload, QMPurchaseConfig config) =>
        Call("purchaseProduct", product, developerPayload, config);

    public void PurchaseProduct(
        Object oneTimeBonusApplicable, QMProduct product, Integer resourceBonusPercental, Integer resourceBonusAbsolut,
        string userAgent, string? developerPayload, QMPurchaseConfig config, string trackingId) => Call(
        "purchaseProduct", oneTimeBonusApplicable, product, resourceBonusPercental, resourceBonusAbsolut,
        userAgent, developerPayload, config, trackingId);

    /// <summary>
    /// Checks for null before wrapping, so a plain null test tells whether a payment is under way.
    /// </summary>
    public QMPayment? GetCurrentPayment() => Call("getCurrentPayment") is { } payment ? new(payment) : null;

    /// <summary>
    /// The game's acknowledgement that the goods have arrived. The practice store ignores it unless
    /// the id is that of the current payment, and settles the purchase otherwise.
    /// </summary>
    public void DidReceivePremiumCurrencyForProductWithExternalProductIdentifier(string productId) =>
        Call("didReceivePremiumCurrencyForProductWithExternalProductIdentifier", productId);

    public void RequestPendingPurchases() => Call("requestPendingPurchases");
    public Array GetRestorablePayments() => new(Call("getRestorablePayments"));
    public void ContinueInterruptedPurchase() => Call("continueInterruptedPurchase");
    public void CancelInterruptedPurchase() => Call("cancelInterruptedPurchase");
    public void CompleteFailedPurchase() => Call("completeFailedPurchase");
    public bool HasInterruptedPurchase() => Call<bool>("hasInterruptedPurchase");
    /// <summary>
    /// Ask HasInterruptedPurchase first: the result is wrapped even when it is null, so a null test
    /// on it tells nothing.
    /// </summary>
    public QMPayment GetCurrentInterruptedPurchase() => new(Call("getCurrentInterruptedPurchase"));

    public string ExternalProductIdentifierForPayment(QMPayment payment) =>
        Call<string>("externalProductIdentifierForPayment", payment);

    public void ObserveCoinsDelivery(QMPayment payment) => Call("observeCoinsDelivery", payment);
    public void ContinueCurrentPurchaseStep() => Call("continueCurrentPurchaseStep");
    public bool IsWaitForContinueDuringPurchaseSteps() => Call<bool>("isWaitForContinueDuringPurchaseSteps");
    public void SetWaitForContinueDuringPurchaseSteps(bool waits) => Call("setWaitForContinueDuringPurchaseSteps", waits);
    public double GetReceivePremiumTimeout() => Call<double>("getReceivePremiumTimeout");
    public void SetReceivePremiumTimeout(double timeout) => Call("setReceivePremiumTimeout", timeout);
    public void SetMockGame(string game) => Call("setMockGame", game);
    public void SetMode(int mode) => Call("setMode", mode);
    public Object GetInstallationStatus() => new(Call("getInstallationStatus"));
    public void CheckInstallation() => Call("checkInstallation");
    public void Install() => Call("install");
    public void Authentificate() => Call("authentificate");

    public bool HandleActivityResult(Object data, int resultCode, int requestCode) =>
        Call<bool>("handleActivityResult", data, resultCode, requestCode);

    /// <summary>
    /// Keeps the one proxy with the current World. The ??= in GetPurchaseController tests the proxy
    /// and not what it wraps, so one fetched too early would wrap null and stay.
    /// </summary>
    private sealed class Shared
    {
        public QMPurchaseController? Controller { get; set; }
    }
}
