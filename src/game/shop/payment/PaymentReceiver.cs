/*
 * Turns the payment library's callbacks into typed events on the message bus. PaymentService
 * registers methods of this class by name, so their names and their single string parameter are
 * part of the contract. Lists of products and payments are fetched from PaymentService at the
 * moment of the call. MessageBus must be set before the first callback arrives.
 */
namespace Payment;

/// <summary>Gets the payment library's messages and posts each as an event. Their text is never read.</summary>
public sealed class PaymentReceiver : Component
{
    public const string PAYMENT_RECEIVER_ID = "PaymentReceiver";

    [Transient]
    public IMessageBusAdapter MessageBus { get; set; } = null!;

    public void OnUnknown(string message) => MessageBus.Post(new UnknownEvent());

    public void OnConnected(string message) => MessageBus.Post(new ConnectedEvent());

    public void OnConnectFailed(string message) => MessageBus.Post(new ConnectFailedEvent());

    public void OnProductsReceived(string message) =>
        MessageBus.Post(new ProductsReceivedEvent(PaymentService.GetPurchaseableProducts()));

    /// <summary>
    /// The list stays empty, so a handler learns that some ids were unknown but not which.
    /// </summary>
    public void OnInvalidProductsReceived(string message) => MessageBus.Post(new InvalidProductsReceivedEvent([]));

    public void OnProductsRequestFailed(string message) => MessageBus.Post(new ProductsRequestFailedEvent(null));

    /// <summary>
    /// The failed list is empty here, so GetPendingTransaction yields the first restorable payment
    /// as Retryable, or null when there is none.
    /// </summary>
    public void OnPendingPurchasesUpdated(string message) =>
        MessageBus.Post(new PendingPurchasesUpdatedEvent(PaymentService.GetRestorablePayments(), []));

    public void OnCompleted(string message) => MessageBus.Post(new CompletedEvent(ConvertMessageToPayment(message)));

    public void OnFinished(string message) => MessageBus.Post(new FinishedEvent(ConvertMessageToPayment(message)));

    public void OnPurchased(string message) => MessageBus.Post(new PurchasedEvent(ConvertMessageToPayment(message)));

    public void OnFailed(string message) => MessageBus.Post(new FailedEvent(ConvertMessageToPayment(message)));

    public void OnFailedAsRestorable(string message) =>
        MessageBus.Post(new FailedAsRestorableEvent(ConvertMessageToPayment(message)));

    public void OnCancelled(string message) => MessageBus.Post(new CancelledEvent(ConvertMessageToPayment(message)));

    public void OnTracked(string message) => MessageBus.Post(new TrackedEvent(ConvertMessageToPayment(message)));

    public void OnStorePurchased(string message) => MessageBus.Post(new StorePurchasedEvent(ConvertMessageToPayment(message)));

    /// <summary>
    /// The result is blank, with an empty ProductId and a PlayerId of 0. PaymentWrapper therefore
    /// remembers the chosen product itself.
    /// </summary>
    public static Payment ConvertMessageToPayment(string message) => new();
}
