/*
 * Shows what stands between the player and the crafted item. Progress, stock and missing
 * requirements need the recipe model from the view data and do nothing without it, so callers need
 * not check first. Materials are the exception, as they can also be found through the item's
 * definition.
 */
using ORV.Views.ItemSearch;

namespace ORV.Views;

/// <summary>What making the item takes: materials, parts of its blueprint, a skill or a building.</summary>
internal sealed class RecipeSection(ItemDetailPopup popup) : DetailSection(popup)
{
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    /// <summary>
    /// The lock belongs to the item slot but is listed here, so that Clear removes it after an
    /// unfinished blueprint.
    /// </summary>
    protected override GameObject[] Elements =>
    [
        Popup.RequiredMaterialsContainer, Popup.BlueprintsFoundContainer, Popup.ItemSlot.Lock, Popup.ItemAmountContainer,
        Popup.RequirementMissingInfoContainer,
    ];

    private CraftingRecipeModel? Recipe => Popup.PopupInfo.Recipe;

    public void ShowMaterials(bool itemSearchEnabled)
    {
        // An item opened without a recipe model falls back on the recipe that makes it; if there
        // is none, the materials stay hidden.
        if ((Recipe?.Definition ?? _balancingService.GetRecipeForItemDefinition(Definition.Type)) is not { } recipe)
            return;

        Popup.RequiredMaterialsContainer.SetActive(true);
        Popup.RequiredMaterialsComponent.DisplayRequiredMaterials(recipe, itemSearchEnabled);
    }

    public void ShowProgress()
    {
        // Leaves for a missing recipe as well as a completed one. With 3 of 10 parts the text
        // below reads "3 / 10".
        if (Recipe is not { Completed: false, Definition: var definition } recipe)
            return;

        string parts = $"{recipe.CollectedParts} / {definition.RequiredParts}";
        Show(Popup.BlueprintsFoundContainer, Popup.BlueprintFoundAmounText, parts);
        Popup.BlueprintsFoundButton.Init(
            new(ItemSearchItemData.ItemSearchType.Blueprint, definition.Type, definition.RequiredParts));
        Popup.BlueprintsFoundSlider.Value = recipe.GetProgress();
        Popup.ItemSlot.DesaturationEffect.SetDesaturationActive(true);
        Popup.ItemSlot.Lock.SetActive(true);
    }

    public void ShowStock()
    {
        if (Recipe is null)
            return;

        Popup.ItemAmountContainer.SetActive(true);
        Popup.ItemAmountComponentPool.DisplayItemAmount(Recipe.Definition);
    }

    public void ShowMissing(string key, string nameKey)
    {
        if (Recipe is null)
            return;

        // The name is translated first and then set into the translated sentence.
        string text = _localizationService.GetFormattedString(key, _localizationService.GetTranslation(nameKey));
        Show(Popup.RequirementMissingInfoContainer, Popup.RequirementMissingInfoText, text);
    }
}
