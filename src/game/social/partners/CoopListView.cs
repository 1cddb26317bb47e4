namespace ORV.Views;

/// <summary>All friends who are free for a challenge, to pick one from.</summary>
public sealed class CoopListView : BaseDataView<CoopListView.PopupData>
{
    public Button CloseButton = null!;
    public ObjectPool FriendEntryPool = null!;

    [Inject] private readonly JobService _jobService = null!;

    public void SelectFriend(FriendListModel.Friend friend)
    {
        ViewData?.FriendSelectedAction(friend.TavrinId);
        CloseScreen();
    }

    public void CloseScreen() => UiService.Hide(ScreenType.CoopList);

    protected override void OnScreenShow(PopupData? viewData)
    {
        Subscribe<UiService>().BindButton(CloseButton, CloseScreen);
        FriendEntryPool.Show<CoopPartnerEntrySubView, FriendListModel.Friend>(
            _jobService.GetAllAvailableFriends(),
            (row, friend) => row.Init(friend, SelectFriend).Highlight.SetActive(friend.TavrinId == viewData?.SelectedFriendId));
    }

    /// <summary>Who is chosen so far, and what hears the id of the new choice.</summary>
    public sealed record PopupData(int SelectedFriendId, Action<int> FriendSelectedAction);
}
