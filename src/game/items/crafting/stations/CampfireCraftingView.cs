/*
 * Narrows the shared crafting screen to food whose display item's tier is the tab's index plus
 * one, so tab 0 holds tier 1; without known food the list is empty.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The recipes for food, with a tab for each tier.</summary>
public sealed class CampfireCraftingView : BaseCraftingView
{
    protected override List<CraftingRecipeModel> FilterRecipes(
        int tab, Dictionary<CraftingCategory, List<CraftingRecipeModel>> knownRecipes) =>
        knownRecipes.GetValueOrDefault(CraftingCategory.Food, []).FindAll(recipe => recipe.GetDisplayItem().Tier == tab + 1);

    protected override ScreenType GetScreenType() => ScreenType.CampfireCraftingView;
}
