/*
 * Handles what the player does with single items in the backpack or on the body, and with a
 * backpack that is too full. Each handler looks up the item, refuses what does not fit, and then
 * changes the state in place; most send no message of their own. Repairs differ in payment: a kit
 * or a free use leads to Mend, which adds a limited number of points, while premium fills the item
 * up. The two ways to mail the overflow pay first and share MailOverflow.
 */
using static ORV.Models.BalancingModel.ItemDefinition;
using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Server;

/// <summary>Using, wearing, selling and mending items; the client has done the same to its copy already.</summary>
internal static class InventoryEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Serve("/inventory/list", player => new() { message_inventory = player.Belongings.Backpack.ToWire() });
        routes.Book<Identifier>("/inventory/use", Use);
        routes.Book<Identifier>("/inventory/unequip", Unequip);
        routes.Book<Identifier>("/inventory/dispose", Sell);
        routes.Book<PairIdentifier>("/inventory/repair", RepairWithKit);
        routes.Book<Identifier>("/inventory/buyRepair", RepairWithPremium);
        routes.Book<Identifier>("/inventory/repairFree", RepairForFree);
        routes.Book("/inventory/buySlot", BuySlot);
        routes.Book("/inventory/buyMoveTrashToCamp", MailOverflowWithPremium);
        routes.Book("/inventory/buyMoveTrashToCampFree", MailOverflowForFree);
    }

    private static void Use(Player player, Identifier request)
    {
        var item = player.Belongings.GetFromBackpack(request.id);
        var definition = item.ItemDefinition;
        // Equippable things are put on instead of used up, so they leave here before the check of
        // categories, which would refuse them.
        if (definition.IsEquippable)
        {
            Equip(player, item);
            return;
        }

        Refusal.Unless(definition.Category is ItemCategory.Consumable or ItemCategory.Food, ErrorCodes.ItemNotUsable);
        player.Belongings.Consume(definition);
        InventoryRules.Take(player.State.Backpack, item, 1);
        player.Quests.Count(QuestType.PROGRESS_CONSUME, 1, definition.Type);
        if (definition.Category == ItemCategory.Food)
            player.Quests.Count(QuestType.DAILY_EAT, 1, definition.Type);
    }

    private static void Equip(Player player, InventoryItemModel item)
    {
        // One item per category is worn. The old one goes back to the backpack first, so that two
        // of a kind are never worn together.
        if (player.State.Equipment.Find(worn => worn.ItemDefinition.Category == item.ItemDefinition.Category) is { } replaced)
            TakeOff(player, replaced);
        player.State.Backpack.Items.Remove(item);
        player.State.Equipment.Add(item);
        player.Quests.Count(QuestType.PROGRESS_ITEM_EQUIPPED, 1, item.ItemDefinition.Type);
    }

    private static void Unequip(Player player, Identifier request) =>
        TakeOff(player, player.State.Equipment.Require(item => item.Id == request.id, ErrorCodes.NotEquipped));

    private static void TakeOff(Player player, InventoryItemModel item)
    {
        player.State.Equipment.Remove(item);
        InventoryRules.Add(player.State.Backpack, item);
    }

    private static void Sell(Player player, Identifier request)
    {
        var stack = player.Belongings.GetFromBackpack(request.id);
        Refusal.Unless(stack.ItemDefinition.IsTrashable, ErrorCodes.ItemNotTrashable);
        player.Belongings.Sell([stack]);
        // The stack is sold as a whole, and the quest is credited with its units, not with one
        // sale.
        player.Quests.Count(QuestType.HIDDEN_TRASH_ITEMS, stack.Count, stack.ItemDefinition.Type);
    }

    private static void RepairWithKit(Player player, PairIdentifier request)
    {
        // Looked up before the kit, so that no kit is spent on an item that is missing or intact.
        var item = GetDamaged(player, request.one);
        // A request without a second id is looked up as id 0 instead of failing on null.
        var kit = player.Belongings.GetFromBackpack(request.two?.id ?? 0);
        Refusal.Unless(kit.ItemDefinition.Category == ItemCategory.Repair, ErrorCodes.NotARepairKit);
        InventoryRules.Take(player.State.Backpack, kit, 1);
        Mend(player, item, kit.ItemDefinition);
    }

    private static void RepairWithPremium(Player player, Identifier request)
    {
        var item = GetDamaged(player, request);
        // The price is worked out from the item, so this has to come before its durability is
        // restored.
        player.Purse.PayPremium(PriceRules.GetRepairCost(player.Balancing, item));
        item.Durability = item.GetMaxDurability();
    }

    /// <summary>
    /// Arguments are evaluated from left to right: GetDamaged refuses an intact item before
    /// PayFreeUse takes the free use. Swapping them would change that order.
    /// </summary>
    private static void RepairForFree(Player player, Identifier request) =>
        Mend(player, GetDamaged(player, request), player.Purse.PayFreeUse(FreemiumType.ITEM_REPAIR).ItemDefinition!);

    private static InventoryItemModel GetDamaged(Player player, Identifier? request)
    {
        var item = player.Belongings.GetCarriedOrWorn(request?.id ?? 0);
        Refusal.Unless(item.IsDamaged(), ErrorCodes.ItemNotDamaged);
        return item;
    }

    /// <summary>
    /// A kit's own maximum durability is the number of points it restores, which a perk may change.
    /// The sum stops at the item's maximum: 20 of 50 with 40 points gives 50, and the 10 left over
    /// are lost.
    /// </summary>
    private static void Mend(Player player, InventoryItemModel item, BalancingModel.ItemDefinition kit)
    {
        int points = player.Stable.ApplyPerk(BalancingModel.PerkType.ExtraRepair, kit.MaxDurability);
        item.Durability = Math.Min(item.Durability + points, item.GetMaxDurability());
    }

    /// <summary>
    /// The increment comes after the value is read, so the price depends on the slots bought before
    /// this one: 0 for the first, 1 for the second.
    /// </summary>
    private static void BuySlot(Player player) =>
        player.Purse.PayPremium(PriceRules.GetInventorySlotCost(player.Balancing, player.State.Backpack.SlotsBought++));

    private static void MailOverflowWithPremium(Player player)
    {
        player.Purse.PayPremium(player.Balancing.CostSaveLootToInbox);
        MailOverflow(player);
    }

    private static void MailOverflowForFree(Player player)
    {
        player.Purse.PayFreeUse(FreemiumType.SEND_TO_INBOX);
        MailOverflow(player);
    }

    private static void MailOverflow(Player player)
    {
        // Worked out once, before anything is removed. The same stacks then leave the backpack and
        // go into the message, so what is posted is just what was taken out.
        var overflow = InventoryRules.GetOverflow(player.Belongings.Backpack);
        Refusal.Unless(overflow.Count > 0, ErrorCodes.NotOverloaded);

        player.State.Backpack.Items.RemoveAll(overflow.Contains);
        player.Post(new Message
        {
            type = Message.Type.INVENTORY_OVERLOAD,
            loot = overflow.Select(stack => stack.ToWire()).ToLoot(),
        });
    }
}
