/*
 * Drives the login at start-up and repeats it when it fails later on. LoadGameState checks the
 * network configuration, then chains credentials, Facebook and the social network, and the last
 * two wait until ReportLogin runs the stored callback. LogIn chooses between authenticating,
 * asking the player and leaving it to the retry; the outcome comes back through AuthService's
 * callback or broker messages. Rejections are counted across attempts until credentials are
 * accepted or the player is asked.
 */
namespace ORV.Services;

/// <summary>
/// Gets the player logged in at the start, and again whenever a login fails or the server rejects the credentials.
/// </summary>
public class PersistenceService(
    AuthService authService,
    CredentialsService credentials,
    ConfigurationService configurationService,
    IntegrationService integrations,
    FacebookService facebook,
    GameCenterService gameCenter,
    NetworkNotices notices,
    LoginRescue rescue,
    MasterServer master,
    AppRestart restart,
    ModelCache modelCache,
    ORVMessageBroker broker,
    UiService ui,
    ICoroutineProvider routines)
{
    private const int MaxFailedAuths = 10;

    /// <summary>
    /// Holds the rest of start-up until the first login is reported. Once it is null, a further
    /// login belongs to a game that is already running.
    /// </summary>
    private Action<bool>? _checkCredentialsCallback;
    private int _failedAuths;
    private bool _isFirstLogin;
    private bool _startsAnew;
    private AccountRejected? _rejection;

    /// <summary>Set across an in-app restart: the login of the run before it stands.</summary>
    public static bool SkipAuth { get => RunMemory.Current.SkipAuth; set => RunMemory.Current.SkipAuth = value; }

    /// <summary>
    /// Built on first use, since a field initializer cannot refer to the instance method that it
    /// needs.
    /// </summary>
    private PatientRetry Retry => field ??= new PatientRetry(ReadAgainAndLogIn, routines, broker, notices, ui);

    public virtual void LoadGameState(Action<bool> callback)
    {
        Try(CheckNetworkConfig, "Checking network config");
        CheckCredentials(_ => LoadFbState(_ => LoadSocialState(callback)));
    }

    /// <summary>Does not wait for the social network.</summary>
    public virtual void LoadFbState(Action<bool> callback)
    {
        if (!SkipAuth && facebook.IsEnabled() && !string.IsNullOrEmpty(credentials.GetActiveModel().FacebookUserId))
            Try(() => facebook.LoginToFacebook(), "Loading fb state");
        callback(true);
    }

    public virtual void LoadSocialState(Action<bool> callback)
    {
        // Try returns false only if the call itself throws, and then nobody else would continue
        // start-up. Otherwise the callback goes on with true, whatever the answer was.
        if (SkipAuth || !Try(() => gameCenter.Authenticate(_ => callback(true)), "Loading social state"))
            callback(true);
    }

    private void CheckNetworkConfig()
    {
        broker.Pub(new SystemService.LoadingProgressMessage("Check network config", SystemService.ProgressStep));
        if (ServerUrl.TryParse(modelCache.Get<NetworkConfigurationModel>().MasterUrl, out _))
            return;

        LoggingService.LogError("Invalid network configuration found, reloading from asset");
        var configuration = configurationService.LoadXmlFromAsset<NetworkConfigurationModel>();
        // The cache is replaced before the file is written, so this run has the asset's address
        // even if saving throws.
        modelCache.Set(configuration);
        configurationService.SaveXml(configuration);
    }

    private void CheckCredentials(Action<bool> callback)
    {
        // Callback and subscriptions have to stand before the login starts: with SkipAuth set,
        // ReportLogin uses the callback at once.
        _checkCredentialsCallback = callback;
        broker.Sub<InvalidCredentialsError>(OnInvalidCredentialsError);
        broker.Sub<LoginFailed>(OnLoginFailed);
        broker.Sub<Proto.Credentials>(OnCredentialsAccepted);
        broker.Sub<AccountRejected>(rejection => _rejection = rejection);
        broker.Sub<LoginNotSaved>(OnLoginNotSaved);
        credentials.RecoverFromAccountList();

        // This setting wins over SkipAuth. It goes the way of a rejection, so it counts as one,
        // and without a pending selection it ends in an ordinary login.
        if (modelCache.Get<GameConfigurationModel>().AlwaysShowAccountSelection)
            ReactToInvalidCredentials();
        else if (SkipAuth)
            ReportLogin();
        else
            LogIn();
    }

    /// <summary>No guest is registered over a login that cannot be read, unless the player has asked for that.</summary>
    private void LogIn()
    {
        // The order matters: a login that is merely out of reach must not be taken for a missing
        // one, or the player would be offered a new start over it.
        if (configurationService.IsLoginOutOfReach)
            Retry.Failed(notices.ShowLoginOutOfReach);
        else if (!_startsAnew && !credentials.HasAnyActiveAccounts() && FindResident() is { } player)
            rescue.OfferToGoOn(player.Name, () => GoOnAs(player), StartAnew);
        else if (!_startsAnew && !credentials.HasAnyActiveAccounts() && configurationService.WasLoginKeptAside)
            rescue.OfferForLostLogin(ReadAgainAndLogIn, StartAnew);
        else if (!Try(Authenticate, "Checking Credentials"))
            Retry.Failed();

        void Authenticate()
        {
            _isFirstLogin = !credentials.HasConfiguredActiveData();

            // Whoever has lost their login finds the way back by joining again, which only those outside are offered.
            if (_isFirstLogin && facebook.IsLoggedIntoFacebook())
                facebook.LogoutFacebook();
            authService.Authenticate(OnLoginResult);
        }
    }

    private void ReadAgainAndLogIn()
    {
        // The stored login is read again only if there is none to work with; otherwise the one in
        // memory is tried as it is.
        if (configurationService.IsLoginOutOfReach || !credentials.HasAnyActiveAccounts())
        {
            configurationService.ReloadLogin();
            credentials.RecoverFromAccountList();
        }

        LogIn();
    }

    /// <summary>An account that lies on this computer needs no login that fits.</summary>
    private Resident? FindResident() => master.Home?.FindPlayer(credentials.GetActiveModel().Username);

    /// <summary>
    /// Home is not null here, because the player comes from FindResident, which finds nobody
    /// without it.
    /// </summary>
    private void GoOnAs(Resident player)
    {
        // It writes into the account, for which there may be no room.
        if (Try(() => credentials.Adopt(master.Home!.Readmit(player)), "Going on"))
            LogIn();
        else
            Retry.Failed();
    }

    private void StartAnew()
    {
        // Without this flag LogIn could find no active account after the retirement and ask the
        // same question again.
        _startsAnew = true;
        credentials.RetireActiveLogin();
        LogIn();
    }

    private void OnLoginResult(bool success)
    {
        if (success)
            ReportLogin();
        else
            ReactToInvalidCredentials();
    }

    /// <summary>Start-up hears of one login only, however many attempts have left their callback.</summary>
    private void ReportLogin()
    {
        if (_isFirstLogin)
            integrations.FireAdjustEvent(AdjustEventType.GuestSuccess);
        _isFirstLogin = false;

        // The field is emptied before the call, so a second report cannot run start-up twice. The
        // copy still tells below whether start-up was waiting, in which case no restart is needed.
        var callback = _checkCredentialsCallback;
        _checkCredentialsCallback = null;
        callback?.Invoke(true);

        // A game that is running shows the castaway of before.
        if (_startsAnew && callback is null)
            restart.Begin();
        _startsAnew = false;
    }

    private void OnCredentialsAccepted(Proto.Credentials accepted)
    {
        // An accepted login ends the series: after nine rejections and one success, the next
        // rejection counts as the first.
        _failedAuths = 0;
        _rejection = null;
        Retry.Succeeded();
    }

    /// <summary>Once is enough: the login is saved with every character that arrives.</summary>
    private void OnLoginNotSaved(LoginNotSaved failure)
    {
        broker.Unsubscribe<LoginNotSaved>(OnLoginNotSaved);
        notices.ShowCannotSave(failure.Fault);
    }

    /// <summary>A login that the player has started is the player's to repeat.</summary>
    private void OnLoginFailed(LoginFailed signal)
    {
        if (!authService.IsSocialLogin && !ui.IsVisible(ScreenType.ShowAccounts))
            Retry.Failed();
    }

    private void OnInvalidCredentialsError(InvalidCredentialsError signal)
    {
        if (!authService.IsSocialLogin)
            ReactToInvalidCredentials();
    }

    private void ReactToInvalidCredentials()
    {
        // A retry that is still pending is dropped, since the steps below choose what happens
        // next.
        Retry.Cancel();
        _failedAuths++;
        if (ui.IsVisible(ScreenType.ShowAccounts))
            return;

        if (credentials.HasPendingCredentialsSelection())
        {
            // OnAccountSelected unsubscribes itself, so each showing of the popup takes one
            // answer.
            broker.Sub<AuthenticateSelectedAccount>(OnAccountSelected);
            ui.Show(
                ScreenType.ShowAccounts, new ShowAccountsPopupView.PopupData(Closeable: true, IsInvalidCredentials: true));
        }
        else if (_failedAuths < MaxFailedAuths)
        {
            // With a limit of 10, rejections one to nine log in again at once, and the tenth goes
            // to the player.
            LogIn();
        }
        else
        {
            LeaveToPlayer();
        }
    }

    private void LeaveToPlayer()
    {
        // Without a recorded rejection there is no reason to name, so the retry asks. An
        // unreadable account skips the resident offer even if the player could be found.
        if (_rejection is null)
            Retry.LeaveToPlayer();
        else if (_rejection.Code != AccountRejected.Unreadable && FindResident() is { } player)
            rescue.OfferToGoOn(player.Name, () => GoOnAs(player), StartAnew);
        else
            rescue.OfferFor(_rejection, LogIn, StartAnew);
        // Cleared only after the offer has been made from them, so whatever the player chooses
        // starts with a full set of attempts.
        _failedAuths = 0;
        _rejection = null;
    }

    private void OnAccountSelected(AuthenticateSelectedAccount answer)
    {
        broker.Unsubscribe<AuthenticateSelectedAccount>(OnAccountSelected);
        OnLoginResult(answer.Success);
    }

    /// <summary>
    /// Catches only what is thrown during the call itself; a failure that is reported later has to
    /// come through a callback or message.
    /// </summary>
    private static bool Try(Action loader, string what)
    {
        try
        {
            loader();
            return true;
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"{what} exception: {exception.Message}");
            return false;
        }
    }
}
