namespace ORV.Views;

/// <summary>The backpack beside the camp's storage; the two lists move the stacks themselves.</summary>
public sealed class StorageView : BaseView
{
    public Button CloseButton = null!;
    public InventoryItemListWithTabs StorageInventory = null!;
    public InventoryItemListWithTabs Inventory = null!;

    public override void OnScreenShow()
    {
        Subscribe<UiService>().BindButton(CloseButton, () => UiService.Hide(ScreenType.Storage));
        StorageInventory.ShowView();
        Inventory.ShowView();
    }

    public override void OnScreenHide()
    {
        StorageInventory.HideView();
        Inventory.HideView();
    }
}
