using ORV.Messaging;
using ORV.Models;
using ORV.Objectives.Events;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The one place where the client changes the stacks of the backpack and of the camp's storage.</summary>
public class InventoryService
{
    private ORVMessageBroker _messageBroker = null!;
    private ModelCache _modelCache = null!;
    private ResourceLinkingService _resourceLinkingService = null!;
    private CharacterService _characterService = null!;
    private LootFeedbackService _lootFeedbackService = null!;

    public enum LootFeedbackType { ShowLootFeedback, DontShowLootFeedback }

    [Inject]
    public void AfterInject(
        ORVMessageBroker messageBroker,
        ModelCache modelCache,
        ResourceLinkingService resourceLinkingService,
        CharacterService characterService,
        LootFeedbackService lootFeedbackService)
    {
        _messageBroker = messageBroker;
        _modelCache = modelCache;
        _resourceLinkingService = resourceLinkingService;
        _characterService = characterService;
        _lootFeedbackService = lootFeedbackService;
    }

    /// <summary>The door through which all loot comes in: it is stacked, or used at once if it is of that kind.</summary>
    public virtual void GrantLoot(List<InventoryItemModel> loot, InventoryModel inventory, LootFeedbackType feedback)
    {
        foreach (var item in loot)
        {
            Grant(item, inventory);
            _messageBroker.Pub(new ItemLootEvent(item));
        }

        _messageBroker.Pub(new ItemReceiveFeedbackEvent(AudioVisualFeedbackBaseEvent.ItemFeedbackType.Default));
        if (feedback == LootFeedbackType.ShowLootFeedback)
            _lootFeedbackService.SpawnLootFeedback(loot);
    }

    public virtual void AddItemToInventory(InventoryItemModel item, IInventoryModel inventory, bool isNewItem)
    {
        InventoryRules.Add(inventory, item).IsNew = isNewItem;
        Publish(inventory);
    }

    public virtual void RemoveItemFromInventory(ItemDefinition definition, IInventoryModel inventory, int amount)
    {
        if (InventoryRules.Remove(inventory, definition.Type, amount) is > 0 and var missing)
            LoggingService.LogError($"Missing {missing} items of type '{definition.Type}' in inventory.");
        Publish(inventory);
    }

    public virtual void RemoveItemFromInventory(InventoryItemModel item, IInventoryModel inventory, bool withSound)
    {
        if (!inventory.Items.Remove(item))
        {
            LoggingService.LogError($"Missing item of type '{item.ItemDefinition.Type}' in inventory.");
            return;
        }

        if (withSound)
            _messageBroker.Pub(new ItemSellFeedbackEvent());
        Publish(inventory);
    }

    public InventoryItemModel? GetItem(int itemId, IInventoryModel inventory) => inventory.Items.Find(item => item.Id == itemId);

    public InventoryItemModel? GetItem(string itemType, IInventoryModel inventory) =>
        InventoryRules.GetStacks(inventory, itemType).FirstOrDefault();

    public virtual bool InventoryContainsItem(string itemType, InventoryModel inventory) =>
        GetItem(itemType, inventory) is not null;

    /// <summary>In the backpack and the camp's storage together.</summary>
    public virtual int GetInventoryItemAmount(string itemType) =>
        InventoryRules.GetAmount(_modelCache.Get<InventoryModel>(), itemType)
        + InventoryRules.GetAmount(_modelCache.Get<CampInventoryModel>(), itemType);

    public virtual int GetSpaceTakingItemCount(IInventoryModel inventory) => InventoryRules.GetSpaceTakingCount(inventory);

    public virtual bool IsInventoryExceedingSize(InventoryModel inventory) => GetSpaceTakingItemCount(inventory) > inventory.Size;

    public virtual List<InventoryItemModel> GetExceedingInventoryItems(InventoryModel inventory) =>
        InventoryRules.GetOverflow(inventory);

    public Sprite? GetSpriteForItemDefinition(ItemDefinition definition) =>
        _resourceLinkingService.Get<ResourceLinking.ItemIconsResourceLink>(definition.Type)?.GetIcon();

    private void Grant(InventoryItemModel item, InventoryModel inventory)
    {
        if (item.ItemDefinition.UnlockRecipes.Count > 0)
            item.Count = _characterService.TryApplyPerk(PerkType.ExtraBlueprints, item.Count);

        if (!item.ItemDefinition.AutoConsume)
        {
            AddItemToInventory(item, inventory, isNewItem: true);
            return;
        }

        for (int unit = 0; unit < item.Count; unit++)
            _characterService.UseItem(item, inventory);
    }

    private void Publish(IInventoryModel inventory)
    {
        if (inventory is CampInventoryModel storage)
            _messageBroker.Pub(storage);
        else
            _messageBroker.Pub((InventoryModel)inventory);
    }
}
