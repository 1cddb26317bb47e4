/*
 * Passes the game's requests to the library's purchase controller. InitOnStartup registers the
 * controller for one backend and then ties each library event to a method of the receiver, through
 * which the answers come back. Requests such as Connect and RequestProducts return nothing, while
 * the getters read what the controller holds at that moment. Purchase accepts listed products
 * only, so a product list must have been requested and received first.
 */
using PaymentSDK;
using RuntimeSDK;
using static PaymentSDK.QMPurchaseEvent;

namespace Payment;

/// <summary>The game's only way to the payment library. The answers come as events on <see cref="GetMessageBus"/>.</summary>
public class PaymentService
{
    private PaymentReceiver? _receiver;

    /// <summary>Whether purchases are tests or real.</summary>
    public enum Enviroment
    {
        Staging,
        Production,
    }

    /// <summary>
    /// Fetched at each use and not stored, so the static getters need no instance that was set up
    /// before.
    /// </summary>
    private static QMPurchaseController Controller => QMPurchaseController.GetPurchaseController();

    public void InitOnStartup(Enviroment env)
    {
        Log.Info("InitOnStartup");
        // An undefined value, such as (Enviroment)7, ends the setup here, with neither controller
        // nor listeners registered.
        if (!Enum.IsDefined(env))
        {
            Log.Info("Unknown payment environment");
            return;
        }

        var backend = env == Enviroment.Staging ? ConfigPaymentBackend.staging : ConfigPaymentBackend.production;
        Log.Info($"Init {backend} config");
        var config = new QMPaymentConfig(ConfigPaymentProvider.GooglePlay, "", backend, isUsingStartMarketActivity: false);
        Log.Info("Call registerPurchaseController");
        Log.Info("Get activity");
        // This has to come before RegisterListeners, which adds its targets to the registered
        // controller.
        QMPurchaseController.RegisterPurchaseController(Activity.GetCurrent(), config);
        Log.Info("Register listener");
        RegisterListeners();
    }

    /// <summary>
    /// The methods are handed over as text, and nameof keeps that text right when one of them is
    /// renamed.
    /// </summary>
    public void RegisterListeners()
    {
        AddTarget(QMPurchaseEventUnknown, nameof(PaymentReceiver.OnUnknown));
        AddTarget(QMPurchaseEventPurchasableProductsUpdated, nameof(PaymentReceiver.OnProductsReceived));
        AddTarget(QMPurchaseEventUnknownProductsFound, nameof(PaymentReceiver.OnInvalidProductsReceived));
        AddTarget(QMPurchaseEventRequestingProductsFailed, nameof(PaymentReceiver.OnProductsRequestFailed));
        AddTarget(QMPurchaseEventPendingPurchasesUpdated, nameof(PaymentReceiver.OnPendingPurchasesUpdated));
        AddTarget(QMPurchaseEventCompleted, nameof(PaymentReceiver.OnCompleted));
        AddTarget(QMPurchaseEventFinished, nameof(PaymentReceiver.OnFinished));
        AddTarget(QMPurchaseEventPurchased, nameof(PaymentReceiver.OnPurchased));
        AddTarget(QMPurchaseEventFailed, nameof(PaymentReceiver.OnFailed));
        AddTarget(QMPurchaseEventFailedAsRestorable, nameof(PaymentReceiver.OnFailedAsRestorable));
        AddTarget(QMPurchaseEventCancelled, nameof(PaymentReceiver.OnCancelled));
        AddTarget(QMPurchaseEventTracked, nameof(PaymentReceiver.OnTracked));
        AddTarget(QMPurchaseEventConnectedToService, nameof(PaymentReceiver.OnConnected));
        AddTarget(QMPurchaseEventFailedToConnectToService, nameof(PaymentReceiver.OnConnectFailed));
    }

    /// <summary>
    /// The callback holds an object name and a method name, not a reference, so the receiver's
    /// object must be named PAYMENT_RECEIVER_ID.
    /// </summary>
    public void AddTarget(QMPurchaseEvent purchaseEvent, string methodName)
    {
        var callback = new Callback();
        callback.SetObjectName(PaymentReceiver.PAYMENT_RECEIVER_ID);
        callback.SetMethodName(methodName);
        Controller.AddTarget((int)purchaseEvent, callback);
    }

    /// <summary>
    /// The receiver is searched for once and kept, so PaymentModule must have created it before the
    /// first call. The bus is read from it each time, so an adapter that is set later is picked up.
    /// </summary>
    public IMessageBusAdapter GetMessageBus() =>
        (_receiver ??= GameObject.Find(PaymentReceiver.PAYMENT_RECEIVER_ID)!.RequireComponent<PaymentReceiver>()).MessageBus;

    public void Connect() => Controller.Connect();

    /// <summary>
    /// The answer reaches the receiver as a list of products, as news of unknown ids, or as a
    /// failed request.
    /// </summary>
    public void RequestProducts(List<string> productIds) =>
        Controller.RequestPurchasableProductsForLocalProducts(ConvertUtil.Convert<string, RuntimeSDK.String>(productIds));

    public static List<Product> GetPurchaseableProducts() => ConvertUtil.Convert<Product>(Controller.GetPurchasableProducts());

    public static List<Payment> GetRestorablePayments() => ConvertUtil.Convert<Payment>(Controller.GetRestorablePayments());

    /// <summary>
    /// Proxies are wrapped one by one until an id matches exactly. The result is null for an
    /// unlisted id, and also while no products have been received yet.
    /// </summary>
    public QMProduct? GetInternalProductById(string productId) => ConvertUtil.Walk(Controller.GetPurchasableProducts())
        .Select(proxy => new QMProduct(proxy))
        .FirstOrDefault(product => product.GetProductId() == productId);

    /// <summary>
    /// In contrast to GetInternalProductById, this throws for an unlisted id, and it returns the
    /// game's own record with the id, name and price text copied out.
    /// </summary>
    public Product GetProductById(string productId)
    {
        var product = new Product();
        product.Init(GetInternalProductById(productId) ?? throw new ArgumentException($"The store has no '{productId}'."));
        return product;
    }

    /// <returns>False when the store has not listed the product.</returns>
    public bool Purchase(Config config, string productId)
    {
        if (GetInternalProductById(productId) is not { } product)
        {
            Log.Info($"Attempted to purchase a non valid product with id {productId}");
            Log.Info("Might be an invalid state. Purchasable product might be not requested yet?");
            return false;
        }

        var buyer = new QMPurchaseConfig();
        buyer.SetMarket(config.Market);
        buyer.SetWorld(config.World);
        buyer.SetPlayerId(new Integer(config.PlayerId));
        Controller.PurchaseProduct(product, config.DeveloperPayload, buyer);
        // True means that the request was handed to the controller, not that the player has paid.
        // The outcome follows as an event.
        return true;
    }

    /// <summary>Acknowledges the current payment, after which the store finishes it.</summary>
    public void DidReceivePremium()
    {
        // The id comes from the controller's own payment, since the events carry a blank one.
        // Without a current payment nothing is acknowledged.
        if (Controller.GetCurrentPayment() is { } payment)
            Controller.DidReceivePremiumCurrencyForProductWithExternalProductIdentifier(payment.GetProductId());
    }

    /// <summary>The store waits for <see cref="DidReceivePremium"/> without being asked to.</summary>
    public void WaitForPremium() { }

    public void RequestInterruptedPurchases() => Controller.RequestPendingPurchases();

    /// <summary>
    /// Neither this nor the two aborts below take an id: the controller itself knows which purchase
    /// is meant.
    /// </summary>
    public void RetryCurrentPendingPurchase() => Controller.ContinueInterruptedPurchase();

    public void AbortCurrentPendingPurchase() => Controller.CancelInterruptedPurchase();

    public void AbortCurrentFailedPurchase() => Controller.CompleteFailedPurchase();
}
