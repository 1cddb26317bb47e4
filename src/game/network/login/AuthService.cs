using ORV.Proto;
using static ORV.Networking.RequestMapping;

namespace ORV.Networking;

/// <summary>Logs in: first at the master server, which names the account's game server, and then at that one.</summary>
public class AuthService(
    INetworkClient client,
    NetworkManager networkManager,
    CredentialsService credentials,
    MasterRequestFactory requests,
    ConfigurationService configurationService,
    ModelCache modelCache,
    ORVMessageBroker broker,
    UiService ui)
{
    private readonly ProtoSerializer _serializer = new();
    private readonly Queue<Action<bool>> _callbacks = [];
    private bool _isLoggingIn;
    private bool _hasSessionExpired;

    // Hears how a switch to another account went, once.
    private Action<bool>? _switched;

    // Who was playing before a login as somebody else that is still under way.
    private PlayerData? _previous;

    public bool IsFaceBookLogin { get; private set; }

    public bool IsGameCenterLogin { get; private set; }

    public bool IsSocialLogin => IsFaceBookLogin || IsGameCenterLogin;

    /// <summary>A login is under way, or has failed while somebody still waits for it.</summary>
    public bool IsLoginPending => _isLoggingIn || _callbacks.Count > 0;

    public void Initialize()
    {
        broker.Sub<Reauthenticate>(_ => Authenticate());
        broker.Sub<SocialLoginMessage>(message => Login(social: message));
    }

    /// <summary>Logs in with the given or the stored account, or as a new guest if this master server has none for us.</summary>
    /// <remarks>The callback outlives logins that fail: it is called by the next one that succeeds.</remarks>
    public virtual void Authenticate(Action<bool>? callback = null, PlayerData? account = null)
    {
        if (account is not null)
        {
            // The account that is asked for counts, even where another is the preferred one.
            _previous ??= credentials.GetActiveModel().ToPlayerData();
            Activate(account);
            Login(callback, changesPlayer: true);
            return;
        }

        if (_isLoggingIn)
            Remember(callback);
        else if (credentials.SetActiveCredentials())
            Login(callback);
        else
            Register(callback);
    }

    /// <summary>Logs whoever is playing in again; should a login as somebody else be under way, it may do instead.</summary>
    public void RenewSession(Action callback)
    {
        _hasSessionExpired = true;
        Authenticate(_ => callback());
    }

    /// <summary>Logs in with a name and token that may be mistyped.</summary>
    /// <param name="callback">Gets false if they are; whoever is playing still is, with the same session.</param>
    public void SwitchTo(PlayerData account, Action<bool> callback)
    {
        _switched = callback;
        Authenticate(account: account);
    }

    public virtual void Register(Action<bool>? callback = null)
    {
        IsFaceBookLogin = IsGameCenterLogin = false;
        AskMaster(Api.DirectPlay, MasterJson.Write(requests.CreateDeviceInfo()), callback, changesPlayer: true);
    }

    public void Login(Action<bool>? callback = null, SocialLoginMessage? social = null, bool changesPlayer = false)
    {
        var active = credentials.GetActiveModel();
        var request = social is null
            ? requests.CreatePlayRequest(active.Username, active.Password)
            : requests.CreatePlayRequest(social.Id, social.Network, social.Token);
        IsFaceBookLogin = request.network == Networking.SocialNetwork.FACEBOOK;
        IsGameCenterLogin = request.network == Networking.SocialNetwork.GAME_CENTER;
        AskMaster(Api.Play, MasterJson.Write(request), callback, changesPlayer || social is not null);
    }

    private void Remember(Action<bool>? callback)
    {
        if (callback is not null)
            _callbacks.Enqueue(callback);
    }

    private void Activate(PlayerData account)
    {
        credentials.UpdateActiveCredentials(account);
        credentials.SetActiveCredentials(account);
    }

    private void AskMaster(Api endpoint, byte[] body, Action<bool>? callback, bool changesPlayer)
    {
        Remember(callback);
        _isLoggingIn = true;

        // By the time of the answer, another login may be under way.
        bool isSocial = IsSocialLogin;
        var wrapper = new RequestWrapper
        {
            FailCallback = OnLoginFailed,
            TakesRefusal = response => (isSocial && TakeUnknownSocialId(response)) || TakeMistypedLogin(response),
            ChangesPlayer = changesPlayer,
        };
        client.Send(endpoint, body, OnPlayRequestComplete, wrapper);
    }

    /// <summary>Every first link begins with an id that has no account, so that is no error.</summary>
    private bool TakeUnknownSocialId(HttpResponse response)
    {
        if (MasterJson.ReadErrorCode(response) != AccountRejected.NotFound)
            return false;

        // Whoever waits for this login links the id now, and would take its failure for the end.
        broker.Pub(new InvalidCredentialsError());
        OnLoginFailed();
        return true;
    }

    private bool TakeMistypedLogin(HttpResponse response)
    {
        string code = MasterJson.ReadErrorCode(response);
        bool isMistyped = code.StartsWith(AccountRejected.NotFound, StringComparison.Ordinal)
            || code == AccountRejected.WrongPassword;
        if (_switched is null || !isMistyped)
            return false;

        _isLoggingIn = false;
        StayWithPrevious();
        ReportSwitch(false);
        RenewExpiredSession();
        return true;
    }

    /// <summary>The game's requests have waited for this login, which has brought no session.</summary>
    private void RenewExpiredSession()
    {
        if (_hasSessionExpired)
            Authenticate();
    }

    private void ReportSwitch(bool success)
    {
        var callback = _switched;
        _switched = null;
        if (callback is not null)
            Guard.Run(callback, success, this);
    }

    private void OnPlayRequestComplete(RequestWrapper wrapper)
    {
        var response = MasterJson.Read<PlayResponse>(wrapper.Response?.Body);
        if (ServerUrl.TryParse(response?.url, out _) && response.name is not null && response.password is not null)
        {
            AuthToGameServer(response, response.url.TrimEnd('/'), wrapper.ChangesPlayer);
            return;
        }

        string fault = string.IsNullOrEmpty(response?.url)
            ? "Empty play response url received from master server"
            : "Unusable play response received from master server";
        LoggingService.LogError(fault);
        broker.Pub(new SystemService.LoadingProgressMessage(fault, SystemService.ProgressStep));
        OnLoginFailed();
    }

    private void AuthToGameServer(PlayResponse response, string gameUrl, bool changesPlayer)
    {
        var configuration = modelCache.Get<NetworkConfigurationModel>();
        configuration.GameUrl = gameUrl;
        configurationService.SaveXml(configuration);

        var sent = new Credentials
        {
            player_id = response.accountId,
            username = response.name,
            password = response.password,
            client_timestamp = new Proto.Time
            {
                timestamp = (long)(World.Calendar.GetLocalNow().DateTime - DateTime.UnixEpoch).TotalSeconds,
            },
        };
        var wrapper = new RequestWrapper
        {
            SuccessCallback = () => OnAuthenticated(sent),
            FailCallback = OnLoginFailed,
            ChangesPlayer = changesPlayer,
        };
        client.SendAuth(_serializer.Serialize(sent), OnAuthAnswered, wrapper);
    }

    /// <summary>What the player has asked for until now must not be booked for the next one.</summary>
    private void OnAuthAnswered(RequestWrapper wrapper)
    {
        if (wrapper.ChangesPlayer)
            client.AbandonActions();
        networkManager.OnNetworkClientResponse(wrapper);
    }

    /// <summary>
    /// Publishing the credentials is what stores them. Callbacks that are queued meanwhile wait for the next login.
    /// </summary>
    private void OnAuthenticated(Credentials accepted)
    {
        _isLoggingIn = _hasSessionExpired = false;
        _previous = null;
        broker.Pub(accepted);
        for (int waiting = _callbacks.Count; waiting > 0; waiting--)
            Guard.Run(_callbacks.Dequeue(), true, this);
        ReportSwitch(true);

        // Not one of the callbacks, which outlive a failure: the next ordinary login would pass for this one.
        if (IsSocialLogin)
            OnSocialLoginSucceeded();
    }

    /// <summary>Whoever was playing still is, and must not be taken for the account that could not be entered.</summary>
    private void OnLoginFailed()
    {
        _isLoggingIn = false;
        _switched = null;
        StayWithPrevious();
        broker.Pub(new LoginFailed());

        // Nobody repeats a social login.
        if (IsSocialLogin)
            RenewExpiredSession();
    }

    private void StayWithPrevious()
    {
        if (_previous is { PlayerId: not 0 } previous)
            Activate(previous);
        _previous = null;
    }

    private void OnSocialLoginSucceeded()
    {
        // Or the next ordinary login would bring the account of before back.
        if (credentials.HasPreferredAccount())
            credentials.SetPreferredAccount(credentials.GetActiveModel().PlayerId);

        broker.Pub(new SocialLoginSuccesful());
        networkManager.SendMessage(characterLoad(), CheckAccounts, CheckAccounts);
        if (credentials.HasPendingCredentialsSelection())
            broker.Pub(new WaitForAccountSelection());
    }

    private void CheckAccounts()
    {
        if (credentials.HasPendingCredentialsSelection())
        {
            ui.Show(ScreenType.ShowAccounts, new ShowAccountsPopupView.PopupData(
                Closeable: false, IsInvalidCredentials: false, IsFaceBookLogin, IsGameCenterLogin));
        }
        else
        {
            broker.Pub(new SocialLoginComplete());
        }
    }
}
