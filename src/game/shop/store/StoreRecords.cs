namespace ORV.Store;

/// <summary>A product as the store lists it, in the player's language.</summary>
public sealed class StoreProduct
{
    public string ProductId { get; init; } = "";
    public string ProductName { get; init; } = "";
    public string FormattedPrice { get; init; } = "";
}

/// <summary>Whose purchase it is.</summary>
public sealed class StoreBuyer
{
    public string? Market { get; set; }
    public string? World { get; set; }
    public int PlayerId { get; set; }
}

/// <summary>A purchase that is under way.</summary>
public sealed record StorePayment(string ProductId, int PlayerId, string? MarketIdentifier, string? WorldIdentifier)
{
    public string? TrackingId { get; init; }
}

/// <summary>How the game has set the store up.</summary>
public sealed record StoreSetup(
    int ConfigPaymentProvider, string Base64PublicKey, int PaymentBackend, bool IsUsingStartMarketActivity);

/// <summary>The ways in which a test can make the store let the player down.</summary>
public enum StoreFault
{
    None,
    Unreachable,
    NoProducts,
    Declines,
    BreaksOff,
}
