namespace ORV.Views;

/// <summary>What a row of the quest log says and offers.</summary>
public sealed record ProgressListItemData(string Headline, string Description, Sprite? Icon, List<LootItemDefinition> Rewards);

/// <summary>So many of one kind of item, as a reward.</summary>
public sealed record LootItemDefinition(BalancingModel.ItemDefinition ItemDefinition, int Count = 1)
{
    public InventoryItemModel ToInventoryItemModel() => new() { ItemDefinition = ItemDefinition, Count = Count };
}
