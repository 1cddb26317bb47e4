/*
 * Holds the stored items beside two slot numbers; XML writes them as Item elements inside
 * ItemList.
 */
using System.Xml.Serialization;

namespace ORV.Models;

/// <summary>The camp's storage.</summary>
public sealed class CampInventoryModel : IModel, IInventoryModel
{
    [XmlArray("ItemList"), XmlArrayItem("Item")]
    public List<InventoryItemModel> Items { get; set; } = [];
    public int Size { get; set; }
    public int SlotsBought { get; set; }
}
