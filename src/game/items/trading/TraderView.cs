using ORV.Objectives.Events;

namespace ORV.Views;

/// <summary>The shell trader's table, with the time until it is laid anew and the ways not to wait for that.</summary>
public sealed class TraderView : BaseView
{
    private const int SecondLeftForButtonGreyOut = 60;

    /// <summary>The server's clock may be a moment behind ours, and an answer may get lost.</summary>
    private const float SecondsBeforeAskingAgain = 5;

    public Button CloseButton = null!;
    public Button RefreshButton = null!;
    public ObjectPool SlotsPool = null!;
    public GameObject Waiting = null!;
    public Text RefreshTimer = null!;
    public Text RefreshCost = null!;
    public RecipeUnlockNotificationSubview RecipeUnlockNotification = null!;
    public VideoAdComponent VideoAdComponent = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;
    public CurrencyHudView ShellsCurrencyHud = null!;

    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;

    private double _askedAt;

    private TraderModel Trader => _traderService.GetTraderModel(TraderService.TraderTypeShells);

    public override void OnScreenShow()
    {
        Subscribe<TradersModel>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.Trader))
            .BindButton(RefreshButton, RefreshTrader)
            .BindModelChangeAction(OnTradersModelChanged);
        RefreshCost.Value = $"{_balancingService.GetTraderDefinition(TraderService.TraderTypeShells).RefreshCost}";
        Listen<ItemLootEvent>(OnItemLootEvent);
        Listen(TriggerType.OncePerSecondRealTime, OnSecondRealTime);
        PremiumCurrencyHud.ShowView();
        ShellsCurrencyHud.ShowView();
        RecipeUnlockNotification.GameObject.SetActive(false);
        VideoAdComponent.ShowView();
        RequestOffers();
    }

    public override void OnScreenMoveToForeground() => ArmVideo();

    public override void OnScreenHide()
    {
        PremiumCurrencyHud.HideView();
        ShellsCurrencyHud.HideView();
        VideoAdComponent.HideView();
    }

    public void RefreshTrader()
    {
        if (_traderService.Refresh(Trader))
            AwaitOffers();
    }

    private void RequestOffers()
    {
        AwaitOffers();
        _traderService.RequestTrader(TraderService.TraderTypeShells);
    }

    /// <summary>The table is cleared meanwhile: by the time the server heard of a purchase, the offer would be gone.</summary>
    private void AwaitOffers()
    {
        _askedAt = World.Clock.ExactRealTime;
        SlotsPool.ReleaseChildren();
        Waiting.SetActive(true);
        RefreshTimer.Value = "…";
        RefreshButton.Interactable = false;
        ArmVideo();
    }

    private void OnTradersModelChanged(TradersModel traders)
    {
        if (!traders.Traders.ContainsKey(TraderService.TraderTypeShells))
            return;

        SlotsPool.ReleaseChildren();
        Waiting.SetActive(false);
        foreach (var slot in Trader.TraderSlots)
            SlotsPool.AcquirePooled().RequireComponent<TraderSlotComponent>().SetData(slot);
        ArmVideo();
        OnSecondRealTime(0);
    }

    private void OnSecondRealTime(float elapsed)
    {
        if (!Waiting.ActiveSelf && _traderService.GetTimeSpanUntilNextRefresh(Trader) is { Ticks: > 0 } left)
        {
            RefreshTimer.Value = LocalizationService.GetShortTimeString(left);
            RefreshButton.Interactable = left.TotalSeconds >= SecondLeftForButtonGreyOut;
        }
        else if (World.Clock.ExactRealTime >= _askedAt + SecondsBeforeAskingAgain && _connection.IsOnlineAndHasServerConnection())
        {
            RequestOffers();
        }
        else if (!Waiting.ActiveSelf)
        {
            AwaitOffers();
        }
    }

    private void ArmVideo()
    {
        VideoAdComponent.UpdateView(OnVideoAdWatched);
        VideoAdComponent.WatchButton.Interactable = !Waiting.ActiveSelf;
    }

    private void OnVideoAdWatched(bool success)
    {
        if (!success)
        {
            ArmVideo();
            return;
        }

        _traderService.RefreshFree(Trader);
        AwaitOffers();
    }

    private void OnItemLootEvent(ItemLootEvent loot)
    {
        var item = loot.Item.ItemDefinition;
        if (item.GetItemSubCategory() != BalancingModel.ItemDefinition.ItemSubCategory.Blueprint)
            return;

        RecipeUnlockNotification.Init(_balancingService.GetRecipeDefinition(item.UnlockRecipes[0]), showFloatingBlueprint: false);
        RecipeUnlockNotification.GameObject.SetActive(true);
    }
}
