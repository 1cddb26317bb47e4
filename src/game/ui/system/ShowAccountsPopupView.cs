/*
 * Lists the known accounts as rows, authenticates the one that is picked and then decides how the
 * game goes on. Each row calls Login, whose result comes back in AuthenticationCompleted; that
 * either restarts the app or hands over to GoOnWithAccount, which informs whoever is waiting.
 * Giving up ends the choice without a login. _isChoicePending ties the callback to the current
 * choice, and _linkedPlayer keeps the player from before the login for comparison.
 */
namespace ORV.Views;

/// <summary>Lets the player choose one of the accounts that the device knows, and logs in with it.</summary>
public sealed class ShowAccountsPopupView : BaseDataView<ShowAccountsPopupView.PopupData>
{
    public Text Headline = null!;
    public Button Close = null!;
    public AccountSlotSubview AccountSlot = null!;
    public GameObject AccountContainer = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly SystemService _systemService = null!;
    [Inject] private readonly CredentialsService _credentialsService = null!;
    [Inject] private readonly FacebookService _facebookService = null!;
    [Inject] private readonly AuthService _authService = null!;

    private bool _isChoicePending;

    // Whose friends the device knows; 0 when another network has opened the account.
    private int _linkedPlayer;

    private bool IsSocialLogin => ViewData is { FacebookExistingAccount: true } or { SocialExistingAccount: true };

    /// <summary>A rejected login waits to hear whether the player has found a better one.</summary>
    private bool IsAnswerAwaited => MessageBroker.GetSubscriptionCount(typeof(AuthenticateSelectedAccount)) > 0;

    /// <summary>
    /// Read afresh on each use, so it names the old player before a login and the new one after it.
    /// </summary>
    private int ActivePlayer => _credentialsService.GetActiveModel().PlayerId;

    protected override void OnScreenShow(PopupData? viewData)
    {
        // Must be taken before any login, because AuthenticationCompleted compares it with the
        // player who is active by then.
        _linkedPlayer = viewData is { SocialExistingAccount: true } ? 0 : ActivePlayer;
        Close.GameObject.SetActive(viewData is { Closeable: true });
        Subscribe<UiService>().BindButton(Close, GiveUp);
        Headline.Value = Translate(viewData switch
        {
            { IsInvalidCredentials: true } => "InvalidCredentials.InvalidCredentialsHeadline",
            { SocialExistingAccount: true } => "GameCenter.ExistingAccountHeadline",
            { FacebookExistingAccount: true } => "Facebook.ExistingAccountHeadline",
            _ => "InvalidCredentials.Headline",
        });

        _instantiationService.DestroyAllChildren(AccountContainer);
        var accounts = ModelCache.Get<PlayerAccountListModel>().Accounts;
        // A social login with exactly one account needs no choice and starts at once, without a
        // row; two accounts, or any other reason for the popup, give rows.
        if (IsSocialLogin && accounts is [var only])
            Login(only.Data);
        else
            accounts.ForEach(AddRow);
    }

    private void AddRow(PlayerAccountDetailsModel account) => _instantiationService
        .InstantiatePrefabAsChild(AccountSlot.GameObject, AccountContainer)
        .RequireComponent<AccountSlotSubview>()
        .Init(account, Login, Translate("InvalidCredentials.StagesExplored"), Translate("InvalidCredentials.Select"));

    private void GiveUp()
    {
        // With the flag cleared, a login still under way is ignored when it calls back, so it can
        // neither restart the app nor publish a second answer.
        _isChoicePending = false;
        UiService.Hide(ScreenType.ShowAccounts);
        if (IsAnswerAwaited)
            MessageBroker.Pub(new AuthenticateSelectedAccount(Success: false));
    }

    private void Login(PlayerData account)
    {
        // Set before the call, or a callback that arrives during Authenticate itself would be
        // dropped.
        _isChoicePending = true;
        _authService.Authenticate(AuthenticationCompleted, account);
    }

    private void AuthenticationCompleted(bool success)
    {
        // The login that succeeds also calls back for each one that failed before it.
        if (!_isChoicePending)
            return;

        // Cleared first, so that only one callback per choice gets through. The popup then goes on
        // failure as well as on success.
        _isChoicePending = false;
        UiService.Unload(ScreenType.ShowAccounts);
        if (success)
        {
            _credentialsService.SetPreferredAccount(ActivePlayer);
            _credentialsService.SaveCredentials();
        }

        // If player 7 was active and 9 logs in, the Facebook session is dropped; if 7 logs in
        // again, it stays. With _linkedPlayer at 0, any other id drops it.
        if (success && ActivePlayer != _linkedPlayer)
            _facebookService.LogoutFacebook();

        // A restart needs a success outside start-up that is not a social login. Everything else,
        // failures included, goes on in the running app.
        if (success && !IsSocialLogin && !_systemService.IsLoading)
            _systemService.RestartApp();
        else
            GoOnWithAccount(success);
    }

    private void GoOnWithAccount(bool success)
    {
        // Read once before anything is published, so that both checks below go by the same state
        // even if a subscriber changes it.
        bool isStartUpWaiting = _systemService is { IsLoading: true, IsWaitingForAccountSelection: true };
        if (IsAnswerAwaited)
            MessageBroker.Pub(new AuthenticateSelectedAccount(success));
        else if (!isStartUpWaiting)
            _systemService.RequestBasePlayerData(requestMap: true);

        if (IsSocialLogin)
            MessageBroker.Pub(new SocialLoginComplete());
        if (isStartUpWaiting)
            MessageBroker.Pub(new WaitForAccountSelection());
    }

    /// <summary>Why the choice is offered.</summary>
    public sealed record PopupData(
        bool Closeable,
        bool IsInvalidCredentials,
        bool FacebookExistingAccount = false,
        bool SocialExistingAccount = false);
}
