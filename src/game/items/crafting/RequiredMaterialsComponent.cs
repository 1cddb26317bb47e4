/*
 * Builds one RequiredMaterialSlot for each material under its own object. The two display methods
 * clear the row, fetch the required and missing items from the camp or crafting service, and leave
 * the building of the slots to Initialize.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>A row of the materials that something takes; those that are short are marked.</summary>
public sealed class RequiredMaterialsComponent : Component
{
    public GameObject SlotTemplate = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly CampService _campService = null!;

    /// <summary>Those of its next level.</summary>
    public void DisplayRequiredMaterials(BuildingDefinition building)
    {
        _instantiationService.DestroyAllChildren(GameObject);
        Initialize(
            _campService.GetRequiredMaterials(building), _campService.GetMissingResources(building), itemSearchEnabled: true);
    }

    public void DisplayRequiredMaterials(RecipeDefinition recipe, bool itemSearchEnabled)
    {
        _instantiationService.DestroyAllChildren(GameObject);
        Initialize(recipe.Ingredients, _craftingService.GetMissingResources(recipe), itemSearchEnabled);
    }

    /// <summary>
    /// Only adds slots. Whoever calls it directly, not through the display methods, has to clear
    /// the row first or the old slots remain.
    /// </summary>
    public void Initialize(List<RecipeDefinition.Material> required, List<ItemDefinition> missing, bool itemSearchEnabled)
    {
        foreach (var material in required)
        {
            // A material is short if its definition is in the missing list: with wood and iron
            // required and iron missing, only the iron slot is marked.
            _instantiationService.InstantiatePrefabAsChild(SlotTemplate, GameObject)
                .RequireComponent<RequiredMaterialSlot>()
                .DisplayRequiredMaterial(material, !missing.Contains(material.ItemDefinition), itemSearchEnabled);
        }
    }
}
