using Com.Quillmoor.Core.PooledScrolling;

namespace ORV.Views;

/// <summary>Makes the entries of a recipe list so that they get their services, and fills them.</summary>
public sealed class CraftingViewListAdapter(
    InstantiationService instantiationService, GameObject rowTemplate, Action<CraftingRecipeModel> slotAction)
    : AbstractPrefabBasedViewAdapter<CraftingViewListEntry.Data, CraftingViewListEntry>(rowTemplate, null)
{
    /// <summary>The row that shows a recipe, or a negative number.</summary>
    public int FindRow(string recipeType) =>
        Data.ToList().FindIndex(row => row.Recipe1?.Definition.Type == recipeType || row.Recipe2?.Definition.Type == recipeType);

    protected override void SetViewData(CraftingViewListEntry view, CraftingViewListEntry.Data item) =>
        view.Init(item, slotAction);

    protected override GameObject InstantiateObject(GameObject template, int viewType) =>
        instantiationService.InstantiatePrefab(template);
}
