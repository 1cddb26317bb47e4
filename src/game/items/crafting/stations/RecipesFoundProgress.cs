/*
 * Counts each category's recipes once, in Init, and shows the counts of one category whenever
 * UpdateCategory is called. Init has to come first, because until then both dictionaries are empty
 * and a category reads as 0 of 0. The counts are a snapshot, so a recipe unlocked later shows only
 * after another Init.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>A bar of how many of a category's recipes the player has unlocked, which may lead to the overview of all.</summary>
public sealed class RecipesFoundProgress : Component
{
    public Text Headline = null!;
    public Slider ProgressSlider = null!;
    public Text ProgressText = null!;
    public Button? OverviewButton;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly UiService _uiService = null!;

    private CraftingCategory[] _categories = [];
    private Dictionary<CraftingCategory, int> _total = [];
    private Dictionary<CraftingCategory, int> _found = [];

    public void Init(
        CraftingCategory[] categories,
        Dictionary<CraftingCategory, List<RecipeDefinition>> definitions,
        Dictionary<CraftingCategory, List<CraftingRecipeModel>> knownRecipes)
    {
        _categories = categories;
        _total = definitions.ToDictionary(list => list.Key, list => list.Value.Count);
        // A known recipe that is still locked does not count as found.
        _found = knownRecipes.ToDictionary(list => list.Key, list => list.Value.Count(recipe => recipe.IsUnlocked()));
        OverviewButton?.GameObject.SetActive(true);
        OverviewButton?.OnClick.SetListener(OpenOverview);
    }

    /// <summary>
    /// A category missing from a dictionary counts as 0, so one without definitions never has more.
    /// </summary>
    public bool HasMore(CraftingCategory category) => _found.GetValueOrDefault(category) < _total.GetValueOrDefault(category);

    public void UpdateCategory(CraftingCategory category)
    {
        int found = _found.GetValueOrDefault(category);
        int total = _total.GetValueOrDefault(category);
        Headline.Value = _localizationService.GetTranslation($"CraftingScreen.FoundRecipesHeadline_{category}");
        // The cast keeps the fraction: 3 of 12 gives 0.25, where whole numbers would give 0. An
        // empty category skips the division.
        ProgressSlider.Value = total == 0 ? 0 : (float)found / total;
        ProgressText.Value = $"{found} / {total}";
    }

    public void OpenOverview() => _uiService.Show(ScreenType.RecipeOverview, CreateOverviewCategories());

    public CraftingCategory[] CreateOverviewCategories() => [.. _categories.Except([CraftingCategory.All])];
}
