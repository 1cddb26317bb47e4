using MemoryPack;
using ORV.Helper;
using ORV.Models.Embedded;
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>A kind of pet. Its lists hold one entry a rank, from rank 1; its tables are keyed by rank.</summary>
[MemoryPackable]
public sealed partial class PetDefinitionModel : EntityDefinitionModel
{
    public ItemRarity Rarity { get; set; }
    public int UnlockRank { get; set; }
    public List<QualityModifier> RankAttributeFactors { get; set; } = [];
    public string ShardCurrency { get; set; } = "";
    public int ShardUnlockAmount { get; set; }

    /// <summary>What the owner gains for each level of the pet.</summary>
    public List<QualityModifier> PlayerAttributes { get; set; } = [];

    /// <summary>What the owner gains whatever the pet's level.</summary>
    public List<Modifier> BasePlayerAttributes { get; set; } = [];
    public SerializableDictionary<int, List<CombatActionDefinition>> CombatActions { get; set; } = [];
    public SerializableDictionary<int, List<PerkChanceDefinition>> PerkChances { get; set; } = [];

    public List<CombatActionDefinition> GetCombatActions(int rank) => CombatActions.TryGetValue(rank, out var list) ? list : [];

    public List<PerkChanceDefinition> GetPerkChances(int rank) => PerkChances.TryGetValue(rank, out var list) ? list : [];
}
