/*
 * Changes stacks, mostly through InventoryRules, and then publishes the inventory so that the
 * views redraw. Loot runs from GrantLoot to Grant, which stacks it or uses it up. Repairs change
 * the item here at once and also send a request, while moves between backpack and storage only
 * send one and leave the stacks alone. Callers may hold an older object for a stack, so removals
 * and the check for worn items go through Find, which also accepts a matching stack.
 */
using ORV.Helpers;
using ORV.Objectives.Events;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The one place where the client changes the stacks of the backpack and of the camp's storage.</summary>
public class InventoryService
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;

    public enum LootFeedbackType { ShowLootFeedback, DontShowLootFeedback }

    /// <summary>
    /// Looked up at each use, so it is the character that the cache holds at that moment.
    /// </summary>
    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    /// <summary>The door through which all loot comes in: it is stacked, or used at once if it is of that kind.</summary>
    public virtual void GrantLoot(List<InventoryItemModel> loot, InventoryModel inventory, LootFeedbackType feedback)
    {
        // Each item is granted before its event goes out, so listeners find the inventory already
        // changed. Grant may raise the item's count, and the event and the loot feedback then
        // carry the raised one.
        foreach (var item in loot)
        {
            Grant(item, inventory);
            _messageBroker.Pub(new ItemLootEvent(item));
        }

        // Published once for the whole list, whatever the feedback argument says; that governs
        // only the spawned loot.
        _messageBroker.Pub(new ItemReceiveFeedbackEvent(AudioVisualFeedbackBaseEvent.ItemFeedbackType.Default));
        if (feedback == LootFeedbackType.ShowLootFeedback)
            _lootFeedbackService.SpawnLootFeedback(loot);
    }

    public virtual void AddItemToInventory(InventoryItemModel item, IInventoryModel inventory, bool isNewItem)
    {
        // The mark goes to the stack that Add returns, and false clears it there.
        InventoryRules.Add(inventory, item).IsNew = isNewItem;
        Publish(inventory);
    }

    public virtual void RemoveItemFromInventory(ItemDefinition definition, IInventoryModel inventory, int amount)
    {
        // Remove returns how many units it could not find. A shortage is logged, not thrown, and
        // the inventory is published all the same.
        if (InventoryRules.Remove(inventory, definition.Type, amount) is > 0 and var missing)
            LoggingService.LogError($"Missing {missing} items of type '{definition.Type}' in inventory.");
        Publish(inventory);
    }

    /// <summary>
    /// Removes the whole stack, whatever its count. If it is not found, the error is logged and
    /// neither sound nor inventory is published.
    /// </summary>
    public virtual void RemoveItemFromInventory(InventoryItemModel item, IInventoryModel inventory, bool withSound)
    {
        // The item passed in may be another object for the same stack, so the inventory's own
        // entry is looked up and removed.
        if (RequireStack(item, inventory) is not { } stack)
            return;

        inventory.Items.Remove(stack);
        if (withSound)
            _messageBroker.Pub(new ItemSellFeedbackEvent());
        Publish(inventory);
    }

    /// <summary>For requests that name a stack: the server takes the unit from that one too.</summary>
    public void RemoveOneFromStack(InventoryItemModel item, IInventoryModel inventory)
    {
        if (RequireStack(item, inventory) is not { } stack)
            return;

        InventoryRules.Take(inventory, stack, 1);
        Publish(inventory);
    }

    /// <summary>Empties the inventories in their order; takes nothing unless they hold enough together.</summary>
    public virtual void RemoveItemFromInventories(ItemDefinition item, int amount, params IInventoryModel[] inventories)
    {
        // The sum is checked before anything is taken, so a shortage leaves all the inventories as
        // they were.
        int available = GetAmount(item, inventories);
        if (available < amount)
        {
            LoggingService.LogError($"Item count less than needed: {item.Type}. Needed: {amount}, available: {available}");
            return;
        }

        foreach (var inventory in inventories)
        {
            // Takes what this inventory can give and carries the rest on. For 5 units with 3 in
            // the first and 4 in the second, it takes 3, then Min(2, 4) = 2. After that the amount
            // is 0, and later inventories are neither changed nor published.
            int taken = Math.Min(amount, InventoryRules.GetAmount(inventory, item.Type));
            if (taken > 0)
                RemoveItemFromInventory(item, inventory, taken);
            amount -= taken;
        }
    }

    /// <summary>
    /// The list is new, so a caller may remove stacks from the inventory while walking through it.
    /// </summary>
    public List<InventoryItemModel> GetItemsByDefinition(ItemDefinition definition, IInventoryModel inventory) =>
        [.. InventoryRules.GetStacks(inventory, definition.Type)];

    /// <summary>
    /// Ordered by the categories as they are passed, and within each by the inventory's own order.
    /// A category passed twice would list its stacks twice.
    /// </summary>
    public List<InventoryItemModel> GetItemsByCategory(
        IInventoryModel inventory, params ItemDefinition.ItemCategory[] categories) =>
        [.. categories.SelectMany(category => inventory.Items.Where(stack => stack.ItemDefinition.Category == category))];

    public InventoryItemModel? GetItem(int itemId, IInventoryModel inventory) => inventory.Items.Find(item => item.Id == itemId);

    /// <summary>
    /// Takes the first stack of the type if there are several, and gives null if there is none.
    /// </summary>
    public InventoryItemModel? GetItem(string itemType, IInventoryModel inventory) =>
        InventoryRules.GetStacks(inventory, itemType).FirstOrDefault();

    public InventoryItemModel? GetItem(ItemDefinition item, IInventoryModel inventory) => GetItem(item.Type, inventory);

    /// <summary>The stack as it is now, worn or in the backpack; null once it is gone.</summary>
    public InventoryItemModel? FindOwned(InventoryItemModel item) =>
        Find(item, Character.Equipment) ?? Find(item, _modelCache.Get<InventoryModel>().Items);

    public virtual bool InventoryContainsItem(string itemType, InventoryModel inventory) =>
        GetItem(itemType, inventory) is not null;

    public bool HasItemOfType(ItemDefinition definition, IInventoryModel inventory) => GetItem(definition, inventory) is not null;

    public bool HasIntactItemOfType(ItemDefinition definition, InventoryModel inventory) =>
        GetAmount(definition.Type, inventory, hasToBeIntact: true) > 0;

    public virtual int GetAmount(ItemDefinition definition, params IInventoryModel[] inventories) =>
        GetAmount(definition.Type, inventories);

    /// <summary>
    /// Gives 0 when no inventory is passed; one that is passed twice counts twice.
    /// </summary>
    public virtual int GetAmount(string itemType, params IInventoryModel[] inventories) =>
        inventories.Sum(inventory => InventoryRules.GetAmount(inventory, itemType));

    /// <summary>
    /// Adds up units, not stacks. One unit with durability 0 and a stack of 2 with durability 10
    /// make 2 if they have to be intact, otherwise 3.
    /// </summary>
    public virtual int GetAmount(string itemType, IInventoryModel inventory, bool hasToBeIntact) =>
        InventoryRules.GetStacks(inventory, itemType).Sum(stack => !hasToBeIntact || stack.Durability > 0 ? stack.Count : 0);

    /// <summary>In the backpack and the camp's storage together.</summary>
    public virtual int GetInventoryItemAmount(string itemType) =>
        GetAmount(itemType, _modelCache.Get<InventoryModel>(), _modelCache.Get<CampInventoryModel>());

    /// <summary>
    /// Adds each stack's durability once, without multiplying it by the stack's count.
    /// </summary>
    public int GetCompleteDurabilityByItemType(string itemType, IInventoryModel inventory) =>
        InventoryRules.GetStacks(inventory, itemType).Sum(stack => stack.Durability);

    /// <summary>
    /// Passes over broken stacks, whose 0 would otherwise be the lowest; null when no intact one is
    /// left.
    /// </summary>
    public InventoryItemModel? GetIntactItemWithLowestDurability(ItemDefinition item, InventoryModel inventory) =>
        InventoryRules.GetStacks(inventory, item.Type).Where(stack => stack.Durability != 0).MinBy(stack => stack.Durability);

    public virtual int GetSpaceTakingItemCount(IInventoryModel inventory) => InventoryRules.GetSpaceTakingCount(inventory);

    /// <summary>
    /// A backpack that is exactly full does not exceed its size.
    /// </summary>
    public virtual bool IsInventoryExceedingSize(InventoryModel inventory) => GetSpaceTakingItemCount(inventory) > inventory.Size;

    public virtual List<InventoryItemModel> GetExceedingInventoryItems(InventoryModel inventory) =>
        InventoryRules.GetOverflow(inventory);

    /// <summary>
    /// A result of 0 means that nothing fits; the transfers use it to refuse before asking the
    /// server.
    /// </summary>
    public int GetMovableItemCount(InventoryItemModel item, IInventoryModel destination) =>
        InventoryRules.GetMovableCount(item, destination);

    /// <summary>
    /// Null when no icon resource is linked to the type.
    /// </summary>
    public Sprite? GetSpriteForItemDefinition(ItemDefinition definition) =>
        _resourceLinkingService.Get<ResourceLinking.ItemIconsResourceLink>(definition.Type)?.GetIcon();

    /// <summary>
    /// This and the next check compare by the order of the ItemRarity members, so reordering them
    /// moves both thresholds.
    /// </summary>
    public bool IsRerollConfirmationRequired(InventoryItemModel item) => item.GetRarity() >= ItemRarity.Rare;

    public bool IsSellConfirmationRequired(InventoryItemModel item) => item.GetRarity() >= ItemRarity.Epic;

    /// <summary>The server is not told: it sells what overflows by itself when a stage ends.</summary>
    public void DestroyExceedingInventoryItems(List<InventoryItemModel> exceedingItems, InventoryModel inventory)
    {
        // Publishes the inventory after each stack. The list must not be the inventory's own,
        // because removing from a list while walking through it throws.
        foreach (var item in exceedingItems)
            RemoveItemFromInventory(item, inventory, withSound: false);
    }

    /// <summary>The caller has paid, with gems or, if <paramref name="freemium"/>, by watching a video.</summary>
    public void MoveExceedingInventoryItemsToInbox(
        List<InventoryItemModel> exceedingItems, InventoryModel inventory, bool freemium)
    {
        // The stacks leave the client's backpack before the request goes out.
        DestroyExceedingInventoryItems(exceedingItems, inventory);
        _messageBroker.Pub(
            freemium ? RequestMapping.inventoryBuyMoveTrashToCampFree() : RequestMapping.inventoryBuyMoveTrashToCamp());
    }

    /// <summary>Only asks the server, whose answer moves the stack; false when nothing of it would fit.</summary>
    public virtual bool StoreInCampInventory(InventoryItemModel item, InventoryModel source, CampInventoryModel destination)
    {
        // Room for a part of the stack is enough to ask.
        if (GetMovableItemCount(item, destination) == 0)
            return false;

        _messageBroker.Pub(RequestMapping.campStore(IdOf(item)));
        return true;
    }

    /// <summary>Only asks the server, whose answer moves the stack.</summary>
    public virtual void DrawFromCampInventory(InventoryItemModel item, CampInventoryModel source, InventoryModel destination) =>
        _messageBroker.Pub(RequestMapping.campWithdraw(IdOf(item)));

    public bool RepairItemWithRepairKit(InventoryItemModel item, ItemDefinition repairKitDefinition, IInventoryModel inventory)
    {
        // Draws on the stack with the fewest units, so that small remainders are used up first.
        // Without a kit nothing has changed yet, and the result is false.
        if (InventoryRules.GetStacks(inventory, repairKitDefinition.Type).MinBy(stack => stack.Count) is not { } kit)
            return false;

        InventoryRules.Take(inventory, kit, 1);
        // The kit's own maximum durability is the number of points it restores, before the perk is
        // applied.
        Mend(item, _characterService.TryApplyPerk(PerkType.ExtraRepair, repairKitDefinition.MaxDurability));
        // The mended item goes first and the kit second. The kit's id is still at hand if Take has
        // just used up its last unit.
        _messageBroker.Pub(RequestMapping.inventoryRepair(new Proto.PairIdentifier { one = IdOf(item), two = IdOf(kit) }));
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.RepairItem);
        PublishMended(item, inventory);
        return true;
    }

    public bool RepairItemWithPremium(InventoryItemModel item, IInventoryModel inventory)
    {
        // Payment comes before the repair; if it fails, the item stays as it is and no request is
        // sent.
        if (!_currencyService.PayWithPremium(PriceRules.GetRepairCost(_balancingService.GetModel(), item)))
            return false;

        // Adding the full maximum makes the item whole from any state, since Mend caps the sum:
        // with 30 of 100, Min(130, 100) gives 100.
        Mend(item, item.GetMaxDurability());
        AnnounceRepair(RequestMapping.inventoryBuyRepair(IdOf(item)), item, inventory);
        return true;
    }

    public void RepairItemWithFreemium(InventoryItemModel item, IInventoryModel inventory)
    {
        // The enum member's name is the key into the balancing data, so renaming the member
        // changes what is looked up.
        const string FreeRepair = nameof(CharacterModel.Freemium.FreemiumType.ITEM_REPAIR);
        // Fails before the item is touched, whether the definition or its kit is missing.
        var kit = _balancingService.GetFreemiumDefinition(FreeRepair)?.ItemDefinition
            ?? throw new InvalidOperationException("The game-design data names no kit for the free repair.");
        Mend(item, _characterService.TryApplyPerk(PerkType.ExtraRepair, kit.MaxDurability));
        AnnounceRepair(RequestMapping.inventoryRepairFree(IdOf(item)), item, inventory);
    }

    /// <summary>Gives back what a worn item stopped granting when it broke.</summary>
    public void RestoreModifier(InventoryItemModel item)
    {
        // An item in the backpack grants nothing, so only a worn one gets its modifier applied.
        if (IsWorn(item))
            _attributeService.ApplyModifier(Character, item, publishUpdate: true);
    }

    private void Mend(InventoryItemModel item, int points)
    {
        // Asked before the points are added, while the item still counts as broken; afterwards the
        // modifier would not come back.
        if (item.IsBroken())
            RestoreModifier(item);
        // Points beyond the maximum are lost: 80 + 50 with a maximum of 100 gives 100.
        item.Durability = Math.Min(item.Durability + points, item.GetMaxDurability());
    }

    private void AnnounceRepair(NetworkRequest request, InventoryItemModel item, IInventoryModel inventory)
    {
        _messageBroker.Pub(request);
        _messageBroker.Pub(new ItemRepairFeedbackEvent());
        PublishMended(item, inventory);
    }

    /// <summary>Whoever shows what the character wears does not hear of the backpack.</summary>
    private void PublishMended(InventoryItemModel item, IInventoryModel inventory)
    {
        Publish(inventory);
        // A worn item shows in the figure's slots as well, which are redrawn when the character is
        // published.
        if (IsWorn(item))
            _messageBroker.Pub(Character);
    }

    private bool IsWorn(InventoryItemModel item) => Find(item, Character.Equipment) is not null;

    private static Proto.Identifier IdOf(InventoryItemModel item) => new() { id = item.Id };

    /// <summary>
    /// Prefers the very item passed in if the list contains it; otherwise the first entry that
    /// IsSameStack accepts, or null.
    /// </summary>
    private static InventoryItemModel? Find(InventoryItemModel item, List<InventoryItemModel> stacks) =>
        stacks.Contains(item) ? item : stacks.Find(item.IsSameStack);

    /// <summary>
    /// Logs the miss, so callers only need to turn back on null.
    /// </summary>
    private static InventoryItemModel? RequireStack(InventoryItemModel item, IInventoryModel inventory)
    {
        var stack = Find(item, inventory.Items);
        if (stack is null)
            LoggingService.LogError($"Missing item of type '{item.ItemDefinition.Type}' in inventory.");
        return stack;
    }

    private void Grant(InventoryItemModel item, InventoryModel inventory)
    {
        // Comes before the choice below, so the extra units count whether the item is stacked or
        // used at once.
        if (item.ItemDefinition.UnlockRecipes.Count > 0)
            item.Count = _characterService.TryApplyPerk(PerkType.ExtraBlueprints, item.Count);

        if (!item.ItemDefinition.AutoConsume)
        {
            // The entry goes on telling what was found, however the stack that it has begun may grow.
            AddItemToInventory(item.ItemDefinition.IsStackable ? item.WithCount(item.Count) : item, inventory, isNewItem: true);
            return;
        }

        // UseItem is called once per unit, so a count of 3 means three uses. The limit is read
        // again at each pass, so the loop depends on UseItem leaving item.Count alone.
        for (int unit = 0; unit < item.Count; unit++)
            _characterService.UseItem(item, inventory);
    }

    private void Publish(IInventoryModel inventory)
    {
        // Hands the broker the concrete type that listeners ask for. Another kind of
        // IInventoryModel would fail at the cast below and needs a branch of its own.
        if (inventory is CampInventoryModel storage)
            _messageBroker.Pub(storage);
        else
            _messageBroker.Pub((InventoryModel)inventory);
    }
}
