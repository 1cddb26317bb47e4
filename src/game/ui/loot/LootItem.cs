namespace ORV.Views;

/// <summary>An icon of loot on its way to a counter. Only its kinds exist so far.</summary>
public class LootItem : Component
{
    /// <summary>What can fly.</summary>
    public enum LootTypeEnum
    {
        None,
        InventoryItem,
        Exp,
        MysteryKey,
        Premium,
        KnowledgeAncient,
        KnowledgeAnimal,
        KnowledgeElemental,
        KnowledgePlant,
        KnowledgeTechnology,
        Water,
        Shells,
        PetShard,
        CoopCoins,
    }
}
