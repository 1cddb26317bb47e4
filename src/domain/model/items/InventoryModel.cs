/*
 * Keeps the backpack's stacks and slot counts as plain data; in XML the stacks go under ItemList.
 */
using System.Xml.Serialization;

namespace ORV.Models;

/// <summary>The player's backpack.</summary>
public sealed class InventoryModel : IModel, IInventoryModel
{
    [XmlArray("ItemList"), XmlArrayItem("Item")]
    public List<InventoryItemModel> Items { get; set; } = [];
    public int Size { get; set; }
    public int SlotsBought { get; set; }
}
