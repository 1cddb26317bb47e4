using static ORV.Models.BalancingModel;

namespace ORV.Controller;

/// <summary>The friend who is found in a stage. Waking and following are not built yet.</summary>
public class CoopPartnerController : Component
{
    private const int FakeDurability = 10;

    /// <summary>Something to wear that is only for show.</summary>
    public static InventoryItemModel CreateFakeItem(string type, ItemDefinition.ItemCategory category) => new()
    {
        ItemDefinition = new ItemDefinition { Type = type, Category = category },
        Count = 1,
        Durability = FakeDurability,
    };
}
