/*
 * Redraws one food slot from the backpack on each Show, looking the food up by the name of its
 * icon resource. It sets how the button looks and whether it can be used, while the owning view
 * binds the click.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>One kind of pet food: how many the backpack holds, what one is worth, and the button that feeds it.</summary>
public sealed class PetFoodSlot : Component
{
    public ItemIconsResourceLink Food = null!;
    public ClickableDisabledButton Button = null!;
    public Text ExpText = null!;
    public InventoryItemSlot Slot = null!;

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public void Show(InventoryModel inventory, bool isPetHungry)
    {
        var food = _balancingService.GetItemDefinition(Food.Name);
        int count = _inventoryService.GetAmount(food, inventory);
        Button.Interactable = count > 0 && isPetHungry;
        // A fully grown pet is the reason given first, even when the backpack holds none of the
        // food.
        _tooltipHelper.SetDisabledTooltip(Button, isPetHungry ? "RepairItemPopupScreen.NoKit" : "Pets.FullyGrown");
        ExpText.Value = $"{food.Experience}";
        Slot.Init(food, new() { BackgroundType = InventoryItemSlot.ItemBackground.Square, PlayAnimation = false }, count);
        // Reads the state set above, so the icon is grey exactly when the button cannot be used.
        Slot.DesaturationEffect.SetDesaturationActive(!Button.Interactable);
        _tooltipHelper.SetTooltip(Slot.Button, $"Items.Type_{food.Type}");
    }
}
