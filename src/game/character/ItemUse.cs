/*
 * Applies the item's effect through the item service first, then settles the unit: taken off the
 * stack with a request sent, sold, or merely counted on the item.
 */
namespace ORV.Services;

/// <summary>Lets the player's character eat, read or open one unit of an item, and takes it out of the inventory.</summary>
internal sealed class ItemUse
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly ItemService _itemService = null!;
    [Inject] private readonly TraderService _traderService = null!;

    public void Use(InventoryItemModel item, InventoryModel inventory)
    {
        // Leaves before any effect, so an item marked for automatic sale is neither applied nor
        // removed here.
        if (item.AutoSell)
            return;

        bool wasted = _itemService.UseItem(_modelCache.Get<CharacterModel>(), item);
        // Only items that do not consume themselves leave the stack here.
        if (!item.ItemDefinition.AutoConsume)
        {
            _inventoryService.RemoveOneFromStack(item, inventory);
            _messageBroker.Pub(RequestMapping.inventoryUse(new Proto.Identifier { id = item.Id }));
        }
        else if (wasted)
        {
            _traderService.SellItem(item, autoSell: true);
        }
        else
        {
            item.AutoConsumedCount++;
        }
    }
}
