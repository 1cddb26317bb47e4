using static ORV.Models.BalancingModel;

namespace ORV.Rules;

/// <summary>How stacks merge and shrink, and which of them go first when an inventory is too full.</summary>
public static class InventoryRules
{
    public static IEnumerable<InventoryItemModel> GetStacks(IInventoryModel inventory, string itemType) =>
        inventory.Items.Where(stack => stack.ItemDefinition.Type == itemType);

    public static int GetAmount(IInventoryModel inventory, string itemType) =>
        GetStacks(inventory, itemType).Sum(stack => stack.Count);

    /// <summary>Fills the stacks that have room; the item itself joins with all that is left, however much.</summary>
    /// <returns>The stack that took the last unit.</returns>
    public static InventoryItemModel Add(IInventoryModel inventory, InventoryItemModel item)
    {
        int remaining = item.Count;
        foreach (var stack in GetStacks(inventory, item.ItemDefinition.Type).Where(stack => GetRoom(stack) > 0))
        {
            int taken = Math.Min(remaining, GetRoom(stack));
            stack.Count += taken;
            remaining -= taken;
            if (remaining == 0)
                return stack;
        }

        item.Count = remaining;
        inventory.Items.Add(item);
        return item;
    }

    /// <summary>Takes from the smallest stacks first, as far as they go.</summary>
    /// <returns>How many units were missing.</returns>
    public static int Remove(IInventoryModel inventory, string itemType, int amount)
    {
        foreach (var stack in GetStacks(inventory, itemType).OrderBy(stack => stack.Count).ToList())
        {
            if (amount <= 0)
                break;

            int taken = Math.Min(stack.Count, amount);
            Take(inventory, stack, taken);
            amount -= taken;
        }

        return amount;
    }

    /// <summary>Takes from that very stack, which goes when it is empty.</summary>
    public static void Take(IInventoryModel inventory, InventoryItemModel stack, int amount)
    {
        stack.Count -= amount;
        if (stack.Count < 1)
            inventory.Items.Remove(stack);
    }

    public static int GetSpaceTakingCount(IInventoryModel inventory) => inventory.Items.Count(TakesSpace);

    /// <summary>The stacks beyond the inventory's size: broken common junk first, then whatever is worth least.</summary>
    public static List<InventoryItemModel> GetOverflow(IInventoryModel inventory)
    {
        var stacks = inventory.Items.Where(TakesSpace)
            .ToLookup(stack => stack.IsBroken() && stack.GetRarity() == ItemRarity.Common);
        var junk = stacks[true].OrderBy(stack => (stack.ItemDefinition.GetItemSubCategory(), stack.Id));
        var others = stacks[false].OrderBy(stack => (
            stack.GetRarity(),
            stack.Durability,
            stack.ItemDefinition.IsHealingNonFood,
            stack.Count,
            stack.ItemDefinition.GetItemSubCategory(),
            stack.Id));
        return [.. junk.Concat(others).Take(GetSpaceTakingCount(inventory) - inventory.Size)];
    }

    /// <summary>All of the stack when a slot is free, else what fits onto stacks of the same item.</summary>
    public static int GetMovableCount(InventoryItemModel item, IInventoryModel destination) =>
        GetSpaceTakingCount(destination) < destination.Size
            ? item.Count
            : Math.Min(item.Count, GetStacks(destination, item.ItemDefinition.Type).Sum(GetRoom));

    private static bool TakesSpace(InventoryItemModel stack) => stack.ItemDefinition.IsTrashable;

    private static int GetRoom(InventoryItemModel stack) => Math.Max(0, stack.ItemDefinition.MaxStackSize - stack.Count);
}
