using static ORV.Services.InventoryService;

namespace ORV.Views;

/// <summary>What has come out of a chest, the best last. The server has booked it all; here each item is granted once.</summary>
internal sealed class ChestLoot(IEnumerable<InventoryItemModel> items, InventoryService inventoryService, InventoryModel backpack)
{
    // Equals keep the server's order, in which their stacks have got their ids.
    private readonly List<InventoryItemModel> _items = [.. items.OrderBy(item => item.GetRarity())];
    private int _granted;

    /// <summary>Of the item that is shown; -1 before the first.</summary>
    public int Index { get; private set; } = -1;

    public InventoryItemModel Current => _items[Index];

    public int Remaining => _items.Count - Index - 1;

    public bool IsCurrentGranted => _granted > Index;

    public void MoveNext() => Index++;

    public void GrantCurrent(LootFeedbackType feedback)
    {
        while (!IsCurrentGranted)
            inventoryService.GrantLoot([_items[_granted++]], backpack, feedback);
    }

    public void GrantRest()
    {
        Index = _items.Count - 1;
        GrantCurrent(LootFeedbackType.DontShowLootFeedback);
    }
}
