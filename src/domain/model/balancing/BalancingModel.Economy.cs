using MemoryPack;

namespace ORV.Models;

public partial class BalancingModel
{
    /// <summary>A currency beside water, premium and keys: shells, pet shards, coins.</summary>
    [MemoryPackable(GenerateType.CircularReference, SerializeLayout.Sequential)]
    public sealed partial class CurrencyDefinition : EntityDefinitionModel
    {
        public const int UnlimitedStack = 0;

        public int MaxStack { get; set; }

        /// <summary>Whether <see cref="MaxStack"/> also caps all that is ever collected.</summary>
        public bool Limited { get; set; }

        public bool HasStackLimit() => MaxStack != UnlimitedStack;
    }

    /// <summary>How often a premium service can be had for free.</summary>
    [MemoryPackable]
    public sealed partial class FreemiumDefinition : EntityDefinitionModel
    {
        public int MaxUsages { get; set; } = 3;
        public ItemDefinition? ItemDefinition { get; set; }
    }

    /// <summary>The prices and hours of a trader.</summary>
    [MemoryPackable]
    public sealed partial class TraderDefinition : EntityDefinitionModel
    {
        public string Currency { get; set; } = "";
        public int BuyCurrencyMultiplier { get; set; }
        public int BuyPremiumMultiplier { get; set; }
        public int RefreshCost { get; set; }
        public List<int> SlotCosts { get; set; } = [];
        public List<string> RefreshTimes { get; set; } = [];
    }

    /// <summary>The rewards and hours of a board of errands for friends.</summary>
    [MemoryPackable]
    public sealed partial class FriendErrandDefinition : EntityDefinitionModel
    {
        public int RewardShellMultiplier { get; set; }
        public int RefreshCost { get; set; }
        public List<int> FriendsNeededPerSlot { get; set; } = [];
        public List<string> RefreshTimes { get; set; } = [];
    }

    /// <summary>The login rewards of one month, day by day.</summary>
    [MemoryPackable]
    public sealed partial class DailyLoginDefinition : EntityDefinitionModel
    {
        public enum Month
        {
            January = 1, February, March, April, May, June, July, August, September, October, November, December,
        }

        public Month CurrentMonth { get; set; }
        public List<ProductDefinition> DailyRewards { get; set; } = [];

        /// <summary>The reward of one day.</summary>
        [MemoryPackable]
        public sealed partial class ProductDefinition
        {
            public required ItemDefinition Item { get; set; }
            public int Rarity { get; set; }

            /// <summary>The number to show: for a bag of keys, premium or knowledge, what is in it.</summary>
            public int Count { get; set; }
            public ItemQualityDefinition? PrefixQualityDefinition { get; set; }
            public ItemQualityDefinition? SuffixQualityDefinition { get; set; }
        }
    }

    /// <summary>The chests that replace each other as the story goes on.</summary>
    [MemoryPackable]
    public sealed partial class MysteryChestFamilyDefinition : EntityDefinitionModel
    {
        public List<MysteryChestDefinition> Chests { get; set; } = [];
    }

    /// <summary>A chest that is opened for keys or premium; free chests sort first, then small before large.</summary>
    [MemoryPackable]
    public sealed partial class MysteryChestDefinition : IComparable<MysteryChestDefinition>
    {
        public enum ChestType { Free, Premium }

        public string Type { get; set; } = "";
        public string Family { get; set; } = "";
        public int RequiredStoryProgress { get; set; }
        public int RequiredCamps { get; set; }
        public int RequiredMysteryKeys { get; set; }
        public int RequiredPremium { get; set; }
        public int Multiplier { get; set; }

        /// <summary>The showcase, best first.</summary>
        public List<InventoryItemModel> PossibleLoot { get; set; } = [];
        public InventoryItemModel? GuaranteedLoot { get; set; }

        private (ChestType, int, int, int) SortKey => (GetChestType(), Multiplier, RequiredMysteryKeys, RequiredPremium);

        public bool IsPremiumChest() => RequiredPremium > 0;

        public bool IsFreeChest() => RequiredMysteryKeys > 0;

        public ChestType GetChestType() => IsPremiumChest() ? ChestType.Premium : ChestType.Free;

        public int GetCost() => IsPremiumChest() ? RequiredPremium : RequiredMysteryKeys;

        public string GetCurrencyResourceLink() => IsPremiumChest() ? "Premium" : "MysteryKeys";

        public int CompareTo(MysteryChestDefinition? other) => other is null ? 1 : SortKey.CompareTo(other.SortKey);
    }
}
