/*
 * Carries one event as a trigger and a set of optional details. The trigger decides how the
 * details are to be read, and whatever the creator does not set keeps its default.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>One thing that happened on a farming run.</summary>
public sealed class FarmingEventModel
{
    public enum FarmingTrigger
    {
        /// <summary>
        /// Numbered by position from 0, so a new trigger put in the middle shifts all that follow
        /// it.
        /// </summary>
        EquipmentDamaged, ItemCollected, ItemLooted, ToolUsed, ToolMissing, SkillMissing, FoodBuff, Injury, EnemyGroup,
        HazardDamage, HazardResisted, KnowledgeCollected, Died, Starved, MiniGame, Success, InventoryOverload, ItemBroken,
        EnemyGroupPet, DiedPet, LevelUpPet, Perk,
    }

    public FarmingTrigger Trigger { get; set; }

    /// <summary>An amount, a damage or a count, by the trigger.</summary>
    public int Value { get; set; }
    public int Badge { get; set; }
    public ItemDefinition? ItemDefinition { get; set; }
    public BuffDefinition? BuffDefinition { get; set; }
    public SkillDefinition? SkillDefinition { get; set; }
    public HazardDefinition? HazardDefinition { get; set; }
    public List<EnemyDefinition> EnemyDefinitions { get; set; } = [];
    public InventoryItemModel? Item { get; set; }
    public PerkType PerkType { get; set; }
    public Proto.KnowledgeType KnowledgeType { get; set; }

    /// <summary>
    /// True for the player's own end only; DiedPet does not count.
    /// </summary>
    public bool IsKillingTrigger() => Trigger is FarmingTrigger.Died or FarmingTrigger.Starved;
}
