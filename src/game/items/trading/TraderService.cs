using ORV.Models;
using ORV.Rules;

namespace ORV.Services;

/// <summary>Turns items into shells.</summary>
public class TraderService
{
    public const string TraderTypeShells = "shell_trader";

    [Inject] private readonly FeatureFlagService _featureFlagService = null!;

    private ModelCache _modelCache = null!;
    private CharacterService _characterService = null!;
    private CurrencyService _currencyService = null!;

    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    [Inject]
    public void AfterInject(ModelCache modelCache, CharacterService characterService, CurrencyService currencyService)
    {
        _modelCache = modelCache;
        _characterService = characterService;
        _currencyService = currencyService;
    }

    public bool IsShellTraderEnabledAndUnlocked() => _featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.trader);

    /// <summary>The trader's table is not built yet, so no time is kept for it and none ever comes.</summary>
    public virtual void InitializeTraderRefreshTime(string traderType)
    {
    }

    public virtual void UpdateNextTraderRefreshTime(string traderType) => Unbuilt.Reached("The trader's new offers");

    public virtual bool DidShellTraderRefresh() => false;

    public virtual TimeSpan GetTimeSpanUntilNextShellTraderRefresh() => TimeSpan.MaxValue;

    public int CalculateItemSellValue(InventoryItemModel item) => PriceRules.GetSellValue(Balancing, item);

    /// <summary>Pays for the rest of some loot that is of no use, and marks it. The server does the same unasked.</summary>
    public void AutoSellItem(InventoryItemModel item)
    {
        int shells = _characterService.TryApplyPerk(BalancingModel.PerkType.ExtraShells, CalculateItemSellValue(item));
        _currencyService.AddCurrency(Balancing.GeneralSellCurrency, shells);
        item.AutoSell = true;
    }
}
