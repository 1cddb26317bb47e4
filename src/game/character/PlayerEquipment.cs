/*
 * Moves items between an inventory and the character's equipment list, and keeps the granted
 * modifiers in step with both. Equipping goes through PutOn, which takes off a piece of the same
 * category by way of Unequip before adding the new one. Throughout, a durability of at least 1
 * decides whether a piece grants its modifier, so wearing, removing and damaging must agree on
 * that limit. Each change is then published for the listeners.
 */
using ORV.Helpers;
using ORV.Objectives.Events;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>What the player's character wears: one item of each kind, which grants its modifier while it is whole.</summary>
internal sealed class PlayerEquipment
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly TutorialService _tutorialService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    public InventoryItemModel? Find(ItemDefinition.ItemCategory category) =>
        Character.Equipment.Find(item => item.ItemDefinition.Category == category);

    public bool Has(InventoryItemModel item) => Character.Equipment.Exists(item.IsSameStack);

    /// <summary>
    /// Null and items that cannot be equipped give false, so callers may use the item once this
    /// returns true.
    /// </summary>
    public bool HasRoomFor(InventoryItemModel? item) =>
        item is { ItemDefinition.IsEquippable: true } && Find(item.ItemDefinition.Category) is null;

    public void Equip(InventoryItemModel item, InventoryModel inventory, bool withSound)
    {
        var category = item.ItemDefinition.Category;
        if (category is ItemDefinition.ItemCategory.Material or ItemDefinition.ItemCategory.Consumable)
            LoggingService.LogError($"Can not equip item of category '{category}'");
        else if (inventory.Items.Find(item.IsSameStack) is { } owned)
            PutOn(owned, inventory, withSound);
        else
            LoggingService.LogError($"Missing item of type '{item.ItemDefinition.Type}' in inventory.");
    }

    public void Unequip(InventoryItemModel item, InventoryModel inventory, bool withSound)
    {
        if (Character.Equipment.Find(item.IsSameStack) is not { } worn)
            return;

        _inventoryService.AddItemToInventory(worn, inventory, isNewItem: false);
        // A broken piece lost its modifier when its durability fell below 1; removing it again
        // here would take it off twice.
        if (worn.Durability >= 1)
            _attributeService.RemoveModifier(Character, worn, publishUpdate: true);
        Character.Equipment.Remove(worn);
        if (withSound)
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.InventoryUseItem);
        _messageBroker.Pub(Character);
        _messageBroker.Pub(RequestMapping.inventoryUnequip(new Proto.Identifier { id = worn.Id }));
        _messageBroker.Pub(new ItemUnequipEvent(worn));
    }

    /// <summary>
    /// Takes the item as worn: the equipment list is not consulted before modifiers change.
    /// </summary>
    public void AdjustDurability(InventoryItemModel item, int change)
    {
        if (change == 0)
            return;

        bool wasIntact = item.Durability >= 1;
        // Keeps the value between 0 and the item's maximum: 3 with a change of -5 becomes 0, and 8
        // with +5 becomes 10 when the maximum is 10.
        item.Durability = Math.Max(0, Math.Min(item.Durability + change, item.GetMaxDurability()));
        // Only crossing the limit of 1 touches the modifier: 1 to 0 removes it, 0 to 4 applies it,
        // and 5 to 3 leaves it alone.
        if (wasIntact && item.Durability < 1)
        {
            _attributeService.RemoveModifier(Character, item, publishUpdate: true);
            _messageBroker.Pub(new ItemBrokeFeedbackEvent());
            _tutorialService.TriggerBreakingGearTutorial();
        }
        else if (!wasIntact && item.Durability >= 1)
        {
            _attributeService.ApplyModifier(Character, item, publishUpdate: true);
        }

        _messageBroker.Pub(item);
    }

    private void PutOn(InventoryItemModel item, InventoryModel inventory, bool withSound)
    {
        // First what the new piece grants: without either, the health would be cut to what is left.
        if (item.Durability >= 1)
            _attributeService.ApplyModifier(Character, item, publishUpdate: true);
        // Frees the category before the new piece is added, as Find returns just the first match.
        // The swap stays silent here, leaving one feedback event for the whole change.
        if (Find(item.ItemDefinition.Category) is { } previous)
            Unequip(previous, inventory, withSound: false);
        _inventoryService.RemoveItemFromInventory(item, inventory, withSound: false);
        Character.Equipment.Add(item);
        if (withSound)
            _messageBroker.Pub(new ItemEquipFeedbackEvent());
        _messageBroker.Pub(Character);
        _messageBroker.Pub(RequestMapping.inventoryUse(new Proto.Identifier { id = item.Id }));
        _messageBroker.Pub(new ItemEquipEvent(item));
    }
}
