using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Lists how much of each of a recipe's ingredients the player has.</summary>
public sealed class ItemAmountComponentPool : Component
{
    public GameObject ItemAmountComponentTemplate = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;

    public void DisplayItemAmount(RecipeDefinition craftingRecipe)
    {
        _instantiationService.DestroyAllChildren(GameObject);
        Initialize(craftingRecipe.Ingredients);
    }

    public void Initialize(List<RecipeDefinition.Material> requiredMaterials)
    {
        foreach (var item in requiredMaterials.Select(material => material.ItemDefinition))
        {
            _instantiationService.InstantiatePrefabAsChild(ItemAmountComponentTemplate, GameObject)
                .RequireComponent<ItemAmountSlot>()
                .UpdateView(
                    _inventoryService.GetSpriteForItemDefinition(item), _inventoryService.GetInventoryItemAmount(item.Type));
        }
    }
}
