/*
 * Shows the recipe definitions of the given categories, found or not, one category at a time and
 * split into rows by tier. OnScreenShow sets up the tabs, loads and sorts the definitions and
 * selects the first tab; SelectCategory then leads to UpdateView, which refills the pools. Fill
 * looks up the player's recipe for each definition and decides between a tooltip and the detail
 * popup. Inventory changes are noted in a flag and shown when the screen returns to the
 * foreground.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Every recipe that there is to find, by category and tier.</summary>
public sealed class RecipeOverview : BaseDataView<CraftingCategory[]>
{
    public Button CloseButton = null!;
    public TabHighlightComponent TabController = null!;
    public List<HighlightTab> CategoryTabs = [];

    /// <summary>The first holds tier 1.</summary>
    public List<ObjectPool> RecipePools = [];

    /// <summary>Around the pools, in the same order.</summary>
    public List<GameObject> TierRows = [];
    public RecipesFoundProgress RecipesFoundProgress = null!;

    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    private Dictionary<CraftingCategory, List<RecipeDefinition>> _definitions = [];
    private CraftingCategory _selectedCategory;
    private bool _needsRefresh;

    public override void OnScreenMoveToForeground()
    {
        // Refills the slots from the definitions already loaded; Fill asks for each recipe again,
        // so new finds show up.
        if (_needsRefresh)
            UpdateView();
        _needsRefresh = false;
    }

    public override void OnScreenHide()
    {
        RecipePools.ForEach(pool => pool.ReleaseChildren());
        // Lets the next opening select the same category again, which SelectCategory would
        // otherwise skip as already shown.
        _selectedCategory = CraftingCategory.None;
    }

    public void SelectCategory(CraftingCategory category)
    {
        if (category == _selectedCategory)
            return;

        _selectedCategory = category;
        UpdateView();
    }

    protected override void OnScreenShow(CraftingCategory[]? viewData)
    {
        ArgumentNullException.ThrowIfNull(viewData);
        Subscribe<InventoryModel>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.RecipeOverview))
            .BindModelChangeAction(_ => _needsRefresh = true);
        SetupCategoryTabs(viewData);
        _definitions = _craftingService.GetRecipeDefinitionsByCategories(viewData);
        // Sorted once here; the filter by tier in UpdateView keeps this order within each row.
        foreach (var recipes in _definitions.Values)
            recipes.Sort(RecipeSorting.ByLowerLevelFirst);
        RecipesFoundProgress.Init(viewData, _definitions, _craftingService.GetKnownRecipesByCategories(viewData));
        // Comes last, since SelectCategory, the action of the tabs, needs the definitions and the
        // initialised progress.
        TabController.SelectTab(CategoryTabs[0]);
    }

    private void SetupCategoryTabs(CraftingCategory[] categories)
    {
        var icons = _links.Get<CraftingCategoryIconsResourceLink>("CraftingCategoryIcons")!;
        // Spare tabs are hidden here, and the pairing below stops at the shorter list. With 5 tabs
        // and 3 categories, the first three are set up and the other two stay hidden.
        foreach (var (index, tab) in CategoryTabs.Index())
            tab.GameObject.SetActive(index < categories.Length);
        foreach (var (tab, category) in CategoryTabs.Zip(categories))
        {
            tab.SetAction(() => SelectCategory(category));
            tab.TabIcon?.Sprite = icons.GetIcon(category);
            tab.TabIcon?.Color = icons.GetColor(category);
        }
    }

    private void UpdateView()
    {
        // A category without definitions gives an empty list, which hides the rows and empties the
        // pools.
        var recipes = _definitions.GetValueOrDefault(_selectedCategory, []);
        foreach (var (index, pool) in RecipePools.Index())
        {
            // The pool at index 0 takes tier 1, so an item of tier 3 goes to index 2. Items of
            // level 0 are left out of each row.
            var tier = recipes.FindAll(recipe =>
                recipe.Result[0].ItemDefinition is { Level: > 0 } item && item.Tier == index + 1);
            // TierRows is read with the pool's index, so it needs at least as many entries as
            // RecipePools.
            TierRows[index].SetActive(tier.Count > 0);
            pool.Show<RecipeOverviewSlot, RecipeDefinition>(tier, Fill);
        }

        RecipesFoundProgress.UpdateCategory(_selectedCategory);
    }

    private void Fill(RecipeOverviewSlot slot, RecipeDefinition definition)
    {
        // Null means that the player has no such recipe yet: the slot then gets the unknown colour
        // and a tooltip instead of the popup.
        var recipe = _craftingService.GetRecipe(definition);
        slot.GameObject.Name = definition.Type;
        slot.Init(_inventoryService.GetSpriteForItemDefinition(definition.Result[0].ItemDefinition), recipe);
        if (recipe is null)
        {
            _tooltipHelper.SetTooltip(slot.SlotButton, "RecipeOverview.ExploreTheIsland");
        }
        else
        {
            // Sets the listener instead of adding one, since a pooled slot may have served another
            // recipe before.
            slot.SlotButton.OnClick.SetListener(() =>
                UiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(recipe)));
        }
    }
}
