/*
 * Builds one shop entry per active mystery chest and opens the detail screen for the one clicked.
 * MysteryChestService supplies the list, and a change of ActiveMysteryChestModel rebuilds all
 * entries, while a return to the foreground only refreshes the funds of those that exist. Without
 * a server connection the screen gives way to the connect screen before it subscribes to anything.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Lists the chests that the player can open.</summary>
public sealed class MysteryChestShopView : BaseView
{
    public GameObject EntryContainer = null!;
    public GameObject EntryTemplate = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;
    public CurrencyHudView KeyCurrencyHud = null!;
    public Salesman Salesman = null!;
    public Button CloseButton = null!;

    [Inject] private readonly MysteryChestService _mysteryChestService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly IConnectionStatusService _connectionStatus = null!;

    public override void OnScreenShow()
    {
        if (!_connectionStatus.IsOnlineAndHasServerConnection())
        {
            Close();
            UiService.Show(ScreenType.Connect);
            return;
        }

        // Entries are built solely through this model binding; nothing else in the class calls
        // InitMysteryChests.
        Subscribe<ActiveMysteryChestModel>()
            .BindButton(CloseButton, Close)
            .BindModelChangeAction(_ => InitMysteryChests())
            .Finish();
        PremiumCurrencyHud.ShowView();
        KeyCurrencyHud.ShowView();
        Salesman.Greet();
    }

    /// <summary>An opening has changed what the player can afford.</summary>
    public override void OnScreenMoveToForeground() =>
        EntryContainer.GetComponentsInChildren<MysteryChestComponent>().ForEach(entry => entry.UpdateFunds());

    public override void OnScreenHide()
    {
        PremiumCurrencyHud.HideView();
        KeyCurrencyHud.HideView();
    }

    public void Close() => UiService.Hide(ScreenType.MysteryChestShop);

    private void InitMysteryChests()
    {
        // Each run adds the full list again, so the old entries must go first, or a model change
        // while the screen is open would show chests twice.
        _instantiationService.DestroyAllChildren(EntryContainer);
        foreach (var chest in _mysteryChestService.GetActiveMysteryChests())
        {
            _instantiationService.InstantiatePrefabAsChild(EntryTemplate, EntryContainer)
                .RequireComponent<MysteryChestComponent>()
                .Init(chest, OnMysteryChestClicked);
        }
    }

    private void OnMysteryChestClicked(MysteryChestDefinition chest) => UiService.Show(ScreenType.MysteryChestDetail, chest);
}
