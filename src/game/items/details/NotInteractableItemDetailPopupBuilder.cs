/*
 * Calls only showing methods and offers no button; durability, sell value and item search stay
 * out.
 */
namespace ORV.Views;

/// <summary>An item that is only looked at.</summary>
public sealed class NotInteractableItemDetailPopupBuilder : IItemDetailPopupBuilder
{
    public void BuildView(ItemDetailPopup popup)
    {
        popup.SetRequiredMaterials(itemSearchEnabled: false);
        popup.SetModifiers();
        popup.SetItemInfo();
        popup.SetBuffs();
        popup.SetRarityGlow();
    }
}
