namespace ORV.Views;

/// <summary>A friend who can be taken into a challenge.</summary>
public sealed class CoopPartnerEntrySubView : FriendCard
{
    public CoopPartnerEntrySubView Init(FriendListModel.Friend friend, Action<FriendListModel.Friend> select)
    {
        ShowPerson(friend);
        ConfirmButtonText.Value = LocalizationService.GetTranslation("CoopList.Select");
        ConfirmButton.OnClick.SetListener(() => select(friend));
        return this;
    }
}
