namespace ORV.Views;

/// <summary>Takes the place of the friend list while there is nobody in it.</summary>
public sealed class BigSocialContainerSubview : BaseSocialConnectSubView
{
    public Text HeadlineText = null!;
    public Text PremiumRewardText = null!;

    public override void Init(FriendListView parent)
    {
        Text.Value = LocalizationService.GetTranslation("Friends.NoFriendsConnectFb");
        HeadlineText.Value = LocalizationService.GetTranslation("Friends.NoFriendsConnectFbHeadline");
        PremiumRewardText.Value = LocalizationService.GetTranslation("Friends.NoFriendsConnectFbPremium");
        base.Init(parent);
    }
}
