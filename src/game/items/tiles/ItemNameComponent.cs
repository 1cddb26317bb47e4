/*
 * Writes an item's name and colours the band behind it. An inventory item brings its full name and
 * its own rarity; a bare definition gets the plain name and the Common colour. Since the last
 * colour set wins, a caller that wants another one calls SetRarityHighlight after DisplayItemName.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>An item's name on a band in the colour of its rarity.</summary>
public sealed class ItemNameComponent : Component
{
    public Text ItemNameText = null!;
    public Image Background = null!;
    public ItemRarityColorsResourceLink ColorScheme = null!;

    [Inject] private readonly ItemHelper _itemHelper = null!;

    public void DisplayItemName(InventoryItemModel item)
    {
        ItemNameText.Value = _itemHelper.GetFullItemName(item);
        SetRarityHighlight(item.GetRarity());
    }

    public void DisplayItemName(ItemDefinition definition)
    {
        ItemNameText.Value = _itemHelper.GetItemName(definition);
        SetRarityHighlight(ItemRarity.Common);
    }

    public void SetRarityHighlight(ItemRarity rarity) => Background.Color = ColorScheme.GetColor(rarity);
}
