/*
 * Builds one amount slot for each ingredient of a recipe. DisplayItemAmount clears the old slots
 * and calculates what is missing; Initialize only adds slots, so a direct caller has to clear the
 * list first.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Lists how much of each of a recipe's ingredients the player has.</summary>
public sealed class ItemAmountComponentPool : Component
{
    public GameObject ItemAmountComponentTemplate = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly RequiredItemsService _requiredItemsService = null!;

    public void DisplayItemAmount(RecipeDefinition craftingRecipe)
    {
        // Destroys whatever lies beneath this object, not just slots made here.
        _instantiationService.DestroyAllChildren(GameObject);
        Initialize(craftingRecipe.Ingredients, _requiredItemsService.CalculateMissingIngredients(craftingRecipe));
    }

    public void Initialize(List<RecipeDefinition.Material> requiredMaterials, List<ItemDefinition> missing)
    {
        foreach (var material in requiredMaterials)
        {
            var item = material.ItemDefinition;
            int amount = _inventoryService.GetInventoryItemAmount(item.Type);
            var slot = _instantiationService.InstantiatePrefabAsChild(ItemAmountComponentTemplate, GameObject)
                .RequireComponent<ItemAmountSlot>();
            slot.UpdateView(_inventoryService.GetSpriteForItemDefinition(item), amount);
            // Too few in stock, yet not listed as missing: with 2 of 5 held, the sign shows if the
            // item is absent from the list and stays off if it is in it. With 5 held it is off
            // either way.
            slot.MadeAlongSign.SetActive(amount < material.Count && !missing.Contains(item));
        }
    }
}
