namespace ORV.Views;

/// <summary>The place of one piece of equipment beside the figure; a faint sign tells what belongs there.</summary>
public sealed class EquipmentSlot : Component
{
    public GameObject Icon = null!;
    public InventoryItemSlot ItemWithRarityBorder = null!;
    public Button Button = null!;

    public EquipmentSlot SetItem(InventoryItemModel item)
    {
        Icon.SetActive(false);
        ItemWithRarityBorder.GameObject.SetActive(true);
        ItemWithRarityBorder.Init(item, new InventoryItemSlot.ScreenData { PlayAnimation = false });
        ItemWithRarityBorder.SetNewMarker(false);
        return this;
    }

    public EquipmentSlot Reset()
    {
        Button.OnClick.SetListener(null);
        Icon.SetActive(true);
        ItemWithRarityBorder.GameObject.SetActive(false);
        return this;
    }
}
