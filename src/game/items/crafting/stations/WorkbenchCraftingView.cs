/*
 * Narrows the recipes of a tab's category to the tiers whose toggles are on. The toggles
 * themselves hold the choice: FilterRecipes reads them anew on each call, and a change to one of
 * them calls DisplayRecipes.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>All recipes but food, by kind, with a switch for each tier of items.</summary>
public sealed class WorkbenchCraftingView : BaseCraftingView
{
    /// <summary>The first stands for tier 1.</summary>
    public List<Toggle> TierFilters = [];

    public override void OnScreenShow()
    {
        var bindings = Subscribe<UiService>();
        TierFilters.ForEach(filter => bindings.BindToggle(filter, _ => DisplayRecipes()));
        base.OnScreenShow();
    }

    /// <summary>
    /// A toggle's position plus one is its tier: with the first and third of three on, this gives 1
    /// and 3. With none on it is empty, and FilterRecipes then returns no recipes.
    /// </summary>
    public List<int> GetSelectedTiers() => [.. Enumerable.Range(1, TierFilters.Count).Where(tier => TierFilters[tier - 1].IsOn)];

    protected override List<CraftingRecipeModel> FilterRecipes(
        int tab, Dictionary<CraftingCategory, List<CraftingRecipeModel>> knownRecipes)
    {
        var tiers = GetSelectedTiers();
        return knownRecipes.GetValueOrDefault(GetCategory(tab), []).FindAll(recipe =>
            tiers.Contains(recipe.GetDisplayItem().Tier));
    }

    /// <summary>
    /// Ignores the toggles, so a tab still has recipes when the chosen tiers hide them all.
    /// </summary>
    protected override bool HasRecipes(int tab, Dictionary<CraftingCategory, List<CraftingRecipeModel>> knownRecipes) =>
        knownRecipes.GetValueOrDefault(GetCategory(tab), []).Count > 0;

    protected override ScreenType GetScreenType() => ScreenType.WorkbenchCraftingView;
}
