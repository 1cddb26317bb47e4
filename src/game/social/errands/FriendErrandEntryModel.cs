using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>Marks what the errands screen shows.</summary>
public interface IFriendErrandViewModel;

/// <summary>Where the player is with an errand.</summary>
public enum FriendErrandEntryState { Locked, Active, Finishable, Completed }

/// <summary>One row of the errands screen.</summary>
public sealed class FriendErrandEntryModel : IFriendErrandViewModel
{
    public int SlotId { get; set; }
    public int RequiredFriendsForUnlock { get; set; }
    public FriendErrandEntryState State { get; set; }
    public bool IsSpecialErrand { get; set; }
    public Sprite? ProfileSprite { get; set; }
    public string ProfileName { get; set; } = "";
    public List<DemandModel> DemandList { get; set; } = [];
    public List<RewardModel> RewardList { get; set; } = [];

    /// <summary>Called with the slot id.</summary>
    public Action<int>? ButtonAction { get; set; }

    /// <summary>An item to bring.</summary>
    public sealed class DemandModel : IFriendErrandViewModel
    {
        public required ItemDefinition Item { get; set; }
        public int RequiredCount { get; set; }
    }

    /// <summary>A payment to expect.</summary>
    public sealed class RewardModel : IFriendErrandViewModel
    {
        public required CurrencyDefinition Currency { get; set; }
        public int Amount { get; set; }
    }
}
