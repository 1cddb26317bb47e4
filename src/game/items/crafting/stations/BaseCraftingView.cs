/*
 * Lists the known recipes of a station, two to a row, and leaves to subclasses which recipes
 * belong under which tab. OnScreenShow loads and sorts the recipes, creates the adapter and then
 * selects the first tab. SelectTab and later refreshes both pass through DisplayRecipes, which
 * filters the shared _knownRecipes for the selected tab. Changes to the inventory, the camp's
 * storage or the crafting model only set a flag, and the list is rebuilt when the screen comes to
 * the foreground.
 */
using Com.Quillmoor.Core.PooledScrolling;
using ORV.Helpers;
using static ORV.Models.BalancingModel;
using static ORV.Views.RecipeSorting;

namespace ORV.Views;

/// <summary>The recipes of a crafting station under tabs; a click opens the item's popup, where the crafting starts.</summary>
public abstract class BaseCraftingView : BaseView
{
    /// <summary>
    /// Matches no tab index, so that the first selection after opening isn't dismissed as a repeat.
    /// </summary>
    private const int NoTab = -1;
    private const int MostBesideHint = 4;

    /// <summary>One for each tab.</summary>
    public CraftingCategory[] Categories = [];
    public Button CloseButton = null!;
    public TabHighlightComponent TabController = null!;
    public List<HighlightTab> Tabs = [];
    public RecipesFoundProgress RecipesFoundProgress = null!;
    public RecyclerScrollview ScrollView = null!;
    public GameObject RowTemplate = null!;
    public UiHorizontalScrollFader HorizontalScrollFader = null!;

    /// <summary>Says where more recipes come from, on a sheet that holds only a few.</summary>
    public GameObject Hint = null!;

    /// <summary>Empty slots make up the rest.</summary>
    public int MinimumEntries = 8;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;

    private Dictionary<CraftingCategory, List<CraftingRecipeModel>> _knownRecipes = [];
    private CraftingViewListAdapter _adapter = null!;
    private int _selectedTab = NoTab;
    private bool _needsRefresh;

    public override void OnScreenShow()
    {
        _needsRefresh = false;
        // The handlers only note the change. Rebuilding at once would also scroll the list back to
        // its start on each change.
        Subscribe<InventoryModel>()
            .BindButton(CloseButton, () => UiService.Hide(GetScreenType()))
            .BindModelChangeAction(_ => _needsRefresh = true);

        // Ingredients may come from the storage alone, and a skill learned from here unlocks recipes.
        Listen<CampInventoryModel>(_ => _needsRefresh = true);
        Listen<CraftingModel>(_ => _needsRefresh = true);
        foreach (var (index, tab) in Tabs.Index())
            tab.SetAction(() => SelectTab(index));
        SetupKnownRecipes();
        _adapter = new CraftingViewListAdapter(_instantiationService, RowTemplate, OpenRecipe);
        ScrollView.SetAdapter(_adapter);
        // Comes last because SelectTab, the action set on the tabs above, uses both the known
        // recipes and the adapter.
        TabController.SelectTab(Tabs[0]);
    }

    public override void OnScreenMoveToForeground()
    {
        if (!_needsRefresh)
            return;

        _needsRefresh = false;
        // The recipes are loaded and sorted again before the list and the progress read them. The
        // selected tab stays.
        SetupKnownRecipes();
        DisplayRecipes();
        UpdateRecipesFound();
    }

    /// <summary>
    /// Without this, reopening the screen on the tab it was closed with would hit the early return
    /// in SelectTab and leave the new adapter unfilled.
    /// </summary>
    public override void OnScreenHide() => _selectedTab = NoTab;

    public void SelectTab(int index)
    {
        if (index == _selectedTab)
            return;

        // Set before the calls below, which read the selected tab from this field.
        _selectedTab = index;
        DisplayRecipes();
        UpdateRecipesFound();
    }

    /// <summary>
    /// Categories needs an entry for each tab, even where several tabs share a category; a missing
    /// one throws.
    /// </summary>
    public CraftingCategory GetCategory(int tab) => Categories[tab];

    public void OpenRecipe(CraftingRecipeModel recipe)
    {
        // The entry is removed first, so that the cards and the tabs no longer find this recipe
        // among the news when they are updated.
        _newsFeedService.RemoveRecipeEntry(recipe);
        _adapter.NotifyDataSetChanged();
        MarkTabsWithNews();
        UiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(recipe));
    }

    /// <summary>Scrolls to a recipe under the open tab. Gives its card, or none if it is not there.</summary>
    public GameObject? BringIntoView(string recipeType)
    {
        int row = _adapter.FindRow(recipeType);
        if (row < 0)
            return null;

        // The list recycles its cards, so it scrolls first and searches after. The card is found
        // by its object's name, which CraftingRecipeSlot.Init sets to the recipe's type.
        ScrollView.SetPosition(row);
        HorizontalScrollFader.UpdateScrolling();
        return ScrollView.GetComponentsInChildren<CraftingRecipeSlot>()
            .Find(slot => slot.GameObject.Name == recipeType)?.GameObject;
    }

    protected abstract List<CraftingRecipeModel> FilterRecipes(
        int tab, Dictionary<CraftingCategory, List<CraftingRecipeModel>> knownRecipes);

    /// <summary>Whether any recipe is known for the tab. All but the first are hidden until then.</summary>
    protected virtual bool HasRecipes(int tab, Dictionary<CraftingCategory, List<CraftingRecipeModel>> knownRecipes) =>
        FilterRecipes(tab, knownRecipes).Count > 0;

    protected abstract ScreenType GetScreenType();

    protected void DisplayRecipes()
    {
        var recipes = FilterRecipes(_selectedTab, _knownRecipes);
        _adapter.UpdateData(CreateListData(recipes));
        // The hint needs both a short list, of 4 recipes or fewer, and recipes left to find in the
        // category.
        Hint.SetActive(recipes.Count <= MostBesideHint && RecipesFoundProgress.HasMore(GetCategory(_selectedTab)));
        ScrollView.SetToStart();
        HorizontalScrollFader.UpdateScrolling();
    }

    private void SetupKnownRecipes()
    {
        _knownRecipes = _craftingService.GetKnownRecipesByCategories(Categories);
        foreach (var (category, recipes) in _knownRecipes)
        {
            // Sorts the lists inside _knownRecipes, so a filter that keeps their order needs no
            // sorting of its own. Materials are also grouped by subcategory, ahead of the level.
            SortingHelper.Sort(recipes, category == CraftingCategory.Materials
                ? [ByUnlockedFirst, BySubCategoryOrder, ByHigherLevelFirst, ByCategoryOder]
                : [ByUnlockedFirst, ByHigherLevelFirst, ByCategoryOder]);
        }

        // The first tab stays even when it is empty, because OnScreenShow selects it.
        foreach (var (index, tab) in Tabs.Index())
            tab.GameObject.SetActive(index == 0 || HasRecipes(index, _knownRecipes));
        MarkTabsWithNews();
        RecipesFoundProgress.Init(Categories, _craftingService.GetRecipeDefinitionsByCategories(Categories), _knownRecipes);
    }

    /// <summary>The mark over the station stays until each new recipe has been looked at, on whichever tab it is.</summary>
    private void MarkTabsWithNews()
    {
        var news = ModelCache.Get<NewsFeedModel>();
        foreach (var (index, tab) in Tabs.Index())
        {
            // Goes through the tab's own filter and not its category, so tabs that share a
            // category are marked separately.
            tab.IsNewBadge?.SetActive(
                FilterRecipes(index, _knownRecipes).Exists(recipe => news.IsRecipeNew(recipe.Definition.Type)));
        }
    }

    private void UpdateRecipesFound() => RecipesFoundProgress.UpdateCategory(GetCategory(_selectedTab));

    private List<CraftingViewListEntry.Data> CreateListData(List<CraftingRecipeModel> recipes)
    {
        List<CraftingViewListEntry.Data> rows = [];
        // Each step makes one row of two. With 5 recipes and a minimum of 8 the index runs 0, 2,
        // 4, 6: the third row holds the fifth recipe and an empty slot, and the fourth is empty.
        // With 9 recipes there are five rows.
        for (int index = 0; index < Math.Max(recipes.Count, MinimumEntries); index += 2)
            rows.Add(new CraftingViewListEntry.Data(recipes.ElementAtOrDefault(index), recipes.ElementAtOrDefault(index + 1)));
        return rows;
    }
}
