using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Tells where something can be had: the sources that are of use now, the likeliest first.</summary>
public class ItemSearchService
{
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly StageService _stageService = null!;

    private Dictionary<string, IItemSearchProvider> _subServices = [];

    [Inject]
    public void AfterInject(List<IItemSearchProvider> providers) =>
        _subServices = providers.ToDictionary(provider => provider.GetItemSearchType());

    /// <summary>On the map and in the camp; nobody leaves an adventure to look for something.</summary>
    public bool IsItemSearchPossible() =>
        _featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.item_search)
        && _stageService.GetCurrentStageDefinition() is null or { Type: Proto.StageDefinition.Type.CAMP };

    public ItemSearchDefinition GetItemSearchDefinitions(string searched) => _balancingService.GetItemSearchDefinition(searched);

    /// <summary>A source that is listed twice counts once, with its better probability.</summary>
    public List<ItemSearchSourceDefinition> GetSources(ItemSearchDefinition definition) =>
    [
        // Kind by kind first: sources of different kinds compare as equal, which alone would be no order to sort by.
        .. definition.ItemSearchEntrydefinitions
            .Where(Filter)
            .GroupBy(source => (source.Type, source.Definition), (_, same) => same.MaxBy(source => source.Probability)!)
            .GroupBy(source => source.Type)
            .SelectMany(kind => kind.Order(Comparer<ItemSearchSourceDefinition>.Create(CompareItemSearchEntryDefinition)))
            .OrderByDescending(source => source.Probability),
    ];

    public bool Filter(ItemSearchSourceDefinition source) => _subServices.GetValueOrDefault(source.Type)?.Filter(source) == true;

    public int CompareItemSearchEntryDefinition(ItemSearchSourceDefinition x, ItemSearchSourceDefinition y)
    {
        if (x.Probability != y.Probability)
            return y.Probability - x.Probability;
        return x.Type == y.Type ? _subServices.GetValueOrDefault(x.Type)?.Compare(x, y) ?? 0 : 0;
    }
}
