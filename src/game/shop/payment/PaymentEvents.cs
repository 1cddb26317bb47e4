namespace Payment;

/// <summary>News of the connection to the store.</summary>
public abstract record ConnectivityEvent;

public sealed record ConnectedEvent : ConnectivityEvent;

public sealed record ConnectFailedEvent : ConnectivityEvent;

public sealed record DisconnectEvent : ConnectivityEvent;

/// <summary>The answer to a request for products.</summary>
public abstract record ProductEvent;

public sealed record ProductsReceivedEvent(List<Product> Products) : ProductEvent;

public sealed record InvalidProductsReceivedEvent(List<string> InvalidProductIds) : ProductEvent;

public sealed record ProductsRequestFailedEvent(string? Message) : ProductEvent;

/// <summary>A step of a purchase.</summary>
public abstract record PurchaseEvent(Payment Payment);

/// <summary>The player has bought it; the store waits for the game's acknowledgement.</summary>
public sealed record PurchasedEvent(Payment Payment) : PurchaseEvent(Payment);

/// <summary>The server has credited it.</summary>
public sealed record FinishedEvent(Payment Payment) : PurchaseEvent(Payment);

public sealed record FailedEvent(Payment Payment) : PurchaseEvent(Payment);

public sealed record FailedAsRestorableEvent(Payment Payment) : PurchaseEvent(Payment);

public sealed record CancelledEvent(Payment Payment) : PurchaseEvent(Payment);

public sealed record TrackedEvent(Payment Payment) : PurchaseEvent(Payment);

public sealed record StorePurchasedEvent(Payment Payment) : PurchaseEvent(Payment);

/// <summary>Sums up other events.</summary>
public abstract record ConvinienceEvent;

/// <summary>The store is done with a purchase, however it went.</summary>
public sealed record CompletedEvent(Payment Payment) : ConvinienceEvent;

/// <summary>News of purchases that were left open.</summary>
public abstract record RecoveryEvent;

public sealed record PendingPurchasesUpdatedEvent(List<Payment> InterruptedPurchases, List<Payment> FailedPurchases)
    : RecoveryEvent
{
    public Transaction? GetPendingTransaction() => this switch
    {
        { InterruptedPurchases: [var first, ..] } => new(first, Transaction.Type.Retryable),
        { FailedPurchases: [var first, ..] } => new(first, Transaction.Type.Failed),
        _ => null,
    };
}

public sealed record UnknownEvent;
