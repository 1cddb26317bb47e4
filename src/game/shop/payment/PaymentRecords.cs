using PaymentSDK;
using RuntimeSDK;

namespace Payment;

/// <summary>A product of the store.</summary>
public sealed class Product : INative
{
    public string Id { get; private set; } = "";
    public string Name { get; private set; } = "";
    public string LocalizedPrice { get; private set; } = "";

    /// <summary>The store gives its prices as texts only, so this stays 0.</summary>
    public float Price { get; }

    public void Init(RuntimeSDK.Object proxy)
    {
        var product = new QMProduct(proxy);
        (Id, Name, LocalizedPrice) = (product.GetProductId(), product.GetProductName(), product.GetFormattedPrice());
    }
}

/// <summary>A payment that the store knows of.</summary>
public sealed class Payment : INative
{
    public string ProductId { get; private set; } = "";
    public int PlayerId { get; private set; }
    public string? MarketIdentifier { get; private set; }
    public string? WorldIdentifier { get; private set; }
    public string? TrackingId { get; private set; }

    public void Init(RuntimeSDK.Object proxy)
    {
        var payment = new QMPayment(proxy);
        ProductId = payment.GetProductId();
        PlayerId = payment.GetPlayerId();
        MarketIdentifier = payment.GetMarketIdentifier();
        WorldIdentifier = payment.GetWorldIdentifier();
        TrackingId = payment.GetTrackingId();
    }
}

/// <summary>For whom a purchase is made.</summary>
public sealed record Config(string? Market, string? World, int PlayerId)
{
    public string? TrackingId { get; init; }
    public string? DeveloperPayload { get; init; }
}

/// <summary>A payment that has not come to its end.</summary>
public sealed record Transaction(Payment PendingPayment, Transaction.Type TransactionType)
{
    /// <summary>Whether it can still succeed.</summary>
    public enum Type { Failed, Retryable }
}
