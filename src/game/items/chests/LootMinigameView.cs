using ORV.Helpers;
using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>The chests at a stage's end: the first is free, each further one costs gems.</summary>
/// <remarks>The server has drawn the prizes in an order, and whichever chest is tapped holds the next of them.</remarks>
public sealed class LootMinigameView : BaseDataView<LootMinigameView.LootMiniGameWindowData>
{
    private const float OpenChestDelay = 0.8f;
    private const int LeastLootSets = 3;

    public List<LootMinigameChest> LootChests = [];
    public List<InventoryItemSlot> RewardItems = [];
    public CurrencyHudView CurrencyHud = null!;
    public ClickableDisabledButton CloseButton = null!;
    public Text Hint = null!;

    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly PoiService _poiService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly PetService _petService = null!;

    /// <summary>By the index of the opened chest. The screen is unloaded when it closes, so each game starts empty.</summary>
    private readonly Dictionary<int, InventoryItemModel> _prizes = [];

    private List<List<InventoryItemModel>> LootSets => ViewData?.LootModel?.StageLoot ?? [];

    private int CurrentPremiumCost => _balancingService.GetExtraLootInStage(_prizes.Count - 1);

    public override void OnScreenHide() => CurrencyHud.HideView();

    protected override void OnScreenShow(LootMiniGameWindowData? viewData)
    {
        var bindings = Subscribe<UiService>().BindButton(CloseButton, ClosePopup);
        _tooltipHelper.SetDisabledTooltip(CloseButton, "LootMinigame.PickFirst");
        CurrencyHud.ShowView();
        if (LootSets.Count < LeastLootSets || LootSets.Exists(set => set.Count == 0))
        {
            LoggingService.LogError("Loot data for Loot minigame was not valid.");
            ClosePopup();
            return;
        }

        foreach (var (index, chest) in LootChests.Index())
        {
            chest.GameObject.SetActive(index < LootSets.Count);
            RewardItems[index].GameObject.SetActive(false);
            bindings.BindButton(chest.ClosedButton, () => OnSuitcaseClicked(index));
            bindings.BindButton(chest.PremiumButton, () => OnSuitcaseClicked(index));
        }

        foreach (int opened in _prizes.Keys)
            Reveal(opened);
        ShowProgress();
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.OpenChest);
    }

    private void OnSuitcaseClicked(int index)
    {
        if (LootChests[index].IsOpened() || ViewData?.LootModel is not { } loot)
            return;

        // The prices come when the first prize has shown itself.
        if (_prizes.Count == 0)
            loot.Load--;
        else if (!LootChests[index].HasPrice || !_currencyService.PayWithPremium(CurrentPremiumCost))
            return;
        OpenChest(index, loot);
    }

    private void OpenChest(int index, StageLootModel loot)
    {
        var set = LootSets[_prizes.Count];
        _prizes[index] = set[0];
        LootChests[index].OpenChest();
        LootChests[index].HidePremiumButton();
        StartRoutine(ShowItemDelayed(index));
        ShowProgress();

        // This may open another popup, say for a blueprint that has become whole.
        _poiService.OpenStageLoot(loot, set);
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.RewardingJingle);
        if (ViewData?.ActionButton is { } actionButton)
            MessageBroker.Pub(new UiViewUpdate<UiDataActionbutton>(actionButton));
    }

    private void ShowProgress()
    {
        CloseButton.Interactable = _prizes.Count > 0;
        bool isAnyLeft = _prizes.Count < Math.Min(LootSets.Count, LootChests.Count);
        Hint.Value = Translate(_prizes.Count == 0 ? "LootMinigame.Pick" : isAnyLeft ? "LootMinigame.More" : "LootMinigame.All");
        if (_prizes.Count > 0)
            LootChests.ForEach(chest => chest.SetPremiumCost(CurrentPremiumCost));
    }

    private IEnumerator<Wait> ShowItemDelayed(int index)
    {
        yield return Wait.Seconds(OpenChestDelay);
        Reveal(index);
    }

    private void Reveal(int index)
    {
        var onTap = InventoryItemSlot.ClickBehavior.OpenTooltip;
        RewardItems[index].Init(_prizes[index], new() { ShowItemName = true, ClickBehavior = onTap });
        RewardItems[index].GameObject.SetActive(true);
        LootChests.ForEach(chest => chest.ShowPremiumButton());
    }

    private void ClosePopup()
    {
        Dictionary<string, InventoryItemModel> unlockedRewards = [];
        foreach (var prize in _prizes.Values)
            unlockedRewards[prize.ItemDefinition.Type] = prize;
        var received = ViewData?.LootModel?.RecievedPrices;

        // Whoever hears the message may open the next popup, which must not lie on this one.
        UiService.Unload(ScreenType.LootMinigame);
        MessageBroker.Pub(new MiniGameFinishedMessage(unlockedRewards));
        if (received is null || _stageService.GetCurrentStage() is null)
            return;

        // Another prize may have flown after the charms.
        _lootFeedbackService.SpawnLootFeedback(received, () => _petService.TryOpenPetUnlockScreen());
    }

    /// <summary>The loot to choose from, and the button in the world that has opened the screen, if one has.</summary>
    public sealed record LootMiniGameWindowData(StageLootModel? LootModel, UiDataActionbutton? ActionButton);
}
