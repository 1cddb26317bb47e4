/*
 * Shows the figures of a stack. Durability and total amount need an owned or offered stack and
 * otherwise stay hidden, while the sell value falls back on the definition.
 */
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Views;

/// <summary>What a stack is worth: how worn it is, what it sells for, and how many the player has in all.</summary>
internal sealed class StackSection(ItemDetailPopup popup) : DetailSection(popup)
{
    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    protected override GameObject[] Elements =>
        [Popup.DurabilityContainer, Popup.ShellsContainer, Popup.TotalAmountContainer];

    public void ShowDurability()
    {
        // Leaves without a stack or with a maximum of 0. Repair items are left out because their
        // MaxDurability is shown as what they restore.
        if (Item?.GetMaxDurability() is not (> 0 and var max) || Definition.GetItemSubCategory() == ItemSubCategory.RepairItem)
            return;

        var colors = Popup.DurabilityColorScheme;
        Show(Popup.DurabilityContainer, Popup.DurabilityCurrentText, $"{Item.Durability}");
        Popup.DurabilityCurrentText.Color = Item.HasCriticalDurability() ? Popup.CriticalDurabilityColor : colors.RarityCommon;
        Popup.DurabilityMaxText.Value = $"{max}";
        // Only a maximum above the definition's takes the rarity colour: with 100 defined, a stack
        // of 120 is coloured and one of 100 looks common.
        Popup.DurabilityMaxText.Color =
            colors.GetColor(max > Definition.MaxDurability ? Item.GetRarity() : ItemRarity.Common);
        Popup.DurabilityBar.Show(Item);
    }

    public void ShowSellValue()
    {
        int value = Item is null ? Definition.BaseSellValue : _traderService.CalculateItemSellValue(Item);
        // The container appears in either case; an item that is not trashable gets a sentence in
        // place of its number.
        Show(Popup.ShellsContainer, Popup.ShellValueText, Definition.IsTrashable
            ? $"{value}"
            : _localizationService.GetTranslation("InventoryPopupScreen.SellValueNotAvailable"));
    }

    public void ShowTotalAmount()
    {
        if (Item is null || !Definition.IsStackable)
            return;

        // Counted by type over what the player has, not read from this stack.
        int amount = _inventoryService.GetInventoryItemAmount(Definition.Type);
        Show(Popup.TotalAmountContainer, Popup.TotalAmountText, $"{amount}");
    }
}
