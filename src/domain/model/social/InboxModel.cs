using ORV.Helpers;

namespace ORV.Models;

/// <summary>The player's messages, gathered page by page.</summary>
public sealed class InboxModel : IModel
{
    public int LastReceivedMessageCount { get; set; }
    public List<InboxMessage> Messages { get; set; } = [];
    public int LastRequestedPage { get; set; }
    public int MaxMessagesPerPage { get; set; } = 50;

    /// <summary>A message, perhaps with items attached.</summary>
    public sealed class InboxMessage
    {
        public enum MessageType { System, WaterBonus, Purchase, LoginReward, CoopReward, InventoryOverload, FriendRequest }

        public int Id { get; set; }
        public MessageType Type { get; set; }
        public DateTime DateCreated { get; set; }
        public DateTime DateExpirationDate { get; set; }

        /// <summary>
        /// The values for the message's text. A friend request from a social network ends in network, id, name.
        /// </summary>
        public string[] Content { get; set; } = [];

        /// <summary>The sender.</summary>
        public int TavrinId { get; set; }
        public bool IsRead { get; set; }
        public List<InventoryItemModel> Items { get; set; } = [];

        public bool IsSocialFriendRequest() =>
            Type == MessageType.FriendRequest && Content is [_, { Length: > 0 }, { Length: > 0 }, { Length: > 0 }];

        public SocialNetwork GetSocialType() =>
            IsSocialFriendRequest() ? ProtoEnumConversionHelper.FromProto(Content[1]) : SocialNetwork.NONE;

        public string GetSocialId() => IsSocialFriendRequest() ? Content[2] : "";

        public string GetSocialName() => IsSocialFriendRequest() ? Content[3] : "";
    }
}
