/*
 * Shows friends, errands and the inbox over the map, with content that comes through services and
 * models. ShowThen opens the screen, lets it settle, runs a change and waits again, so the samples
 * differ mainly in the change they pass. By then the screen is already up, so a change clicks in
 * the view, or edits a model and then publishes it or reloads the view. CutOffServer serves the
 * samples in which a screen waits for an answer.
 */
using static ORV.Models.InboxModel.InboxMessage;

namespace ORV.Samples;

/// <summary>A screen over the map whose content the server sends.</summary>
public abstract class SocialSample(ScreenType screen) : ItemSample(screen)
{
    protected FriendListModel Friends => Models.Get<FriendListModel>();

    protected IEnumerator<Wait> ShowThen(Action change)
    {
        yield return Wait.For(ShowOverMap(() => null));
        yield return Wait.Seconds(0.5f);
        // Runs half a second after the screen is up, so a change may look up the view and click in
        // it.
        change();
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>
    /// CutOffServer stands where ShowThen passes a function that returns null, so it is part of
    /// showing the screen and not a later change.
    /// </summary>
    protected IEnumerator<Wait> ShowUnanswered() => ShowOverMap(CutOffServer);
}

/// <summary>The four tabs, and a player without friends.</summary>
public sealed class FriendslistSample() : SocialSample(ScreenType.Friendslist)
{
    private FriendListView List => View<FriendListView>();

    public IEnumerator<Wait> Full() => ShowThen(() => { });

    public IEnumerator<Wait> Ranking() => ShowThen(() => List.RankingTab.UiClick());

    public IEnumerator<Wait> Received() => ShowThen(() => List.ReceivedTab.UiClick());

    public IEnumerator<Wait> NoRoom() => ShowThen(() =>
    {
        // Set before the click, so the limit is already 0 when the tab opens.
        Models.Get<BalancingModel>().BaseFriendLimit = 0;
        List.ReceivedTab.UiClick();
    });

    public IEnumerator<Wait> Sent() => ShowThen(() =>
    {
        Get<FriendListService>().SendRequest(9007);
        Models.Get<PlayerAccountListModel>().FacebookFriends.Add(new() { FacebookId = "circle_noor", TavrinName = "Noor" });
        List.SentTab.UiClick();
    });

    public IEnumerator<Wait> NothingSent() => ShowThen(() => List.SentTab.UiClick());

    public IEnumerator<Wait> Empty() => ShowThen(() =>
    {
        Friends.Friends.Clear();
        // The view is already up, so it is told to load again from the emptied list.
        List.ReloadView();
    });
}

/// <summary>Errands in each of their states, and the board before the server has answered.</summary>
public sealed class FriendErrandsSample() : SocialSample(ScreenType.FriendErrands)
{
    public IEnumerator<Wait> Full() => ShowThen(() =>
    {
        // ConvertAll builds a new list, but of the same offer objects, so the edits below reach
        // the slots. At least three slots with an offer are needed.
        var offers = Get<FriendErrandsService>().GetFriendErrandSlots().ConvertAll(slot => slot.Offer!);
        offers[0].Demands = [Carry(Stack("MATERIAL_Rope", 3)), Carry(Stack("FOOD_Cake"))];
        offers[1].IsSpecialErrand = offers[2].IsSoldOut = true;
        Broker.Pub(Models.Get<FriendErrandsCollectionModel>());
    });

    public IEnumerator<Wait> Waiting() => ShowThen(() =>
    {
        // Cut off before the click, or the refresh could still get its answer and end the wait.
        CutOffServer();
        View<FriendErrandsScreen>().RefreshButton.OnClick.Invoke();
    });
}

/// <summary>A letter of every kind, none, and the wait for them.</summary>
public sealed class InboxSample() : SocialSample(ScreenType.Inbox)
{
    public IEnumerator<Wait> Full() => ShowThen(() =>
    {
        var inbox = Models.Get<InboxModel>();
        Add(MessageType.CoopReward, ["12,Pim,JOB;15,Yara,COC;16,Noor,COC"], Stack("CONSUMABLE_CoopCoin", 10));
        Add(MessageType.FriendRequest, ["Fennick"]);
        Add(MessageType.FriendRequest, ["Noor", "FACEBOOK", "circle_noor", "Noor"]);
        Add(MessageType.InventoryOverload, [], Stack("MATERIAL_Rope", 5), Stack("HANDS_ObsidianBlade"));
        Add(MessageType.WaterBonus, []);
        Add(MessageType.LoginReward, []);
        Add(MessageType.Purchase, []);
        Add(MessageType.System, ["<b>Storm</b> warning"]);
        // Index 1 is Fennick's request, provided the inbox started empty. It runs out in two and a
        // half hours.
        inbox.Messages[1].DateExpirationDate = Get<TimeManager>().GetCurrentServerTime().AddMinutes(150);
        Broker.Pub(inbox);

        // The count is read before the letter is added. From an empty inbox, the first letter gets
        // id 1 and the current time and is unread; the fifth gets id 5, a date four days back, and
        // is read.
        void Add(MessageType type, string[] content, params List<InventoryItemModel> items) => inbox.Messages.Add(new()
        {
            Id = inbox.Messages.Count + 1,
            Type = type,
            Content = content,
            Items = items,
            IsRead = inbox.Messages.Count > 3,
            DateCreated = Get<TimeManager>().GetCurrentServerTime().AddDays(-inbox.Messages.Count),
        });
    });

    public IEnumerator<Wait> Empty() => ShowThen(() => { });

    public IEnumerator<Wait> Waiting() => ShowUnanswered();
}
