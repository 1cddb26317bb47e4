/*
 * Spreads the items of a bundle over a fixed set of slots. Show goes through the slots and not
 * through the items, so that a slot left without an item gets switched off, and Fill dresses the
 * others.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Lays out what a bundle holds: its best piece, and the rest in a row, each a tile that explains itself.</summary>
public sealed class BundleGoods : Component
{
    public InventoryItemSlot? HighlightedSlot;
    public List<InventoryItemSlot> ItemSlots = [];

    [Inject] private readonly ItemHelper _itemHelper = null!;

    public void Show(InventoryItemModel? highlighted, List<InventoryItemModel> items)
    {
        // Five items for three slots log an error, and the last two are not shown; the first three
        // still appear.
        if (items.Count > ItemSlots.Count)
            LoggingService.LogError("Not enough item slots available");

        if (HighlightedSlot.Exists())
            Fill(HighlightedSlot, highlighted);
        // Past the end of the list ElementAtOrDefault gives null, which makes Fill hide the slot.
        foreach (var (index, slot) in ItemSlots.Index())
            Fill(slot, items.ElementAtOrDefault(index));
    }

    private void Fill(InventoryItemSlot slot, InventoryItemModel? item)
    {
        slot.GameObject.SetActive(item is not null);
        if (item is null)
            return;

        var look = new InventoryItemSlot.ScreenData
        {
            BackgroundType = InventoryItemSlot.ItemBackground.Square,
            PlayAnimation = false,
            ShowItemName = true,
            ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip,
        };
        slot.Init(item.ItemDefinition, look, item.Count);
        slot.NameText.Value = GetItemText(item);
    }

    /// <summary>
    /// A rarity above Common gets a line of its own over the name; a common item shows its name
    /// alone.
    /// </summary>
    private string GetItemText(InventoryItemModel item) =>
        (item.GetRarity() > ItemRarity.Common ? $"{_itemHelper.GetRarityAsColoredString(item.GetRarity())}\n" : "")
        + _itemHelper.GetItemName(item.ItemDefinition);
}
