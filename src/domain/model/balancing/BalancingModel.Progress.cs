using MemoryPack;
using ORV.Models.Embedded;

namespace ORV.Models;

public partial class BalancingModel
{
    /// <summary>The lucky effects that pets lend their owner.</summary>
    public enum PerkType
    {
        None, ExtraBlueprints, ExtraFoodHeal, FreeCraft, InverseDamage, ExtraJobLoot, AvoidHazard, ExtraShells,
        IgnoreDurabilityLoss, InjuryRecovery, ExtraKnowledge, FoodBuffDuration, ExtraRepair, ExtraRankingPoints,
    }

    /// <summary>A level of characters, pets and items.</summary>
    [MemoryPackable]
    public sealed partial class LevelDefinition
    {
        /// <summary>The level number.</summary>
        public int Id { get; set; }

        /// <summary>A running total, not the step from the level before.</summary>
        public int RequiredExperience { get; set; }
        public Modifier AttributeBase { get; set; } = new();

        public LevelDefinition Clone() =>
            new() { Id = Id, RequiredExperience = RequiredExperience, AttributeBase = AttributeBase.Clone() };
    }

    /// <summary>Something to learn for knowledge points.</summary>
    [MemoryPackable]
    public sealed partial class SkillDefinition : EntityDefinitionModel
    {
        public int LevelRequirement { get; set; }
        public int TierId { get; set; }
        public string SkillId { get; set; } = "";

        /// <summary>The price.</summary>
        public Knowledge Knowledge { get; set; } = new();
        public Modifier Modifier { get; set; } = new();
        public List<string> UnlockBuildings { get; set; } = [];
        public List<string> UnlockRecipes { get; set; } = [];
    }

    /// <summary>A daily quest or an achievement, with the goal and reward of each level.</summary>
    [MemoryPackable]
    public sealed partial class QuestDefinition : EntityDefinitionModel
    {
        public Proto.QuestType QuestType { get; set; }
        public bool Daily { get; set; }
        public int MaxLevel { get; set; }

        /// <summary>Lowest level first.</summary>
        [MemoryPackAllowSerialize]
        public List<Proto.QuestLevelDefinition> Levels { get; set; } = [];
        public string UnlockedByFeature { get; set; } = "";

        [MemoryPackIgnore]
        public bool IsAchievement => IsHidden || QuestType.ToString().StartsWith("ACHIEVEMENT_", StringComparison.Ordinal);

        [MemoryPackIgnore]
        public bool IsHidden => QuestType.ToString().StartsWith("HIDDEN_", StringComparison.Ordinal);
    }

    /// <summary>What a perk does to a number when it fires.</summary>
    [MemoryPackable(GenerateType.CircularReference, SerializeLayout.Sequential)]
    public sealed partial class PerkDefinition : EntityDefinitionModel
    {
        public enum ArithmeticType { Addition, Subtraction, Multiplication, Division, None }

        public PerkType Perk { get; set; }
        public ArithmeticType Arithmetic { get; set; }
        public float Modifier { get; set; }

        public float Apply(float value) => Arithmetic switch
        {
            ArithmeticType.Addition => value + Modifier,
            ArithmeticType.Subtraction => value - Modifier,
            ArithmeticType.Multiplication => value * Modifier,
            ArithmeticType.Division => value / Modifier,
            _ => value,
        };

        /// <summary>Whether the server decides when the perk fires.</summary>
        public bool RequiresBackend() => Perk != PerkType.InverseDamage;
    }

    /// <summary>How likely a pet of some rank makes a perk fire.</summary>
    [MemoryPackable]
    public sealed partial class PerkChanceDefinition : EntityDefinitionModel
    {
        public required PerkDefinition Definition { get; set; }

        /// <summary>In percent.</summary>
        public float Chance { get; set; }
    }
}
