/*
 * Offers comparisons in the usual form: a negative result puts the left recipe first, and zero
 * leaves the decision to the next comparison in the chain.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The comparisons from which the orders of recipe lists are chained.</summary>
public static class RecipeSorting
{
    /// <summary>
    /// Goes by the first result, so a recipe with an empty result list would throw. Levels 3 and 5
    /// give a negative number, and 3 comes first.
    /// </summary>
    public static int ByLowerLevelFirst(RecipeDefinition left, RecipeDefinition right) =>
        left.Result[0].ItemDefinition.Level.CompareTo(right.Result[0].ItemDefinition.Level);

    public static int ByHigherLevelFirst(RecipeDefinition left, RecipeDefinition right) => ByLowerLevelFirst(right, left);

    public static int ByHigherLevelFirst(CraftingRecipeModel left, CraftingRecipeModel right) =>
        ByHigherLevelFirst(left.Definition, right.Definition);

    /// <summary>
    /// Subtracting enum values makes their numeric order the display order, so renumbering the
    /// categories would reorder the lists.
    /// </summary>
    public static int ByCategoryOder(CraftingRecipeModel left, CraftingRecipeModel right) =>
        left.GetDisplayItem().Category - right.GetDisplayItem().Category;

    public static int BySubCategoryOrder(CraftingRecipeModel left, CraftingRecipeModel right) =>
        left.GetDisplayItem().GetItemSubCategory() - right.GetDisplayItem().GetItemSubCategory();

    /// <summary>
    /// The sides are swapped because false sorts before true.
    /// </summary>
    public static int ByUnlockedFirst(CraftingRecipeModel left, CraftingRecipeModel right) =>
        right.IsUnlocked().CompareTo(left.IsUnlocked());
}
