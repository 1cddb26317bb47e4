namespace ORV.Server;

/// <summary>All that the shop ever sells.</summary>
internal sealed record ShopDesign(List<PaymentProduct> Packs, List<OfferDesign> Offers);

/// <summary>One offer: a bundle, a subscription or a building, sold in the store under its code or else for gems.</summary>
internal sealed class OfferDesign
{
    /// <summary>The timed offers take turns, and all come round again after so many days.</summary>
    public const int CycleDays = 14;

    public int Id { get; init; }
    public string Type { get; init; } = "";
    public string Code { get; init; } = "";

    /// <summary>The gems that come with it; of a subscription, those of each day.</summary>
    public int Gems { get; init; }

    public int Cost { get; init; }
    public int RegularCost { get; init; }
    public int Discount { get; init; }
    public int MinLevel { get; init; }

    /// <summary>The day of the cycle at whose midnight it begins.</summary>
    public int FirstDay { get; init; }

    /// <summary>How long it runs; 0 for a permanent offer, which alone can be bought more than once in a run.</summary>
    public int Days { get; init; }

    public bool IsOnceInALifetime { get; init; }

    /// <summary>Those of a bundle, the best piece first.</summary>
    public List<Ingredient> Items { get; } = [];

    public int SubscriptionDays { get; init; }
    public string Building { get; init; } = "";

    public bool IsSubscription => SubscriptionDays > 0;

    /// <summary>Its latest run that has begun, in Unix seconds; both are 0 for a permanent offer.</summary>
    public (long Start, long End) GetRun(long now)
    {
        long today = now / TimeSpan.SecondsPerDay;
        long start = today - (today - FirstDay) % CycleDays;
        return Days == 0 ? (0, 0) : (start * TimeSpan.SecondsPerDay, (start + Days) * TimeSpan.SecondsPerDay);
    }
}
