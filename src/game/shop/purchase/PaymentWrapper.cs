/*
 * Drives purchases for the connected screen. Connect subscribes to the store's events and opens
 * the connection; once connected, the products are requested, and their arrival triggers the
 * search for interrupted purchases. PurchaseProduct or Retry then starts a purchase, and the
 * events report its course. Three fields join these steps: _data holds the screen's callbacks,
 * _selectedProductId the product to credit, and _isPurchasing keeps a second purchase from
 * starting.
 */
using Payment;

namespace ORV.Services;

/// <summary>Leads a purchase through the store's events, and tells the connected screen and the player how it goes.</summary>
/// <remarks>A purchase that has begun is seen through to its end, also when its screen has gone.</remarks>
public sealed class PaymentWrapper : IPaymentWrapper
{
    private const string LocalHost = "localhost";

    private readonly Subscriptions _subscriptions = new();

    [Inject] private readonly PaymentService _paymentService = null!;
    [Inject] private readonly PaymentErrorHandlingService _errors = null!;
    [Inject] private readonly PaymentOfferService _offers = null!;
    [Inject] private readonly PurchaseBook _purchases = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly IntegrationService _integrationService = null!;

    /// <summary>
    /// Null while no screen is connected, which can happen in the middle of a purchase, so each
    /// report has to allow for it.
    /// </summary>
    private PaymentWrapperData? _data;
    /// <summary>
    /// Set when a purchase or a retry starts. OnFinished relies on it because the events bring a
    /// payment without a product id.
    /// </summary>
    private string _selectedProductId = "";
    private bool _isPurchasing;

    public void Connect(PaymentWrapperData data)
    {
        _data = data;
        // Subscribing comes first, so that no answer to Connect can be missed.
        Subscribe();
        try
        {
            _paymentService.Connect();
            ShowLoading(true);
        }
        catch (Exception exception)
        {
            LoggingService.LogError("Payment Connection failed", exception);
        }
    }

    public void Disconnect()
    {
        _data = null;
        // During a purchase the subscriptions stay, so that its end is still heard and credited.
        // The next Subscribe, or a Disconnect outside a purchase, ends them.
        if (!_isPurchasing)
            _subscriptions.End();
    }

    /// <summary>
    /// Compares references, so a screen can tell whether another one has connected since.
    /// </summary>
    public bool IsConnectedTo(PaymentWrapperData data) => _data == data;

    /// <summary>The store is given no developer payload.</summary>
    public void PurchaseProduct(string productId, string developerPayload)
    {
        // A purchase on a local game server is refused without a message: a host such as
        // "localhost:8080" contains the word.
        if (_isPurchasing || _modelCache.Get<NetworkConfigurationModel>().GameHost.Contains(LocalHost))
            return;

        var game = _modelCache.Get<GameConfigurationModel>();
        var config = new Config(game.ServerType, game.PaymentMarket, _modelCache.Get<PlayerCredentialsModel>().PlayerId);
        if (!_paymentService.Purchase(config, productId))
            return;

        _selectedProductId = productId;
        _integrationService.FireAdjustEvent(AdjustEventType.Purchase);
        SetPurchasing(true);
    }

    private void Subscribe()
    {
        // Without this, a second Connect or a retry would leave two handlers for each event, and a
        // purchase could be credited twice.
        _subscriptions.End();
        On<ConnectedEvent>(_ => _paymentService.RequestProducts(_offers.GetBackendProductIdentifiers()));
        On<ProductsReceivedEvent>(OnProductsReceived);
        On<PendingPurchasesUpdatedEvent>(OnPendingPurchasesUpdated);
        On<PurchasedEvent>(_ => OnPurchased());
        // This lowers the flag whatever the outcome was. Crediting depends on FinishedEvent alone.
        On<CompletedEvent>(_ => SetPurchasing(false));
        On<FinishedEvent>(_ => OnFinished());
        On<FailedEvent>(_ => Fail("FailedEvent received", _errors.ShowPaymentFailedPopup));
        On<DisconnectEvent>(_ => Fail("DisconnectEvent received", _errors.ShowDisconnectErrorPopup));
        On<FailedAsRestorableEvent>(_ => OnFailedAsRestorable());
        On<ConnectFailedEvent>(_ => GiveUpLoading("FailedToConnectEvent received"));
        On<ProductsRequestFailedEvent>(it => GiveUpLoading($"ProductsRequestFailedEvent received. Event Message:{it.Message}"));
        On<InvalidProductsReceivedEvent>(it => LoggingService.LogError(
            "InvalidProductsReceivedEvent received. Invalid Products are:"
            + string.Concat(it.InvalidProductIds.Select(id => $"{id}; "))));
        On<UnknownEvent>(_ => LoggingService.LogError("UnknownEvent received"));
    }

    private void On<T>(Action<T> handler)
    {
        // The bus is captured, so the handler is later removed from the one it was added to, even
        // if the adapter has changed.
        var bus = _paymentService.GetMessageBus();
        bus.Sub(handler);
        _subscriptions.Add(() => bus.Unsubscribe(handler));
    }

    private void OnProductsReceived(ProductsReceivedEvent received)
    {
        ShowLoading(false);
        _data?.ProductsReceived?.Invoke(
            received.Products.ConvertAll(it => new ProductWrapper(it.Id, it.Name, it.LocalizedPrice, it.Price)));
        _paymentService.RequestInterruptedPurchases();
    }

    private void OnPendingPurchasesUpdated(PendingPurchasesUpdatedEvent pending)
    {
        // Interrupted purchases go before failed ones, and only the first in the list is taken.
        // With both lists empty there is nothing to ask.
        if (pending.GetPendingTransaction() is not { } transaction)
            return;

        if (transaction.TransactionType == Transaction.Type.Retryable)
            OfferRetry(transaction.PendingPayment.ProductId);
        else
            _errors.ShowPendingPurchaseFailedPopup(new(_paymentService.AbortCurrentFailedPurchase));
    }

    private void OnPurchased()
    {
        // The store is answered before the screen is told, so an exception in the screen's
        // callback cannot hold back the acknowledgement.
        _paymentService.DidReceivePremium();
        _data?.UserConfirmedPurchase?.Invoke();
    }

    private void OnFinished()
    {
        // Exactly one side takes the purchase: the screen if it gave a callback, otherwise the
        // purchase book. That way it also counts when the screen has gone.
        if (_data?.PurchaseSuccessful is { } report)
            report(_selectedProductId);
        else
            _purchases.Credit(_selectedProductId);
    }

    private void OnFailedAsRestorable()
    {
        LoggingService.LogError("FailedAsRestorableEvent received");
        OfferRetry(_selectedProductId);
    }

    /// <summary>
    /// The id is captured for the retry, because _selectedProductId may have changed by the time
    /// the player answers.
    /// </summary>
    private void OfferRetry(string productId) =>
        _errors.ShowFailedAsRestoreablePopup(new(() => Retry(productId), _paymentService.AbortCurrentPendingPurchase));

    private void Retry(string productId)
    {
        // The question may have been asked twice, and answered already.
        if (PaymentService.GetRestorablePayments().Count == 0)
            return;

        _selectedProductId = productId;
        // The screen may have disconnected while the question was open, which ends the
        // subscriptions. They must be back before the retry can send events.
        Subscribe();
        SetPurchasing(true);
        _paymentService.RetryCurrentPendingPurchase();
    }

    private void Fail(string logLine, Action tellPlayer)
    {
        LoggingService.LogError(logLine);
        // The flag goes down before the screen hears of it, so a PurchaseFailed callback could
        // start a new purchase at once.
        SetPurchasing(false);
        _data?.PurchaseFailed?.Invoke();
        tellPlayer();
    }

    /// <summary>
    /// Serves a failed connection and a failed product request alike. It leaves _isPurchasing
    /// alone, since only the loading has ended.
    /// </summary>
    private void GiveUpLoading(string logLine)
    {
        LoggingService.LogError(logLine);
        ShowLoading(false);
        _errors.ShowConnectFailedErrorPopup();
    }

    private void ShowLoading(bool show) => _data?.UpdateLoadingProductSpinner?.Invoke(show);

    /// <summary>
    /// Keeps the flag and the screen's spinner in step; without a screen just the flag changes.
    /// </summary>
    private void SetPurchasing(bool isPurchasing)
    {
        _isPurchasing = isPurchasing;
        _data?.UpdateProcessingPurchaseSpinner?.Invoke(isPurchasing);
    }
}
