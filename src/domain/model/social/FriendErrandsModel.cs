using ORV.Helper;
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>Every board of errands that the server has sent so far, by type.</summary>
public sealed class FriendErrandsCollectionModel : IModel
{
    public SerializableDictionary<string, FriendErrandsModel> FriendErrandsCollection { get; set; } = [];
}

/// <summary>The errands on one board until the next refresh.</summary>
public sealed class FriendErrandsModel(FriendErrandDefinition definition) : IModel
{
    public FriendErrandsModel() : this(new FriendErrandDefinition())
    {
    }

    public FriendErrandDefinition FriendErrandDefinition { get; set; } = definition;
    public List<FriendErrandSlot> FriendErrandSlots { get; set; } = [];
    public DateTime NextRefreshTime { get; set; }
    public SerializableDictionary<string, DateTime> NextRefreshTimes { get; set; } = [];
}

/// <summary>One place on a board of errands.</summary>
public sealed class FriendErrandSlot
{
    public int SlotId { get; set; }
    public bool IsUnlocked { get; set; }

    /// <summary>Null when the server has put nothing there.</summary>
    public FriendErrandOffer? Offer { get; set; }
}

/// <summary>Items that another player asks for, and what they pay.</summary>
public sealed class FriendErrandOffer
{
    public InventoryItemModel[] Demands { get; set; } = [];
    public List<ItemDefinition.CurrencyReward> CurrencyRewards { get; set; } = [];
    public bool IsSpecialErrand { get; set; }
    public bool IsSoldOut { get; set; }

    /// <summary>The one who asks.</summary>
    public CoopPartnerModel? CoopPartner { get; set; }
}
