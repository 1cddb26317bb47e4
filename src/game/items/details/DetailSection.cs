using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>A part of the item detail popup. All of it is out of sight until a builder asks for it.</summary>
internal abstract class DetailSection(ItemDetailPopup popup)
{
    protected ItemDetailPopup Popup { get; } = popup;

    protected InventoryItemModel? Item => Popup.PopupInfo.Item;

    protected ItemDefinition Definition => Popup.PopupInfo.ItemDefinition;

    protected abstract GameObject[] Elements { get; }

    public void Clear() => Array.ForEach(Elements, element => element.SetActive(false));

    protected static void Show(GameObject element, Text text, string value)
    {
        element.SetActive(true);
        text.Value = value;
    }
}
