using ORV.UI;

namespace ORV.Views;

/// <summary>Has the player leave behind what does not fit into the backpack. Only its data exists so far.</summary>
public sealed class InventoryWarningPopupView : BaseDataView<InventoryWarningPopupView.InventoryWarningData>
{
    /// <summary>What goes on once the popup has closed.</summary>
    public sealed record InventoryWarningData(Action? CloseCallback);
}
