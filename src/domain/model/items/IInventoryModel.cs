namespace ORV.Models;

/// <summary>A place for a limited number of stacks.</summary>
public interface IInventoryModel
{
    List<InventoryItemModel> Items { get; set; }

    /// <summary>All slots, the bought ones included.</summary>
    int Size { get; set; }
    int SlotsBought { get; set; }
}
