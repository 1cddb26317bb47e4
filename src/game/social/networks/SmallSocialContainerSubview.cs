namespace ORV.Views;

/// <summary>The line below the friend list that tells where more friends are.</summary>
public sealed class SmallSocialContainerSubview : BaseSocialConnectSubView
{
    public GameObject ConnectContainer = null!;

    public override void Init(FriendListView parent)
    {
        ConnectContainer.SetActive(!FacebookService.IsLoggedIntoFacebook());
        Text.Value = LocalizationService.GetTranslation("Friends.ConnectToMoreFriends");
        base.Init(parent);
    }
}
