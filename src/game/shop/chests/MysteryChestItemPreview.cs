using ORV.Helpers;

namespace ORV.Views;

/// <summary>One item that a chest may hold.</summary>
public sealed class MysteryChestItemPreview : Component
{
    public InventoryItemSlot ItemSlot = null!;
    public Text ItemName = null!;

    [Inject] private readonly ItemHelper _itemHelper = null!;

    /// <summary>By its definition: a sample has no durability, and would look broken.</summary>
    public void Init(InventoryItemModel item)
    {
        ItemSlot.Init(
            item.ItemDefinition,
            new() { PlayAnimation = false, ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip },
            item.Count);
        ItemName.Value = _itemHelper.GetFullItemName(item);
    }
}
