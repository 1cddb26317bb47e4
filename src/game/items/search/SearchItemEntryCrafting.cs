/*
 * Fills a crafting card: the provider finds the recipe for the source's key, its type gives the
 * headline, and its definition gives the list of materials. Using the card opens the item detail
 * popup for the recipe.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views.ItemSearch;

/// <summary>A recipe that makes the sought thing, with what it takes.</summary>
public sealed class SearchItemEntryCrafting : BaseSearchItemEntry
{
    public Text Headline = null!;
    public RequiredMaterialsComponent RequiredMaterialsComponent = null!;

    [Inject] private readonly ItemSearchCraftingProvider _provider = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    public override void Init(ItemSearchSourceDefinition source, ItemSearchItemData itemData)
    {
        var recipe = _provider.GetCraftingRecipe(source.Definition);
        Headline.Value = _localizationService.GetTranslation($"Recipes.Type_{recipe.Definition.Type}");
        // Item search is switched off for the materials listed on this card, which itself sits in
        // the search.
        RequiredMaterialsComponent.DisplayRequiredMaterials(recipe.Definition, itemSearchEnabled: false);
        LeadTo(() => UiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(recipe)));
    }
}
