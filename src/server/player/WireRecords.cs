/*
 * Copies inventory items, inventories and knowledge into new message objects, and offers the small
 * helpers that other code builds its messages with. With appends to the list that its selector
 * picks and hands back the same message, so a message and its lists can be written as one
 * expression.
 */
namespace ORV.Server;

/// <summary>Turns the models that the rules work on back into wire records.</summary>
internal static class WireRecords
{
    /// <summary>
    /// A missing level becomes 0, and a missing prefix or suffix an empty string.
    /// </summary>
    public static Item ToWire(this InventoryItemModel item) => new()
    {
        id = item.Id,
        definition = item.ItemDefinition.Type,
        count = item.Count,
        durability = item.Durability,
        level = item.Level?.Id ?? 0,
        prefix = item.PrefixQualityDefinition?.Type ?? "",
        suffix = item.SuffixQualityDefinition?.Type ?? "",
    };

    public static Inventory ToWire(this IInventoryModel inventory) =>
        new Inventory { size = inventory.Size, slots_bought = inventory.SlotsBought }
            .With(wire => wire.items, inventory.Items.Select(ToWire));

    public static Knowledge ToWire(this Models.Embedded.Knowledge knowledge) => new()
    {
        animal = knowledge.Animal,
        plant = knowledge.Plant,
        ancient = knowledge.Ancient,
        technology = knowledge.Technology,
        elemental = knowledge.Elemental,
    };

    public static Loot ToLoot(this IEnumerable<Item> items) => new Loot().With(loot => loot.items, items);

    /// <summary>None for 0, which stands for never.</summary>
    public static Time? ToTime(this long seconds) => seconds == 0 ? null : new Time { timestamp = seconds };

    /// <summary>Fills one of a message's lists, which have no setters.</summary>
    public static TMessage With<TMessage, T>(this TMessage message, Func<TMessage, List<T>> list, IEnumerable<T> elements)
        where TMessage : Extensible
    {
        // A lazy sequence, such as the Select over an inventory's items, is run here. Elements
        // already in the list stay.
        list(message).AddRange(elements);
        return message;
    }
}
