/*
 * Fills the item search screen: a header that sets the amount held against the amount required,
 * and beneath it a list of cards, one for each way to get more. UpdateView rebuilds the cards and
 * then refreshes the header; it runs when the screen comes to the foreground and when the
 * character model changes. Inventory and quest changes go to UpdateLookingFor alone, which leaves
 * the cards standing. InstantiateListEntries picks a template for each source, and AddCard hands
 * the source and the search data to the card's Init.
 */
using ORV.Views.ItemSearch;
using static ORV.Models.BalancingModel;
using static ORV.Views.ItemSearch.ItemSearchItemData;

namespace ORV.Views;

/// <summary>Tells how much the player has of what is missing, and shows a card for each way to get more.</summary>
public sealed class ItemSearchView : BaseDataView<ItemSearchItemData>
{
    /// <summary>
    /// Caps the stage cards only; chest and crafting cards are not counted.
    /// </summary>
    private const int MaxStageEntries = 5;

    public GameObject CardsRoot = null!;
    public ScrollArea Scroller = null!;
    public ItemAmountSlot LookingForItem = null!;
    public Text LookingForItemText = null!;
    public Button CloseButton = null!;
    public Button BackButton = null!;
    public Text ExploreTheIslandText = null!;
    public Sprite BlueprintIcon = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;
    public CurrencyHudView WaterHud = null!;
    public GameObject SearchEntryStageTemplate = null!;
    public GameObject SearchEntryChestTemplate = null!;
    public GameObject SearchEntryCraftTemplate = null!;
    public GameObject SearchEntryCheatTemplate = null!;
    public GameObject SearchEntryBuyKnowledgeTemplate = null!;

    [Inject] private readonly ItemSearchService _itemSearchService = null!;
    [Inject] private readonly ItemSearchStageProvider _stageProvider = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;

    /// <summary>
    /// Throws if the screen was opened without data, so the methods that read it need no null
    /// checks of their own.
    /// </summary>
    private ItemSearchItemData Sought =>
        ViewData ?? throw new InvalidOperationException("The item search needs something to seek.");

    /// <summary>
    /// OnScreenShow makes no direct call to UpdateView, so this one fills the screen and renews the
    /// cards each time it comes to the front.
    /// </summary>
    public override void OnScreenMoveToForeground() => UpdateView();

    public override void OnScreenHide()
    {
        PremiumCurrencyHud.HideView();
        WaterHud.HideView();
    }

    protected override void OnScreenShow(ItemSearchItemData? viewData)
    {
        Subscribe<CharacterModel>()
            .BindButton(BackButton, () => UiService.Hide(ScreenType.ItemSearch))
            .BindButton(CloseButton, UiService.HideAllScreensAndPopups)
            .BindModelChangeAction(_ => UpdateView())
            .Finish();
        // Only the header follows these two models, because UpdateView would destroy and
        // instantiate the cards again for a mere change of amount.
        Listen<InventoryModel>(_ => UpdateLookingFor());
        Listen<QuestsModel>(_ => UpdateLookingFor());
        Scroller.HorizontalPosition = 0;
        PremiumCurrencyHud.ShowView();
        WaterHud.ShowView();
    }

    private void UpdateView()
    {
        InstantiateListEntries(_itemSearchService.GetItemSearchDefinitions(Sought.ItemSearchDefinition));
        UpdateLookingFor();
    }

    private void UpdateLookingFor()
    {
        string key = Sought.ItemSearchDefinition;
        // The search type decides what the key refers to and where icon and amount come from. A
        // recipe that is not found counts as 0 parts, and a currency has no name key, so the
        // general LookingFor text is used. The last arm serves every type not named above it.
        var (icon, amount, nameKey) = Sought.Type switch
        {
            ItemSearchType.Blueprint =>
                (BlueprintIcon, _craftingService.GetRecipe(key)?.CollectedParts ?? 0, $"Recipes.Type_{key}"),
            ItemSearchType.Item => (
                _inventoryService.GetSpriteForItemDefinition(_balancingService.GetItemDefinition(key)),
                _inventoryService.GetInventoryItemAmount(key),
                $"Items.Type_{key}"),
            ItemSearchType.Currency =>
                (_links.Get<CurrencyResourceLink>(key)?.CurrencyIcon, _currencyService.GetCurrencyValue(key), null),
            _ => (_links.Get<KnowledgeResourceLink>(key)?.Icon, _characterService.GetKnowledgeAmount(key), $"Knowledge.{key}"),
        };
        // A number from CountProgress goes before the amount held: with 12 in the inventory and a
        // progress of 3 out of 5, the slot shows 3 and 5.
        LookingForItem.UpdateView(icon, Sought.CountProgress?.Invoke() ?? amount, Sought.RequiredAmount);
        LookingForItemText.Value = Translate(nameKey ?? "ItemSearch.LookingFor");
    }

    private void InstantiateListEntries(ItemSearchDefinition definition)
    {
        // AddCard only appends, so the old cards have to go first.
        _instantiationService.DestroyAllChildren(CardsRoot);
        // Names the sought thing as its own source, for the cards that come from no entry of
        // GetSources.
        var soughtItself = new ItemSearchSourceDefinition { Definition = definition.Definition, Probability = 1 };
        bool isKnowledgeSold = _featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.sell_knowledgepoints);
        if (Sought.Type == ItemSearchType.Knowledge && isKnowledgeSold)
            AddCard(SearchEntryBuyKnowledgeTemplate, soughtItself);

        var sources = _itemSearchService.GetSources(definition);
        // A text from the stage provider replaces the explore line and shows it even if there are
        // sources; without one, the line shows only when the source list is empty.
        string? pen = _stageProvider.TellOfPen(Sought.ItemSearchDefinition);
        ExploreTheIslandText.GameObject.SetActive(sources.Count == 0 || pen is not null);
        ExploreTheIslandText.Value = pen ?? Translate("ItemSearch.Explore");
        int stages = 0;
        foreach (var source in sources)
        {
            // The counter rises for stage sources only, since && skips it for the others. Of seven
            // stages the first five in list order get a card; the sixth raises the counter to 6,
            // fails the test and matches no later branch. The loop still runs on, so chests and
            // recipes further down the list are shown.
            if (source.Type == ItemSearchStageProvider.Type && ++stages <= MaxStageEntries)
                AddCard(SearchEntryStageTemplate, source);
            else if (source.Type == ItemSearchChestProvider.Type)
                AddCard(SearchEntryChestTemplate, source);
            else if (source.Type == ItemSearchCraftingProvider.Type)
                AddCard(SearchEntryCraftTemplate, source);
        }

        if (ModelCache.Get<GameConfigurationModel>().DebugEnabled)
            AddCard(SearchEntryCheatTemplate, soughtItself);
    }

    private void AddCard(GameObject template, ItemSearchSourceDefinition source) =>
        _instantiationService.InstantiatePrefabAsChild(template, CardsRoot)
            .RequireComponent<BaseSearchItemEntry>().Init(source, Sought);
}
