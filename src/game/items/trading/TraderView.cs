/*
 * Lays the shell trader's slots out as pooled cards and fills in the steps that BaseOffersView
 * leaves open: how to ask, how to clear and how much time is left. Opening the screen sends a
 * request; the cards appear when TradersModel is published, which also ends the waiting. Purchases
 * and unlocks publish the same model and so take the same path.
 */
using ORV.Objectives.Events;

namespace ORV.Views;

/// <summary>The shell trader's table.</summary>
public sealed class TraderView : BaseOffersView
{
    public ObjectPool SlotsPool = null!;
    public RecipeUnlockNotificationSubview RecipeUnlockNotification = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;
    public CurrencyHudView ShellsCurrencyHud = null!;

    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;

    /// <summary>
    /// BaseOffersView reads this only while it is not waiting. Before the first answer there may be
    /// no trader model, and the lookup would throw.
    /// </summary>
    protected override TimeSpan TimeLeft => _traderService.GetTimeSpanUntilNextRefresh(Trader);

    private TraderModel Trader => _traderService.GetTraderModel(TraderService.TraderTypeShells);

    public override void OnScreenShow()
    {
        Subscribe<TradersModel>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.Trader))
            .BindButton(RefreshButton, RefreshTrader)
            .BindModelChangeAction(OnTradersModelChanged);
        // Taken from the balancing data, because the trader's own model may not have arrived yet.
        RefreshCost.Value = $"{_balancingService.GetTraderDefinition(TraderService.TraderTypeShells).RefreshCost}";
        Listen<ItemLootEvent>(OnItemLootEvent);
        PremiumCurrencyHud.ShowView();
        ShellsCurrencyHud.ShowView();
        RecipeUnlockNotification.GameObject.SetActive(false);
        // Comes last because it sends the request; the listeners above have to be in place for the
        // answer.
        base.OnScreenShow();
    }

    public override void OnScreenHide()
    {
        base.OnScreenHide();
        PremiumCurrencyHud.HideView();
        ShellsCurrencyHud.HideView();
    }

    public void RefreshTrader()
    {
        // The table is cleared only after payment; otherwise the offers stay as they are.
        if (_traderService.Refresh(Trader))
            AwaitOffers();
    }

    protected override void AskForOffers() => _traderService.RequestTrader(TraderService.TraderTypeShells);

    protected override void AskForFreeRefresh() => _traderService.RefreshFree(Trader);

    protected override void ClearOffers() => SlotsPool.ReleaseChildren();

    private void OnTradersModelChanged(TradersModel traders)
    {
        // Without the shell trader a running wait goes on, and BaseOffersView asks again after
        // five seconds if there is a connection.
        if (!traders.Traders.ContainsKey(TraderService.TraderTypeShells))
            return;

        // The model is also published after a purchase or an unlock, when the former cards still
        // lie there; without this they would be doubled.
        ClearOffers();
        foreach (var slot in Trader.TraderSlots)
            SlotsPool.AcquirePooled().RequireComponent<TraderSlotComponent>().SetData(slot);

        // Whoever sees them here, be it at the stall in the camp, needs no badge on the map that calls them new.
        _traderService.UpdateNextTraderRefreshTime(TraderService.TraderTypeShells);
        // Has to follow the new model, since it restarts the countdown from TimeLeft.
        EndWaiting();
    }

    private void OnItemLootEvent(ItemLootEvent loot)
    {
        var item = loot.Item.ItemDefinition;
        if (item.GetItemSubCategory() != BalancingModel.ItemDefinition.ItemSubCategory.Blueprint)
            return;

        // Only the first recipe is announced, and a blueprint has to have at least one, or the
        // index fails.
        RecipeUnlockNotification.Init(_balancingService.GetRecipeDefinition(item.UnlockRecipes[0]), showFloatingBlueprint: false);
        RecipeUnlockNotification.GameObject.SetActive(true);
    }
}
