/*
 * Offers a connect button while the player is not logged in to the friends network. Init sets it
 * up, and a successful login reloads the friend list that holds this part.
 */
namespace ORV.Views;

/// <summary>A part of the friend list that invites the player to join the friends network.</summary>
public abstract class BaseSocialConnectSubView : Component
{
    public Text Text = null!;
    public Button ConnectButton = null!;
    public Text ConnectButtonText = null!;

    [Inject] protected readonly LocalizationService LocalizationService = null!;
    [Inject] protected readonly FacebookService FacebookService = null!;

    public FriendListView? Parent { get; private set; }

    public virtual void Init(FriendListView parent)
    {
        ConnectButton.GameObject.SetActive(!FacebookService.IsLoggedIntoFacebook());
        if (!ConnectButton.GameObject.ActiveSelf)
            return;

        Parent = parent;
        ConnectButtonText.Value = LocalizationService.GetTranslation("Friends.Connect");
        ConnectButton.OnClick.SetListener(() => FacebookService.LoginToFacebook(OnLogin));
    }

    private void OnLogin(bool success)
    {
        // The answer waits for the player and the server, so the list may be gone or hidden by
        // then and must not be reloaded.
        if (success && Parent.Exists() && Parent.IsActiveAndEnabled)
            Parent.ReloadView();
    }
}
