namespace ORV.Models;

/// <summary>The item that is selected in the inventory screens.</summary>
public sealed class InventoryPopupModel : IModel
{
    public InventoryItemModel? SelectedItem { get; set; }
}
