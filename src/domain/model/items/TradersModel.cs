using ORV.Helper;

namespace ORV.Models;

/// <summary>Every trader that the server has sent so far, by type.</summary>
public sealed class TradersModel : IModel
{
    public SerializableDictionary<string, TraderModel> Traders { get; set; } = [];
}

/// <summary>What one trader offers until the next refresh.</summary>
public sealed class TraderModel : IModel
{
    public required BalancingModel.TraderDefinition TraderDefinition { get; set; }
    public List<TraderSlot> TraderSlots { get; set; } = [];
    public DateTime NextRefreshTime { get; set; }

    /// <summary>By trader type, as the client works them out. Only the cache's own model of this class holds any.</summary>
    public SerializableDictionary<string, DateTime> NextRefreshTimes { get; set; } = [];
}

/// <summary>One place on a trader's table.</summary>
public sealed class TraderSlot
{
    public int SlotId { get; set; }
    public bool HasBeenUnlocked { get; set; }

    /// <summary>Null when the server has put nothing there.</summary>
    public TraderOffer? Offer { get; set; }
}

/// <summary>A stack for sale.</summary>
public sealed class TraderOffer
{
    public required InventoryItemModel Item { get; set; }
    public bool IsPremiumOffer { get; set; }
    public int DiscountPercentage { get; set; }
    public bool IsSoldOut { get; set; }
}
