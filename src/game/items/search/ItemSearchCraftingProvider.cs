/*
 * Supplies crafting sources to the item search, and resolves a source's recipe and its missing
 * resources for display.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Recipes as sources; also those that the player has yet to learn.</summary>
public class ItemSearchCraftingProvider : IItemSearchProvider
{
    public const string Type = "crafting";

    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;

    public string GetItemSearchType() => Type;

    public int Compare(ItemSearchSourceDefinition a, ItemSearchSourceDefinition b) => 0;

    /// <summary>
    /// Recipes are offered whether or not they are known or affordable.
    /// </summary>
    public bool Filter(ItemSearchSourceDefinition a) => true;

    public CraftingRecipeModel GetCraftingRecipe(string recipeType)
    {
        var definition = _balancingService.GetRecipeDefinition(recipeType);
        var station = _balancingService.GetBuildingDefinition(definition.CraftingStation);
        // When the crafting service has no model for the recipe, a new one is built from the
        // definition with its station attached, so callers get a model either way. It is not
        // registered with the service here.
        return _craftingService.GetRecipe(definition) ?? new CraftingRecipeModel(definition) { Building = station };
    }

    public List<ItemDefinition> GetMissingResources(RecipeDefinition recipe) => _craftingService.GetMissingResources(recipe);
}
