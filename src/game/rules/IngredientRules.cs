using ORV.Models;
using static ORV.Models.BalancingModel;

namespace ORV.Rules;

/// <summary>What crafting and building really take when missing parts are crafted on the way.</summary>
public static class IngredientRules
{
    /// <summary>
    /// By item type: what the stock supplies, then for each missing unit the ingredients of its recipe, and the plain
    /// shortfall of what cannot be crafted. The materials can be had when the stock covers every entry.
    /// </summary>
    public static Dictionary<string, int> GetRequired(
        BalancingModel balancing,
        IEnumerable<RecipeDefinition.Material> materials,
        Func<string, int> getStock,
        Func<RecipeDefinition, bool> isCraftable)
    {
        Dictionary<string, int> required = [];
        foreach (var material in materials)
            Request(material.ItemDefinition.Type, material.Count);
        return required;

        void Request(string type, int count)
        {
            int reserved = required.GetValueOrDefault(type);
            int shortfall = count - Math.Clamp(getStock(type) - reserved, 0, count);
            var recipe = shortfall > 0 && FindRecipe(balancing, type) is { } found && isCraftable(found) ? found : null;

            int taken = recipe is null ? count : count - shortfall;
            if (taken > 0)
                required[type] = reserved + taken;
            foreach (var ingredient in recipe?.Ingredients ?? [])
                Request(ingredient.ItemDefinition.Type, ingredient.Count * shortfall);
        }
    }

    private static RecipeDefinition? FindRecipe(BalancingModel balancing, string itemType) =>
        balancing.Recipes.Values
            .FirstOrDefault(recipe => recipe.Result.Exists(result => result.ItemDefinition.Type == itemType));
}
