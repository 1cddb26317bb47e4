/*
 * Fills the backpack from a full list, grants loot, and exchanges single items that have changed.
 * All three work on the cached InventoryModel; loot and item changes go through the
 * InventoryService. Loot is converted and checked before any of it is granted, because granting
 * changes the models item by item.
 */
using ORV.Msgs.Ui;
using ORV.Objectives.Events;
using ORV.Rules;

namespace ORV.Builder;

/// <summary>Keeps the backpack as the server has it, and brings in the loot that the server hands out.</summary>
public sealed class InventoryModelBuilder : BaseModelBuilder<InventoryModel>
{
    private InventoryService _inventoryService = null!;

    [Inject]
    public void AfterInject(InventoryService inventoryService) => _inventoryService = inventoryService;

    protected override void RegisterConverters()
    {
        RegisterConverter<Proto.Inventory>(CreateOrUpdateInventoryModel);
        RegisterConverter<Proto.Loot>(OnLootAddToInventory);
        RegisterConverter<Proto.ItemChange>(OnItemChange);
    }

    private InventoryModel CreateOrUpdateInventoryModel(Proto.Inventory wire)
    {
        var inventory = GetOrInit<InventoryModel>();
        Records.Fill(inventory, wire);
        return inventory;
    }

    private InventoryModel OnLootAddToInventory(Proto.Loot wire)
    {
        var loot = Records.ConvertLootToInventoryItemList(wire);
        foreach (var item in loot.Where(item => item.ItemDefinition.AutoConsume))
            EnsureUsable(item.ItemDefinition);

        var inventory = GetOrInit<InventoryModel>();
        // Set before the message goes out, so that a listener who reads the StageModel finds this
        // loot and not the last.
        GetOrInit<StageModel>().LastRecievedLootInventoryItems = loot;
        MessageBroker.Pub(new LootReceivedMessage(loot));
        // The message above has already announced the loot, and the service is told to show no
        // feedback.
        _inventoryService.GrantLoot(loot, inventory, InventoryService.LootFeedbackType.DontShowLootFeedback);
        return inventory;
    }

    /// <summary>Looks up what using the item will look up, so that the loot cannot fail when half of it is granted.</summary>
    private void EnsureUsable(BalancingModel.ItemDefinition item)
    {
        // The results of these lookups are dropped; they are made for the exception that a missing
        // definition may raise.
        if (item.Buff.Length > 0)
            Balancing.GetBuff(item.Buff);
        // A recipe also needs the building it is crafted in, so both are looked up.
        foreach (string recipe in item.UnlockRecipes)
            Balancing.GetBuilding(Balancing.GetRecipe(recipe).CraftingStation);
        foreach (string building in item.UnlockBuildings)
            Balancing.GetBuilding(building);
    }

    private InventoryModel OnItemChange(Proto.ItemChange change)
    {
        var inventory = GetOrInit<InventoryModel>();
        // An item that is not in the backpack is left alone; CharacterModelBuilder handles the
        // same payload for worn ones.
        if (change.item is not null && _inventoryService.GetItem(change.item.id, inventory) is { } old)
        {
            // Converted before the old item is taken out, so a failure here does not lose it.
            var changed = Records.ConvertItemToInventoryItem(change.item);
            _inventoryService.RemoveItemFromInventory(old, inventory, withSound: false);
            // It is the same item with new values, so it must not count as a new find.
            _inventoryService.AddItemToInventory(changed, inventory, isNewItem: false);
            // Only the step from whole to broken is announced; an item that was broken before
            // stays quiet.
            if (changed.IsBroken() && !old.IsBroken())
                MessageBroker.Pub(new ItemBrokeFeedbackEvent());
        }

        return inventory;
    }
}
