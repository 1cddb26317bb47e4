/*
 * Logs the player in to the friends network and ties that login to the game account. A successful
 * login stores the user id and sends it to the server, whose reply comes as one of three broker
 * signals: the linked account was found, the credentials were rejected, or the login failed. A
 * rejection leads to an attempt to link the current account. Meanwhile the picture, name and
 * friends are fetched, and changes to names and friends are announced with FacebookDataChanged. A
 * refused link or failed login ends in a full logout.
 */
using System.Text.Json.Nodes;
using ORV.Rules;

namespace ORV.Services;

/// <summary>Links the account to the friends network, and brings the names and pictures of the player's acquaintances.</summary>
public class FacebookService
{
    private static readonly string[] ReadPermissions = ["user_friends"];

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly CredentialsService _credentialsService = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly AuthService _authService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly CastawayCircle _network = null!;
    [Inject] private readonly SocialPictures _pictures = null!;

    /// <summary>
    /// Waits here from the request until the login's outcome is known, since that may be several
    /// messages later.
    /// </summary>
    private Action<bool>? _facebookLoginCompletedCallback;

    private PlayerCredentialsModel Credentials => _modelCache.Get<PlayerCredentialsModel>();

    private PlayerAccountListModel Accounts => _modelCache.Get<PlayerAccountListModel>();

    /// <param name="callback">
    /// Gets true if the login has led to an account that was linked before. A first link ends in <see cref="FbConnectSuccess"/>.
    /// </param>
    public virtual void LoginToFacebook(Action<bool>? callback = null)
    {
        // The second call, made once the network is ready, passes no callback; this keeps the one
        // from the first call.
        _facebookLoginCompletedCallback = callback ?? _facebookLoginCompletedCallback;
        if (!_network.IsInitialized)
            _network.Init(() => LoginToFacebook());
        else if (!_network.IsLoggedIn)
            _network.LogInWithReadPermissions(ReadPermissions, FacebookLoginCompleted);
    }

    public virtual bool IsEnabled() => _featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.facebook);

    public virtual void InviteFacebookFriend() => _network.AppRequest(
        "Join me in survival and discovery on a crazy island with a funky didarura ^_^", "Surviving is easier together");

    /// <summary>
    /// The id is recorded and saved before the request goes out. The player is the requester, and
    /// the friend the one who accepts.
    /// </summary>
    public virtual void AddFacebookFriendAsGameFriend(string id, string friendName)
    {
        Accounts.AddSentFbRequest(id);
        _configurationService.SaveJson(Accounts);
        _messageBroker.Pub(RequestMapping.friendRequestSocial(new()
        {
            identifier = id,
            network = Proto.SocialNetwork.FACEBOOK,
            social_name_requester = Credentials.FacebookUsername,
            social_name_accepter = friendName,
        }));
    }

    public virtual void ShareOnFacebook()
    {
        string page = _modelCache.Get<NetworkConfigurationModel>().MasterUrl ?? "";
        _network.ShareLink(page, "Awesome!", "Funky survival multiplayer on mobile", page);
    }

    /// <summary>
    /// Clears the login, the saved id, the friends and the pictures before anything is published,
    /// so that listeners who read the models find them already cleared.
    /// </summary>
    public virtual void LogoutFacebook()
    {
        _network.LogOut();
        Credentials.FacebookUserId = "";
        _credentialsService.SaveCredentials();
        Accounts.FacebookFriends = [];
        _configurationService.SaveJson(Accounts);
        _pictures.DeleteAll();
        _messageBroker.Pub(Credentials);
        _messageBroker.Pub(new FacebookDataChanged());
    }

    public virtual bool IsLoggedIntoFacebook() => _network.IsLoggedIn;

    /// <summary>
    /// Goes by the id saved in the credentials, whereas IsLoggedIntoFacebook asks the network
    /// itself.
    /// </summary>
    public virtual bool HasLinkedFb() => !string.IsNullOrEmpty(Credentials.FacebookUserId);

    public Sprite? GetSprite(string? socialId) => _pictures.GetSprite(socialId);

    /// <summary>False, with the image left alone, if no picture is saved.</summary>
    public bool SetImage(Image image, string? socialId)
    {
        if (GetSprite(socialId) is not { } sprite)
            return false;

        image.Sprite = sprite;
        return true;
    }

    public void GetFriendImage(string socialId)
    {
        _pictures.Enqueue(socialId);
        _pictures.UpdateNewFriendImages();
    }

    private void FacebookLoginCompleted(LoginResult result)
    {
        // Success takes all three: no error text, not cancelled, and a token.
        if (result is not { Error: null or "", Cancelled: false, AccessToken: { } token })
        {
            Credentials.FacebookUserId = "";
            // Cancelling clears the id and reports false like a failure, but it is the player's
            // choice and so is not logged as an error.
            if (!result.Cancelled)
                LoggingService.LogError($"Fb Login failed: {result.Error}");
            _credentialsService.SaveCredentials();
            TriggerFacebookLoginCompleteCallback(false);
            return;
        }

        // If the id is the one already saved, the server is not asked again and just the data
        // below is refreshed.
        if (Credentials.FacebookUserId != token.UserId)
        {
            Credentials.FacebookUserId = token.UserId;
            _credentialsService.SaveCredentials();
            // Old subscriptions go first, so that a second attempt does not have its answer
            // handled twice. The new ones come before the message is published, so that no answer
            // can slip by.
            StopAwaitingLogin();
            _messageBroker.Sub<SocialLoginComplete>(OnSocialLoginComplete);
            _messageBroker.Sub<InvalidCredentialsError>(OnInvalidCredsTryAddingSocialConnection);
            _messageBroker.Sub<LoginFailed>(OnLoginFailed);
            _messageBroker.Pub(new SocialLoginMessage(token.UserId, SocialNetwork.FACEBOOK, token.TokenString));
        }
        // Does not wait for the server's reply. Should that be a refusal, the logout throws away
        // what has been fetched.
        GetFbDataAndFriends();
    }

    /// <summary>A later rejection of some other login must not be taken for the answer to this one.</summary>
    private void StopAwaitingLogin()
    {
        _messageBroker.Unsubscribe<SocialLoginComplete>(OnSocialLoginComplete);
        _messageBroker.Unsubscribe<InvalidCredentialsError>(OnInvalidCredsTryAddingSocialConnection);
        _messageBroker.Unsubscribe<LoginFailed>(OnLoginFailed);
    }

    private void OnSocialLoginComplete(SocialLoginComplete signal)
    {
        StopAwaitingLogin();
        TriggerFacebookLoginCompleteCallback(true);
    }

    private void TriggerFacebookLoginCompleteCallback(bool success)
    {
        // Taken out of the field before it is called, so it runs once for a login, and a callback
        // that starts another login can leave its own here.
        var callback = _facebookLoginCompletedCallback;
        _facebookLoginCompletedCallback = null;
        callback?.Invoke(success);
    }

    /// <summary>
    /// The rejection is taken to mean that this id has no account yet, so the id is linked to the
    /// current one. If that works, the character is loaded again and FbConnectSuccess goes out; if
    /// not, StayOutside undoes the login.
    /// </summary>
    private void OnInvalidCredsTryAddingSocialConnection(InvalidCredentialsError error)
    {
        StopAwaitingLogin();
        var link = new Proto.SocialConnect { identifier = Credentials.FacebookUserId, network = Proto.SocialNetwork.FACEBOOK };
        _networkManager.SendMessage(RequestMapping.settingsSocialConnect(link), OnLinked, StayOutside);

        void OnLinked()
        {
            _messageBroker.Pub(RequestMapping.characterLoad());
            _messageBroker.Pub(new FbConnectSuccess());
        }
    }

    /// <summary>The server has neither linked the account nor found the linked one.</summary>
    private void OnLoginFailed(LoginFailed failure)
    {
        // A failure of some other kind of login is ignored, and the wait goes on.
        if (_authService.IsFaceBookLogin)
            StayOutside();
    }

    private void StayOutside()
    {
        StopAwaitingLogin();
        // The logout comes before the callback, so the caller already finds the player logged out.
        LogoutFacebook();
        TriggerFacebookLoginCompleteCallback(false);
    }

    /// <summary>
    /// The picture and the name are asked for just when they are missing, the friends each time, as
    /// new ones may have joined.
    /// </summary>
    private void GetFbDataAndFriends()
    {
        if (!_pictures.Has(Credentials.FacebookUserId))
            _network.Get("me" + SocialPictures.PathSuffix, OnFacebookProfileImage);
        if (string.IsNullOrEmpty(Credentials.FacebookUsername))
            _network.Get("me?fields=first_name", OnFacebookProfileData);
        _network.Get("me/friends", OnFacebookFriendsData);
    }

    private void OnFacebookProfileImage(GraphResult answer)
    {
        // The id is read when the answer arrives, and a logout may have cleared it by then, so it
        // is checked before it names a saved picture.
        if (answer.Picture is { } picture && SocialTokens.IsId(Credentials.FacebookUserId))
            _pictures.Save(Credentials.FacebookUserId, picture);
    }

    private void OnFacebookProfileData(GraphResult answer)
    {
        if (answer.Fields?["first_name"] is not { } name)
            return;

        Credentials.FacebookUsername = name.ToString();
        _messageBroker.Pub(Credentials);
        _messageBroker.Pub(new FacebookDataChanged());
    }

    /// <summary>Those who are known stay as they are, also if the answer lacks them.</summary>
    private void OnFacebookFriendsData(GraphResult answer)
    {
        if (answer.Fields?["data"] is not JsonArray entries)
            return;

        var friends = Accounts.FacebookFriends;
        foreach (var entry in entries)
        {
            string? id = entry?["id"]?.ToString();
            // Passes over entries without a proper id and friends already known. As the list grows
            // inside the loop, this also catches an id that occurs twice in one answer.
            if (!SocialTokens.IsId(id) || friends.Exists(friend => friend.FacebookId == id))
                continue;

            // The interpolation turns a missing name into an empty string.
            friends.Add(new FriendListModel.Friend { FacebookId = id, TavrinName = $"{entry!["name"]}" });
            _pictures.Enqueue(id);
        }

        // Saving, announcing and fetching pictures happen once after the loop, not for each
        // friend.
        _configurationService.SaveJson(Accounts);
        _messageBroker.Pub(new FacebookDataChanged());
        _pictures.UpdateNewFriendImages();
    }
}
