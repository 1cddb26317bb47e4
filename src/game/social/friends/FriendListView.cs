/*
 * Shows one of four lists in a single scroll area, with rows taken from a pool. A tab's action
 * goes through SwitchTab, which clears the screen, asks a List method for the heading and one fill
 * action per row, and starts FillRows to run those actions over several frames. Nothing is listed
 * until the first FriendListModel arrives after opening. From then on, model changes, Facebook
 * changes and departing rows lead to a reload only when both counters, for running animations and
 * for pending requests, are back at 0.
 */
using ORV.Helpers;
using static ORV.Models.FriendListModel;

namespace ORV.Views;

/// <summary>The ranking, the player's friends, and the requests in both directions, each behind a tab.</summary>
public sealed class FriendListView : BaseView
{
    /// <summary>What the server gives for the first link to the friends network.</summary>
    public const int SocialConnectDiamondAmount = 50;

    /// <summary>
    /// Rows filled before FillRows waits for the next frame; 14 entries pause after the 6th and the
    /// 12th.
    /// </summary>
    private const int EntriesPerTick = 6;

    public Text Headline = null!;
    public Button CloseButton = null!;
    public GameObject PointsBox = null!;
    public Text PointsText = null!;
    public ScrollArea ScrollView = null!;
    public ObjectPool FriendContainer = null!;
    public SmallSocialContainerSubview SmallSocialContainer = null!;
    public BigSocialContainerSubview BigSocialContainer = null!;
    public GameObject NoContent = null!;
    public Text NoContentText = null!;
    public TabHighlightComponent Tabs = null!;
    public HighlightTab RankingTab = null!;
    public HighlightTab FriendsTab = null!;
    public HighlightTab ReceivedTab = null!;
    public HighlightTab SentTab = null!;
    public HudNotification RequestNotification = null!;
    public VerticalScrollRectElementActivator RowActivator = null!;

    [Inject] private readonly FriendListService _friendListService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;
    [Inject] private readonly FacebookService _facebookService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;

    /// <summary>
    /// Rows now taken from the pool, in display order. A row must leave this list whenever it goes
    /// back to the pool, or it would be filled while somebody else uses it.
    /// </summary>
    private readonly List<FriendSubView> _rows = [];
    private Routine? _filling;
    private int _runningAnimationCount;
    /// <summary>
    /// Goes up when a row's action starts and down by one with each FriendListModel change,
    /// whatever caused that change.
    /// </summary>
    private int _pendingRequests;
    /// <summary>
    /// True from opening until the first model change; meanwhile SwitchTab and ReloadView do
    /// nothing.
    /// </summary>
    private bool _isInitiallyRequestingFriendList;

    private int PlayerId => ModelCache.Get<PlayerCredentialsModel>().PlayerId;

    public override void OnScreenShow()
    {
        // Rows still leaving when the screen was last closed are released below and may never
        // report back, so old counts would block reloading.
        _runningAnimationCount = _pendingRequests = 0;
        _isInitiallyRequestingFriendList = true;
        ResetContainers();
        ReleaseRows(from: 0);
        _friendListService.RequestFriendlist();
        _connection.RequireBackend();

        Headline.Value = Translate("Friends.Headline");
        Subscribe<FriendListModel>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.Friendslist))
            .BindModelChangeAction(OnFriendsChanged);
        Subscribe<IndicatorsModel>().BindModelChangeAction(UpdateBadge).Finish();
        Listen<FacebookDataChanged>(_ => ReloadOnceAtRest());
        Listen<FbConnectSuccess>(OnConnected);
        RankingTab.SetAction(() => SwitchTab(ListRanking));
        FriendsTab.SetAction(() => SwitchTab(ListFriends));
        ReceivedTab.SetAction(() => SwitchTab(ListReceived));
        SentTab.SetAction(() => SwitchTab(ListSent));
        Tabs.SelectTab(FriendsTab);
        _friendListService.CheckAndRequestFriendlist();
    }

    /// <summary>
    /// The screen can close before the list has come, in which case OnFriendsChanged has not yet
    /// taken the spinner down.
    /// </summary>
    public override void OnScreenHide() => UiService.SetSpinnerVisible(false);

    public void ReloadView()
    {
        if (_isInitiallyRequestingFriendList)
            return;

        Tabs.Reload();
        UpdateBadge(ModelCache.Get<IndicatorsModel>());
    }

    public void OnAnimationStartedCallback(FriendSubView row)
    {
        // Both counters rise together but fall separately: this one when the row's animation ends,
        // the other when a changed friend list comes in. Either may happen first, and the later of
        // the two triggers the reload.
        _runningAnimationCount++;
        _pendingRequests++;
    }

    public void OnAnimationEndedCallback(FriendSubView row)
    {
        // The row is given up before the reload, so FillRows cannot pick it from the list and show
        // it again while it is back in the pool.
        _rows.Remove(row);
        FriendContainer.ReleasePooled(row.GameObject);
        // SwitchTab may have zeroed the count while this row was leaving. Without the floor it
        // would drop to -1, and the test for 0 in ReloadOnceAtRest would fail.
        _runningAnimationCount = Math.Max(0, _runningAnimationCount - 1);
        ReloadOnceAtRest();
    }

    private void OnFriendsChanged(FriendListModel friends)
    {
        if (_isInitiallyRequestingFriendList)
            UiService.SetSpinnerVisible(false);
        // Must be cleared before ReloadOnceAtRest, since ReloadView returns early while it is set.
        _isInitiallyRequestingFriendList = false;
        _pendingRequests = Math.Max(0, _pendingRequests - 1);
        ReloadOnceAtRest();
    }

    /// <summary>Not while a row is leaving, or the server has yet to hear of it.</summary>
    private void ReloadOnceAtRest()
    {
        if (_pendingRequests == 0 && _runningAnimationCount == 0)
            ReloadView();
    }

    private void UpdateBadge(IndicatorsModel indicators) => RequestNotification.SetAmount(indicators.NewFriendRequestCount);

    private void OnConnected(FbConnectSuccess signal)
    {
        _lootFeedbackService.SpawnConnectionGift(SocialConnectDiamondAmount);
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.XPIndicator);
    }

    /// <param name="list">Writes the tab's heading, and gives what fills each of its rows.</param>
    private void SwitchTab(Func<List<Action<FriendSubView>>> list)
    {
        if (_isInitiallyRequestingFriendList)
            return;

        // A row that is filled anew never reports the end of its leaving.
        _runningAnimationCount = 0;
        // A filling still under way would go on writing the previous tab's entries into the same
        // rows.
        _filling?.Stop();
        ScrollView.StopMovement();
        ScrollView.VerticalPosition = 1;
        // Comes before list(), because ListRanking and ListFriends switch on boxes that this
        // switches off.
        ResetContainers();
        var entries = list();
        ScrollView.GameObject.SetActive(entries.Count > 0);
        // Read after list(), which decides whether the big social container stands in for the
        // empty-list text.
        NoContent.SetActive(entries.Count == 0 && !BigSocialContainer.GameObject.ActiveSelf);
        NoContentText.Value = Translate("Friends.NoContent");
        _filling = StartRoutine(FillRows(entries));
    }

    private void ResetContainers()
    {
        ScrollView.GameObject.SetActive(true);
        BigSocialContainer.GameObject.SetActive(false);
        NoContent.SetActive(false);
        PointsBox.SetActive(false);
        SmallSocialContainer.GameObject.SetActive(CanConnect());
        SmallSocialContainer.Init(this);
    }

    /// <summary>
    /// Decides whether an invitation to connect is shown: Facebook must be enabled and the player
    /// not yet logged in.
    /// </summary>
    private bool CanConnect() => _facebookService.IsEnabled() && !_facebookService.IsLoggedIntoFacebook();

    private List<Action<FriendSubView>> ListRanking()
    {
        Headline.Value = Translate("Friends.Ranking");
        PointsBox.SetActive(true);
        PointsText.Value = $"{ModelCache.Get<CharacterModel>().RankingPoints}";
        // The rank is the place in the model's own order, so equal points still get different
        // ranks. These rows offer no buttons, as Init hides them and nothing is offered
        // afterwards.
        return Entries(ModelCache.Get<FriendListModel>().Ranking, (row, friend, rank) => Ranked(row, friend, rank));
    }

    private List<Action<FriendSubView>> ListFriends()
    {
        var friends = _friendListService.GetFriends();
        // Two digits at least, so 3 friends of 20 read "03 / 20". The player's own row, added
        // below, is not counted.
        Headline.Value = $"{Translate("Friends.Headline")}     {friends.Count:D2} / {_friendListService.GetFriendLimit():D2}";
        if (friends.Count > 0)
        {
            // The player is ranked among the friends by the order that Friend itself defines.
            // Append makes a new sequence and leaves the model's list as it is.
            var everybody = friends.Append(new Friend(PlayerId, ModelCache.Get<CharacterModel>())).Order();
            return Entries(everybody, (row, friend, rank) => Ranked(row, friend, rank).AsNormalFriend(friend));
        }

        // Without friends the player's own row is left out too, and the big container replaces the
        // small one if connecting is possible. Otherwise SwitchTab shows the empty-list text.
        SmallSocialContainer.GameObject.SetActive(false);
        BigSocialContainer.GameObject.SetActive(CanConnect());
        BigSocialContainer.Init(this);
        return [];
    }

    private List<Action<FriendSubView>> ListReceived()
    {
        var requests = _friendListService.GetFriendRequestsFromOthers();
        // Opening the tab is what counts as seeing the requests. The local count is zeroed and
        // published as well, so that the badge clears through UpdateBadge without waiting for an
        // answer.
        _newsFeedService.SetFriendRequestsSeen(requests.ConvertAll(request => request.Id));
        var indicators = ModelCache.Get<IndicatorsModel>();
        indicators.NewFriendRequestCount = 0;
        MessageBroker.Pub(indicators);
        Headline.Value = NameUnlessFull("Friends.PendingRequests");
        return Entries(
            requests.OrderBy(request => request.From),
            (row, request, _) => Unranked(row, request.From).AsReceivedRequest(request, !_friendListService.IsFull()));
    }

    private List<Action<FriendSubView>> ListSent()
    {
        // Drops Facebook friends who are already friends or appear in a request, so that nobody is
        // listed for a second invitation.
        var known = _friendListService.GetFriendFacebookIds();
        var unasked = ModelCache.Get<PlayerAccountListModel>().FacebookFriends
            .FindAll(friend => !known.Contains(friend.FacebookId!));
        Headline.Value = NameUnlessFull("Friends.Requests");
        // Open requests come first, then those who can still be invited. Places start again at 1
        // in the second group, but both fill actions ignore them.
        return
        [
            .. Entries(
                _friendListService.GetFriendRequestsSentByPlayer().OrderBy(request => request.To),
                (row, request, _) => Unranked(row, request.To).AsSentRequest(request)),
            .. Entries(
                unasked, (row, friend, _) => Unranked(row, friend).AsFacebookFriendRequest(friend, !_friendListService.IsFull())),
        ];
    }

    /// <summary>Nobody can be accepted or invited then, and their buttons are grey.</summary>
    private string NameUnlessFull(string headlineKey) => Translate(_friendListService.IsFull() ? "Friends.Full" : headlineKey);

    /// <param name="fill">Gets a row, its item, and the item's place counted from 1.</param>
    private static List<Action<FriendSubView>> Entries<T>(IEnumerable<T> items, Action<FriendSubView, T, int> fill) =>
        [.. items.Select<T, Action<FriendSubView>>((item, index) => row => fill(row, item, index + 1))];

    /// <summary>
    /// The player's own row is told apart by id, which makes Init mark it and keeps its buttons
    /// hidden.
    /// </summary>
    private FriendSubView Ranked(FriendSubView row, Friend friend, int rank) =>
        row.Init(friend, rank, friend.TavrinId == PlayerId);

    private static FriendSubView Unranked(FriendSubView row, Friend friend) =>
        row.Init(friend, FriendSubView.NoRank, yourself: false);

    private IEnumerator<Wait> FillRows(List<Action<FriendSubView>> entries)
    {
        // Only the surplus is released; the remaining rows are filled anew in place, which saves
        // trips to the pool.
        ReleaseRows(from: entries.Count);
        foreach (var (index, fill) in entries.Index())
        {
            if (index >= _rows.Count)
                _rows.Add(FriendContainer.AcquirePooled().RequireComponent<FriendSubView>());
            // A row can leave during the wait between frames and shorten the list. With 5 rows
            // left at index 6, one is added and the index is held to 5, the new last row.
            var row = _rows[Math.Min(index, _rows.Count - 1)];
            row.Transform.SetSiblingIndex(index);
            row.RequireComponent<GameObjectActivator>().SetActive(true);
            fill(row);
            // Has to follow fill, because Init clears the callbacks.
            row.SetAnimationCallbacks(OnAnimationStartedCallback, OnAnimationEndedCallback);
            if ((index + 1) % EntriesPerTick == 0)
                yield return Wait.NextFrame;
        }
        if (entries.Count > 0)
            RowActivator.Init();
    }

    private void ReleaseRows(int from)
    {
        // Works from the end, so no index shifts: 8 rows with from 5 release 7, 6 and 5. From 0
        // releases them all.
        for (; _rows.Count > from; _rows.RemoveAt(_rows.Count - 1))
            FriendContainer.ReleasePooled(_rows[^1].GameObject);
    }
}
