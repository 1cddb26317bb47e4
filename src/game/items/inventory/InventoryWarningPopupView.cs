/*
 * Lists the stacks that exceed the backpack's size and offers ways to deal with them: sell all,
 * send them to the inbox for gems or a video, or open the backpack. Each change of the inventory
 * redraws the grid, and a routine closes the popup once the grid is empty. Selling, sending and
 * closing all end in CloseAfter, which hides the popup, applies the remedy and runs the caller's
 * callback. Opening the backpack leaves the callback waiting: a second routine shows the popup
 * again with the same data when the player returns.
 */
using ORV.Helpers;
using static ORV.Views.InventoryItemSlot;

namespace ORV.Views;

/// <summary>Holds the player back until what does not fit into the backpack is sold, sent away or sorted out.</summary>
public sealed class InventoryWarningPopupView : BaseDataView<InventoryWarningPopupView.InventoryWarningData>
{
    public Button TradeAllButton = null!;
    public Button BackpackButton = null!;
    public Button PremiumButton = null!;
    public Text PremiumCostText = null!;
    public Text TotalResellValueText = null!;
    public VideoAdComponent VideoAdComponent = null!;
    public CurrencyHudView GemCounter = null!;
    public GameObject ItemTemplate = null!;
    public GameObject ItemsGrid = null!;

    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly TutorialService _tutorialService = null!;
    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    private InventoryModel Backpack => ModelCache.Get<InventoryModel>();

    private int PremiumCost => ModelCache.Get<BalancingModel>().CostSaveLootToInbox;

    /// <summary>Asked anew each time: an answer of the server may replace the stacks while the popup is open.</summary>
    private List<InventoryItemModel> Overflow => _inventoryService.GetExceedingInventoryItems(Backpack);

    public override void OnScreenActive() => StartRoutine(CloseOnceAllFits());

    public override void OnScreenHide()
    {
        VideoAdComponent.HideView();
        GemCounter.HideView();
    }

    protected override void OnScreenShow(InventoryWarningData? viewData)
    {
        // Bound to the backpack, so stacks that are sold or sorted out elsewhere leave the grid
        // while the popup is open.
        Subscribe<InventoryModel>()
            .BindButton(TradeAllButton, TradeAll)
            .BindButton(PremiumButton, SendToInbox)
            .BindButton(BackpackButton, OnBackpackClicked)
            .BindModelChangeAction(_ => DisplayItems())
            .Finish();
        PremiumCostText.Value = $"{PremiumCost}";
        _tutorialService.TriggerAutoTrashTutorial();
        GemCounter.ShowView();
        VideoAdComponent.ShowView();
        VideoAdComponent.UpdateView(OnVideoAdWatched);
    }

    private void DisplayItems()
    {
        // Read once, so that the tiles and the total below describe the same stacks.
        var overflow = Overflow;
        var look = new ScreenData
        {
            BackgroundType = ItemBackground.Square,
            PlayAnimation = false,
            ClickBehavior = ClickBehavior.OpenTooltip,
            ShowTraderCost = true,
        };
        // The old tiles go first, or each change of the inventory would add the whole list again.
        _instantiationService.DestroyAllChildren(ItemsGrid);
        foreach (var item in overflow)
        {
            var tile = _instantiationService.InstantiatePrefabAsChild(ItemTemplate, ItemsGrid);
            tile.RequireComponent<InventoryItemSlot>().Init(item, look);
        }

        TotalResellValueText.Value = $"{overflow.Sum(_traderService.CalculateItemSellValue)}";
    }

    private IEnumerator<Wait> CloseOnceAllFits()
    {
        // An empty grid counts as all fitting, so the first look waits a frame instead of judging
        // the grid at once.
        yield return Wait.NextFrame;
        yield return Wait.Until(() => ItemsGrid.Transform.ChildCount == 0);
        Close();
    }

    /// <summary>The server sells the same when it hears what follows, which it cannot without a connection.</summary>
    private void TradeAll()
    {
        if (_connection.IsOnlineAndHasServerConnection())
            CloseAfter(_traderService.SellAllExceedingInventoryItems);
        else
            UiService.Show(ScreenType.Connect);
    }

    private void SendToInbox()
    {
        // Payment stands last in the chain of conditions, so no gems are spent offline or when
        // nothing exceeds the size any more.
        if (!_connection.IsOnlineAndHasServerConnection())
            _tooltipHelper.ShowSimpleTextTooltip(PremiumButton.ScreenCenter, "", Translate("InventoryWarning.Offline"));
        else if (Overflow.Count > 0 && _currencyService.PayWithPremium(PremiumCost))
            MoveToInbox(freemium: false);
    }

    private void OnVideoAdWatched(bool success)
    {
        // Sets the button up again after each video, whether it was watched to the end or not.
        VideoAdComponent.UpdateView(OnVideoAdWatched);
        // Checked again because the stacks may have changed while the video ran.
        if (success && Overflow.Count > 0)
            MoveToInbox(freemium: true);
    }

    /// <summary>
    /// The overflow is read when the remedy runs, after the popup is hidden, and not when the
    /// button is tapped.
    /// </summary>
    private void MoveToInbox(bool freemium) =>
        CloseAfter(() => _inventoryService.MoveExceedingInventoryItemsToInbox(Overflow, Backpack, freemium));

    private void OnBackpackClicked()
    {
        // Read before Hide and Show change what is active; IsBackAt compares with it later.
        var screenBelow = UiService.GetActiveScreenType();
        UiService.Hide(ScreenType.InventoryWarningPopup);
        UiService.Show(ScreenType.Inventory);
        // Runs on the shared provider because this popup is hidden by now. ViewData is handed over
        // here, so the callback survives until the popup returns.
        CoroutineProvider.StartCoroutine(WaitForInventoryClose(ViewData, screenBelow));
    }

    /// <summary>A backpack that another screen covers, such as the shop, is not closed yet.</summary>
    private IEnumerator<Wait> WaitForInventoryClose(InventoryWarningData? data, ScreenType screenBelow)
    {
        // Waits for the backpack to appear first; otherwise the screen below could still be the
        // active one, and the next wait would end at once.
        yield return Wait.Until(() => !this.Exists() || UiService.IsVisible(ScreenType.Inventory));
        yield return Wait.Until(() => !this.Exists() || IsBackAt(screenBelow));
        // Both waits also end when this view is destroyed, and then nothing is shown.
        if (this.Exists())
            UiService.Show(ScreenType.InventoryWarningPopup, data);
    }

    /// <summary>
    /// The backpack itself does not count, even if the popup was opened above it. With the shop on
    /// top, the active screen is neither the old one nor None, so the wait goes on.
    /// </summary>
    private bool IsBackAt(ScreenType screen) =>
        UiService.GetActiveScreenType() is var active && active != ScreenType.Inventory
        && (active == screen || active == ScreenType.None);

    private void Close() => CloseAfter(null);

    /// <summary>Hidden first, so that the player does not see the list run empty.</summary>
    private void CloseAfter(Action? remedy)
    {
        // Taken before the popup is hidden, so it does not depend on ViewData outliving that. It
        // runs last, when the remedy has already changed the backpack.
        var callback = ViewData?.CloseCallback;
        UiService.Hide(ScreenType.InventoryWarningPopup);
        remedy?.Invoke();
        callback?.Invoke();
    }

    /// <summary>What goes on once the backpack is in order.</summary>
    public sealed record InventoryWarningData(Action? CloseCallback);
}
