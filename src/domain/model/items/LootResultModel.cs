namespace ORV.Models;

/// <summary>What came out of the last thing that the server opened for the player, such as a mystery chest.</summary>
public sealed class LootResultModel : IModel
{
    public List<InventoryItemModel> Items { get; set; } = [];
}
