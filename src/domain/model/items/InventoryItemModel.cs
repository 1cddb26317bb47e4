using System.Text;
using MemoryPack;
using ORV.Models.Embedded;
using ORV.Tools;
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>One stack of items; stacks sort rarest first, then by type, larger first, older first.</summary>
[MemoryPackable]
public sealed partial class InventoryItemModel : IComparable<InventoryItemModel>
{
    public const float CriticalDurabilityPercentage = 0.1f;
    private const float LowDurabilityPercentage = 0.2f;

    public int Id { get; set; }
    public required ItemDefinition ItemDefinition { get; set; }
    public ItemQualityDefinition? PrefixQualityDefinition { get; set; }
    public ItemQualityDefinition? SuffixQualityDefinition { get; set; }

    /// <summary>The level whose attributes the qualities scale.</summary>
    public LevelDefinition? Level { get; set; }
    public int Count { get; set; }
    public int Durability { get; set; }

    /// <summary>What the item grants, kept once it has been worked out.</summary>
    public Modifier? CachedModifier { get; set; }
    public bool IsNew { get; set; }
    public bool AutoSell { get; set; }
    public int AutoConsumedCount { get; set; }

    /// <summary>A copy with the same id.</summary>
    public InventoryItemModel WithCount(int count)
    {
        var copy = (InventoryItemModel)MemberwiseClone();
        copy.Count = count;
        return copy;
    }

    /// <summary>Each payload of the server brings new objects for the stacks that the player had before.</summary>
    public bool IsSameStack(InventoryItemModel other) => ReferenceEquals(this, other) || (Id != 0 && Id == other.Id);

    public int GetMaxDurability()
    {
        float factor = 1 + (PrefixQualityDefinition?.DurabilityFactor ?? 0) + (SuffixQualityDefinition?.DurabilityFactor ?? 0);
        return MathUtils.RoundToIntLikeJava(ItemDefinition.MaxDurability * factor);
    }

    public bool IsBroken() => Durability == 0 && GetMaxDurability() >= 1;

    public bool IsDamaged() => Durability < GetMaxDurability();

    public bool HasLowDurability()
    {
        int max = GetMaxDurability();
        return max >= 1 && Durability >= 1 && (float)Durability / max < LowDurabilityPercentage;
    }

    /// <summary>Also true of a broken item and of one that has no durability at all.</summary>
    public bool HasCriticalDurability() => Durability <= GetMaxDurability() * CriticalDurabilityPercentage;

    public ItemRarity GetRarity()
    {
        int sum = ItemDefinition.Rarity + (PrefixQualityDefinition?.Rarity ?? 0) + (SuffixQualityDefinition?.Rarity ?? 0);
        return (ItemRarity)Math.Clamp(sum - 1, (int)ItemRarity.Common, (int)ItemRarity.Legendary);
    }

    public List<CombatActionDefinition> GetCombatActions() =>
    [
        .. ItemDefinition.CombatActions,
        .. PrefixQualityDefinition?.CombatActions ?? [],
        .. SuffixQualityDefinition?.CombatActions ?? [],
    ];

    public int CompareTo(InventoryItemModel? other)
    {
        if (other is null)
            return 1;
        if (GetRarity() != other.GetRarity())
            return other.GetRarity() - GetRarity();
        if (ItemDefinition.Type != other.ItemDefinition.Type)
            return string.CompareOrdinal(ItemDefinition.Type, other.ItemDefinition.Type);
        return Count != other.Count ? other.Count.CompareTo(Count) : Id.CompareTo(other.Id);
    }

    public override string ToString()
    {
        var text = new StringBuilder().AppendLine($"{Count}x {ItemDefinition.Type} (ID: {Id})");
        foreach (var reward in ItemDefinition.CurrencyRewards)
            text.AppendLine($"{reward.Amount}x {reward.Currency.Type}");
        return text.ToString();
    }
}
