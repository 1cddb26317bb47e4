/*
 * Shows the board of errands and lets the player refresh it for payment or for free. Requests go
 * out through FriendErrandsService, and the answer comes back as a published
 * FriendErrandsCollectionModel, which leads to OnErrandsChanged. That method redraws the entries
 * and ends the waiting. Describe turns each slot into the model that a row draws.
 */
using Com.Quillmoor.Core.PooledScrolling;
using static ORV.Models.FriendErrandEntryModel;

namespace ORV.Views;

/// <summary>The board of errands.</summary>
public sealed class FriendErrandsScreen : BaseOffersView
{
    public RecyclerScrollview ScrollView = null!;
    public GameObject EntryTemplate = null!;
    public List<CurrencyHudView> CurrencyHuds = [];

    /// <summary>Whoever stands beside the board in the camp.</summary>
    public Image Clerk = null!;

    [Inject] private readonly FriendErrandsService _errands = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    protected override TimeSpan TimeLeft => _errands.GetRefreshTime();

    public override void OnScreenShow()
    {
        Subscribe<FriendErrandsCollectionModel>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.FriendErrands))
            .BindButton(RefreshButton, Refresh)
            .BindModelChangeAction(_ => OnErrandsChanged());
        // Paired with HideView in OnScreenHide.
        CurrencyHuds.ForEach(counter => counter.ShowView());
        Clerk.Sprite = _errands.GetClerkPortrait();
        base.OnScreenShow();
    }

    /// <summary>The backpack may have changed behind a popup.</summary>
    public override void OnScreenMoveToForeground()
    {
        base.OnScreenMoveToForeground();
        // While waiting, the cached board may still hold the old errands, so it is not drawn.
        if (!Waiting.ActiveSelf)
            ShowEntries(_errands.GetFriendErrandSlots());
    }

    public override void OnScreenHide()
    {
        base.OnScreenHide();
        CurrencyHuds.ForEach(counter => counter.HideView());
    }

    protected override void AskForOffers() => _errands.TryRequestFriendErrandList();

    protected override void AskForFreeRefresh() => _errands.RefreshFriendErrandsFree(FriendErrandsService.ErrandTypeSocial);

    protected override void ClearOffers() => ShowEntries([]);

    private void Refresh()
    {
        // Waits only if the refresh was paid for; otherwise no request went out, and no answer
        // would end the waiting.
        if (_errands.RefreshFriendErrands(FriendErrandsService.ErrandTypeSocial))
            AwaitOffers();
    }

    private void OnErrandsChanged()
    {
        // The collection can be published before it holds this board. The screen then keeps
        // waiting, and GetBoard is spared from logging an error.
        if (!_errands.HasBoard())
            return;

        RefreshCost.Value = $"{_errands.GetRefreshCost()}";
        ShowEntries(_errands.GetFriendErrandSlots());
        EndWaiting();
    }

    private void ShowEntries(List<FriendErrandSlot> slots)
    {
        // Slots without an offer get no row, which is also what allows Describe to use the offer
        // without a null check.
        var entries =
            slots.Where(slot => slot.Offer is not null).Select(slot => new FriendErrandEntryMediator.Data(Describe(slot)));
        ScrollView.SetAdapter(new FriendErrandEntryAdapter(_instantiationService, EntryTemplate, [.. entries]));
    }

    /// <summary>
    /// The order of the state checks matters: a locked slot stays Locked even if its offer is sold
    /// out, and only an unlocked, unsold one is checked against the inventory. With 3 of 5 items
    /// held it is Active, with 5 Finishable. Demands with a count of 0 get no row.
    /// </summary>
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
}
