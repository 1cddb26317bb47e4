using ORV.Models.Embedded;

namespace ORV.Models;

/// <summary>The player's friends, the open requests and the ranking.</summary>
public sealed class FriendListModel : IModel
{
    public const int RefreshSeconds = 150;

    /// <summary>In UTC, by the device's clock.</summary>
    public DateTime LastUpdate { get; set; }
    public List<Friend> Friends { get; set; } = [];
    public List<FriendRequest> Requests { get; set; } = [];
    public List<Friend> Ranking { get; set; } = [];

    public bool IsOutdated(DateTime now) => (now - LastUpdate).TotalSeconds > RefreshSeconds;

    /// <summary>Another player; friends sort by their ranking points, highest first.</summary>
    public sealed class Friend : IComparable<Friend>
    {
        public Friend()
        {
        }

        /// <summary>The player as an entry of the ranking.</summary>
        public Friend(int playerId, CharacterModel character)
        {
            TavrinId = playerId;
            TavrinName = character.CharacterName;
            Level = character.Level;
            RankingPoints = character.RankingPoints;
        }

        public string? FacebookId { get; set; }
        public int TavrinId { get; set; }
        public string TavrinName { get; set; } = "";
        public int Level { get; set; }
        public int RankingPoints { get; set; }
        public DateTime LastLogin { get; set; }

        /// <summary>When this friend last worked in the player's camp.</summary>
        public DateTime LastJobUse { get; set; }
        public BalancingModel.CombatActionDefinition? CombatAction { get; set; }
        public SocialInfo SocialInfo { get; set; } = new();
        public List<InventoryItemModel> Equipment { get; set; } = [];
        public BalancingModel.RoleDefinition? Role { get; set; }
        public PetModel? Pet { get; set; }
        public Modifier? Modifier { get; set; }

        public bool IsConnectedVia(SocialNetwork network) => SocialInfo.Network == network && SocialInfo.IsConnected();

        /// <summary>The friend as a figure, with lists of its own.</summary>
        public CoopPartnerModel ToCoopPartner() =>
            new(CombatAction is null ? [] : [CombatAction], Role?.Type ?? CoopPartnerModel.DefaultRole)
            {
                Id = TavrinId,
                CharacterName = TavrinName,
                Level = Level,
                Equipment = [.. Equipment],
            };

        public int CompareTo(Friend? other) => other is null ? 1 : other.RankingPoints.CompareTo(RankingPoints);
    }

    /// <summary>Who a friend is in a social network.</summary>
    public sealed class SocialInfo
    {
        public string? SocialName { get; set; }
        public SocialNetwork Network { get; set; }
        public string? SocialId { get; set; }

        public bool IsConnected() => !string.IsNullOrEmpty(SocialId) && !string.IsNullOrEmpty(SocialName);
    }

    /// <summary>An offer of friendship that has not been answered.</summary>
    public sealed class FriendRequest
    {
        public int Id { get; set; }
        public required Friend From { get; set; }
        public required Friend To { get; set; }
    }
}
