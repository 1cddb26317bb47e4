/*
 * Holds the rules for the board of social errands, which the server fills and the model cache
 * stores. The list is asked for when friends change or a feature is unlocked, and the screen can
 * ask as well. A delivery is checked here, sent to the server, and settled locally only once
 * accepted: the offer is marked as sold, rewards are added and the items removed. Publishing the
 * cached boards tells the screen to redraw, after a settled delivery as well as after a refused
 * refresh. Separately, the service picks and saves the friend who stands at the camp's building.
 */
using ORV.Rules;

namespace ORV.Services;

/// <summary>Keeps the board of errands up to date, delivers them, and picks the friend who stands beside it.</summary>
public class FriendErrandsService : IInitializable, IDisposable
{
    public const string ErrandTypeSocial = "social_errand";

    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly FriendListService _friendListService = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly FacebookService _facebookService = null!;
    [Inject] private readonly RequiredItemsService _requiredItemsService = null!;

    /// <summary>The slots whose delivery the server has not answered yet: a second tap must not deliver twice.</summary>
    private readonly HashSet<int> _underWay = [];

    private FriendErrandsCollectionModel Boards => _modelCache.Get<FriendErrandsCollectionModel>();

    private FriendErrandsResourceLink Fallback =>
        _resourceLinkingService.Get<FriendErrandsResourceLink>(ResourceLinkingService.DefaultKey)!;

    public virtual void Initialize()
    {
        // Each subscription here needs its counterpart in Dispose.
        _messageBroker.Sub<FriendListModel>(OnFriendsChanged);
        _messageBroker.Sub<FeatureFlagUnlockedEvent>(OnFeatureUnlocked);
    }

    public virtual void Dispose()
    {
        _messageBroker.Unsubscribe<FriendListModel>(OnFriendsChanged);
        _messageBroker.Unsubscribe<FeatureFlagUnlockedEvent>(OnFeatureUnlocked);
    }

    public bool IsEnabled() => _featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.friend_errands);

    public bool IsUnlocked() => _featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.friend_errands);

    public bool IsEnabledAndUnlocked() => IsEnabled() && IsUnlocked();

    /// <summary>
    /// Having friends is enough to show the building before the feature is unlocked, so visible
    /// does not mean usable.
    /// </summary>
    public virtual bool ShouldShowBuilding() => IsEnabled() && (IsUnlocked() || _friendListService.HasFriends());

    /// <summary>Whether the lessons about them may begin.</summary>
    public bool AreOpen() =>
        IsEnabledAndUnlocked()
        && _featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.coop_challenges)
        && _modelCache.Get<CharacterModel>().StoryProgress >= StoryPoints.ForErrands;

    /// <summary>
    /// The result says only that a request was sent; the errands themselves arrive later through
    /// the cache.
    /// </summary>
    public bool TryRequestFriendErrandList()
    {
        if (!IsEnabledAndUnlocked())
            return false;

        _networkManager.SendMessage(RequestMapping.errandtraderList(new() { type = ErrandTypeSocial }));
        return true;
    }

    /// <summary>
    /// Ask this first where a missing board is normal, because GetBoard logs an error for it.
    /// </summary>
    public bool HasBoard() => Boards.FriendErrandsCollection.ContainsKey(ErrandTypeSocial);

    /// <summary>
    /// Empty without a board, so callers can search it without a null check.
    /// </summary>
    public List<FriendErrandSlot> GetFriendErrandSlots() => GetBoard()?.FriendErrandSlots ?? [];

    public int GetRefreshCost() => GetBoard()?.FriendErrandDefinition.RefreshCost ?? 0;

    /// <summary>Negative once the time has passed.</summary>
    public TimeSpan GetRefreshTime() => GetBoard()?.NextRefreshTime - _timeManager.GetCurrentClientTime() ?? TimeSpan.Zero;

    /// <returns>Whether it was paid for.</returns>
    public bool RefreshFriendErrands(string traderType)
    {
        // If the payment fails, no request is sent and the board stays as it is.
        if (!_currencyService.PayWithPremium(GetRefreshCost()))
            return false;

        AskForNewErrands(RequestMapping.errandtraderRefresh(new() { type = traderType }));
        return true;
    }

    /// <summary>The caller has shown a video.</summary>
    public void RefreshFriendErrandsFree(string traderType) =>
        AskForNewErrands(RequestMapping.errandtraderRefreshFree(new() { type = traderType }));

    /// <summary>Two demands for the same thing add up; an empty one asks for nothing.</summary>
    public bool IsFriendErrandFulfillable(int slotId) =>
        GetOffer(slotId) is { IsSoldOut: false } offer
        && GetAmountsDue(offer) is { Count: > 0 } due
        && due.All(item => _inventoryService.GetInventoryItemAmount(item.Key) >= item.Value);

    /// <summary>Nothing changes until the server has agreed.</summary>
    public void CompleteFriendErrand(int slotId)
    {
        // Checked again on the tap, as the inventory may have changed since the row was drawn.
        if (!IsFriendErrandFulfillable(slotId))
        {
            LoggingService.LogError($"Friend errands can't be completed for slot id : {slotId}");
            return;
        }

        // Held on to until the answer, so that the settlement uses the demands and rewards that
        // were sent for, even if the slot has received another offer by then.
        var offer = GetOffer(slotId)!;
        // Add returns false for a slot that is still waiting, and the tap is ignored. Either
        // answer removes the slot again, so a refused delivery can be retried.
        if (_underWay.Add(slotId))
            _networkManager.SendMessage(RequestMapping.errandtraderBuy(new() { id = slotId }), OnAccepted, Forget);

        void Forget() => _underWay.Remove(slotId);

        void OnAccepted()
        {
            Forget();
            offer.IsSoldOut = true;

            // A list that was asked for earlier may have replaced the slots meanwhile.
            GetOffer(slotId)?.IsSoldOut = true;
            Settle(offer);
        }
    }

    /// <summary>
    /// The list of needed friends goes by the slot's position and not its id. With slots 11, 12 and
    /// 13 and needs of 0, 5 and 10, slot 12 is at index 1 and gives 5. An unknown slot gives index
    /// -1, for which ElementAtOrDefault returns 0.
    /// </summary>
    public int GetRequiredFriendCountToUnlock(int slotId) => GetBoard() is { } board
        ? board.FriendErrandDefinition.FriendsNeededPerSlot
            .ElementAtOrDefault(board.FriendErrandSlots.FindIndex(slot => slot.SlotId == slotId))
        : 0;

    /// <summary>
    /// Tries the asker's social network picture first, then the portrait drawn from their
    /// equipment. The fallback sprite is for offers without a partner.
    /// </summary>
    public Sprite? GetProfileSprite(int slotId) => GetOffer(slotId)?.CoopPartner is { } asker
        ? _facebookService.GetSprite(_friendListService.FindById(asker.Id)?.SocialInfo.SocialId)
            ?? _friendListService.GetPortrait(asker.Id, asker.Equipment)
        : Fallback.FallbackProfileSprite;

    public string GetProfileName(int slotId) => GetOffer(slotId)?.CoopPartner?.CharacterName ?? Fallback.FallbackProfileName;

    /// <summary>The friend at the camp's building, or the stranger who stands in for one.</summary>
    public Sprite? GetClerkPortrait()
    {
        var friend = GetCoopPartnerForCampBuilding();
        return _friendListService.GetPortrait(friend?.Id ?? 0, friend?.Equipment);
    }

    /// <summary>One friend for each day; none without friends, though the device may remember another account's.</summary>
    public virtual CoopPartnerModel? GetCoopPartnerForCampBuilding()
    {
        var building = _modelCache.Get<FriendErrandsBuildingModel>();
        var now = _timeManager.GetCurrentServerTime();
        // Someone who has been removed from the friend list is replaced at once, even if the day
        // is not over.
        bool isStillFriend = _friendListService.FindById(building.CurrentCoopPartner?.Id ?? 0) is not null;
        if (isStillFriend && !building.IsOutdated(now))
            return building.CurrentCoopPartner;

        // Null if there is no friend to draw. The time and the choice are saved together, so a
        // chosen friend can be kept across a restart.
        building.CurrentCoopPartner = _friendListService.GetRandomFriend()?.ToCoopPartner();
        building.UpdateTime = now;
        _configurationService.SaveXml(building);
        return building.CurrentCoopPartner;
    }

    /// <summary>The screen clears its board and waits, so after a refusal it is given the old errands again.</summary>
    private void AskForNewErrands(NetworkRequest request) =>
        _networkManager.SendMessage(request, null, () => _messageBroker.Pub(Boards));

    private void OnFriendsChanged(FriendListModel friends) => TryRequestFriendErrandList();

    /// <summary>
    /// Runs for whichever feature was unlocked; TryRequestFriendErrandList sends nothing unless the
    /// errands themselves are open.
    /// </summary>
    private void OnFeatureUnlocked(FeatureFlagUnlockedEvent feature) => TryRequestFriendErrandList();

    private FriendErrandsModel? GetBoard()
    {
        if (!Boards.FriendErrandsCollection.TryGetValue(ErrandTypeSocial, out var board))
            LoggingService.LogError("No Social Friend Errand Model found.");
        return board;
    }

    /// <summary>
    /// Null for an unknown slot as well as for a slot without an offer.
    /// </summary>
    private FriendErrandOffer? GetOffer(int slotId) => GetFriendErrandSlots().Find(slot => slot.SlotId == slotId)?.Offer;

    /// <summary>
    /// Totals by item type, used both for the check and for the removal, so that exactly what was
    /// checked is taken. Demands for 3 and 4 of one item become a single entry of 7.
    /// </summary>
    private Dictionary<string, int> GetAmountsDue(FriendErrandOffer offer) =>
        _requiredItemsService.CalculateRequiredIngredients(offer.Demands.Where(demand => demand.Count > 0));

    /// <summary>The first reward is shells, the second co-op coins.</summary>
    private void Settle(FriendErrandOffer offer)
    {
        // Matches one reward or more, while the next pattern needs at least two, so an offer with
        // a single reward spawns shells only.
        if (offer.CurrencyRewards is [var shells, ..])
            _lootFeedbackService.SpawnShells(shells.Amount);
        if (offer.CurrencyRewards is [_, var coins, ..])
            _lootFeedbackService.SpawnCoopCoins(coins.Amount);
        // Receives the whole list, including rewards beyond the second, which get no feedback
        // above.
        _currencyService.AddCurrencies(offer.CurrencyRewards);

        foreach (var (type, amount) in GetAmountsDue(offer))
        {
            // The amount may be spread over backpack and camp, so both are handed over.
            _inventoryService.RemoveItemFromInventories(
                _modelCache.Get<BalancingModel>().GetItem(type), amount,
                _modelCache.Get<InventoryModel>(), _modelCache.Get<CampInventoryModel>());
        }
        // Comes last because the redraw counts the items held, which must already be reduced.
        _messageBroker.Pub(Boards);
    }
}
