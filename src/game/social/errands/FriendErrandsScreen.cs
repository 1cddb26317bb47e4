using Com.Quillmoor.Core.PooledScrolling;
using static ORV.Models.FriendErrandEntryModel;

namespace ORV.Views;

/// <summary>The board of errands, with the time until new ones are pinned up and the ways not to wait for that.</summary>
public sealed class FriendErrandsScreen : BaseView
{
    private const int SecondLeftForButtonGreyOut = 60;

    public Button CloseButton = null!;
    public RecyclerScrollview ScrollView = null!;
    public GameObject EntryTemplate = null!;
    public GameObject Waiting = null!;
    public Button RefreshButton = null!;
    public Text RefreshTimer = null!;
    public Text RefreshCost = null!;
    public List<CurrencyHudView> CurrencyHuds = [];
    public VideoAdComponent VideoAdComponent = null!;

    [Inject] private readonly FriendErrandsService _errands = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    public override void OnScreenShow()
    {
        Subscribe<FriendErrandsCollectionModel>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.FriendErrands))
            .BindButton(RefreshButton, Refresh)
            .BindModelChangeAction(_ => OnErrandsChanged());
        Listen(TriggerType.OncePerSecondRealTime, OnSecond);
        CurrencyHuds.ForEach(counter => counter.ShowView());
        VideoAdComponent.ShowView();
        AwaitErrands();
        _errands.TryRequestFriendErrandList();
    }

    /// <summary>The backpack may have changed behind a popup.</summary>
    public override void OnScreenMoveToForeground()
    {
        if (!Waiting.ActiveSelf)
            ShowEntries(_errands.GetFriendErrandSlots());
    }

    public override void OnScreenHide()
    {
        CurrencyHuds.ForEach(counter => counter.HideView());
        VideoAdComponent.HideView();
    }

    /// <summary>
    /// The board is cleared meanwhile: a slot would hold another errand by the time the server hears of a delivery.
    /// </summary>
    private void AwaitErrands()
    {
        ShowEntries([]);
        Waiting.SetActive(true);
        RefreshTimer.Value = "…";
        RefreshButton.Interactable = false;
        ArmVideo();
    }

    private void OnErrandsChanged()
    {
        if (!_errands.HasBoard())
            return;

        Waiting.SetActive(false);
        RefreshCost.Value = $"{_errands.GetRefreshCost()}";
        ShowTimeLeft(_errands.GetRefreshTime());
        ShowEntries(_errands.GetFriendErrandSlots());
        ArmVideo();
    }

    private void ShowEntries(List<FriendErrandSlot> slots)
    {
        var entries =
            slots.Where(slot => slot.Offer is not null).Select(slot => new FriendErrandEntryMediator.Data(Describe(slot)));
        ScrollView.SetAdapter(new FriendErrandEntryAdapter(_instantiationService, EntryTemplate, [.. entries]));
    }

    private FriendErrandEntryModel Describe(FriendErrandSlot slot) => new()
    {
        SlotId = slot.SlotId,
        ButtonAction = _errands.CompleteFriendErrand,
        RequiredFriendsForUnlock = _errands.GetRequiredFriendCountToUnlock(slot.SlotId),
        IsSpecialErrand = slot.Offer!.IsSpecialErrand,
        ProfileName = _errands.GetProfileName(slot.SlotId),
        ProfileSprite = _errands.GetProfileSprite(slot.SlotId),
        State = !slot.IsUnlocked ? FriendErrandEntryState.Locked
            : slot.Offer.IsSoldOut ? FriendErrandEntryState.Completed
            : _errands.IsFriendErrandFulfillable(slot.SlotId) ? FriendErrandEntryState.Finishable
            : FriendErrandEntryState.Active,
        DemandList =
        [
            .. slot.Offer.Demands.Where(demand => demand.Count != 0)
                .Select(demand => new DemandModel { Item = demand.ItemDefinition, RequiredCount = demand.Count }),
        ],
        RewardList = slot.Offer.CurrencyRewards
            .ConvertAll(reward => new RewardModel { Currency = reward.Currency, Amount = reward.Amount }),
    };

    private void OnSecond(float elapsed)
    {
        if (Waiting.ActiveSelf)
            return;

        if (_errands.GetRefreshTime() is { Ticks: > 0 } left)
        {
            ShowTimeLeft(left);
            return;
        }

        AwaitErrands();
        _errands.TryRequestFriendErrandList();
    }

    private void ShowTimeLeft(TimeSpan left)
    {
        RefreshTimer.Value = LocalizationService.GetShortTimeString(left > TimeSpan.Zero ? left : TimeSpan.Zero);
        RefreshButton.Interactable = left.TotalSeconds >= SecondLeftForButtonGreyOut;
    }

    private void Refresh()
    {
        if (_errands.RefreshFriendErrands(FriendErrandsService.ErrandTypeSocial))
            AwaitErrands();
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

        _errands.RefreshFriendErrandsFree(FriendErrandsService.ErrandTypeSocial);
        AwaitErrands();
    }
}
