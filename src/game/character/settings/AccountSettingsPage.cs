/*
 * Shows the current account's name with its token masked, switches to another account, and links
 * or unlinks Facebook. OnScreenShow binds the fields and buttons, and both inputs feed
 * UpdateSwitchButton. A press on the switch button runs SwitchAccount, which hands the typed
 * credentials to AuthService and continues in OnSwitched once the outcome is known. Success there
 * saves the credentials and restarts the app; failure reopens the button and shows a popup.
 * Facebook's containers follow the login state through ShowFacebookState.
 */
namespace ORV.Views;

/// <summary>Names the account that is playing, and logs in with another; a login that succeeds restarts the game.</summary>
public sealed class AccountSettingsPage : BaseView
{
    private const int MinLoginLength = 1;
    private const int MaxLoginLength = 32;
    private const int MinTokenLength = 1;

    /// <summary>Of one length for every token, so that it tells nothing.</summary>
    private const string TokenMask = "••••••••••••";

    public Text UsernameText = null!;
    public Text TokenText = null!;
    public Button CopyTokenButton = null!;
    public Text CopyTokenText = null!;
    public InputField UsernameInput = null!;
    public GameObject UsernameError = null!;
    public Text UsernameErrorText = null!;
    public InputField TokenInput = null!;
    public GameObject TokenError = null!;
    public Text TokenErrorText = null!;
    public Button SwitchAccountButton = null!;
    public Button ShowAllAccounts = null!;
    public Button FacebookLoginButton = null!;
    public Button FacebookLogoutButton = null!;
    public GameObject FacebookNotLoggedInContainer = null!;
    public GameObject FacebookLoggedInContainer = null!;
    public GameObject GooglePlayNotLoggedInContainer = null!;
    public GameObject GooglePlayLoggedInContainer = null!;

    [Inject] private readonly SystemService _systemService = null!;
    [Inject] private readonly FacebookService _facebookService = null!;
    [Inject] private readonly CredentialsService _credentialsService = null!;
    [Inject] private readonly AuthService _authService = null!;

    /// <summary>
    /// Both ends count, so names of 1 and of 32 characters pass while 0 and 33 fail. Nothing is
    /// trimmed, so spaces count towards the length.
    /// </summary>
    private bool IsUsernameValid => UsernameInput.Value.Length is >= MinLoginLength and <= MaxLoginLength;
    private bool IsTokenValid => TokenInput.Value.Length >= MinTokenLength;

    public override void OnScreenShow()
    {
        // The token itself never goes into TokenText: a stored one shows the fixed mask, a missing
        // one shows nothing.
        Subscribe<PlayerCredentialsModel>()
            .Bind(UsernameText, nameof(PlayerCredentialsModel.Username))
            .BindModelChangeAction(login => TokenText.Value = string.IsNullOrEmpty(login.Password) ? "" : TokenMask)
            .BindInput(UsernameInput, _ => UpdateSwitchButton())
            .BindInput(TokenInput, _ => UpdateSwitchButton())
            .BindButton(CopyTokenButton, CopyToken)
            .BindButton(SwitchAccountButton, SwitchAccount)
            .BindButton(ShowAllAccounts, ShowAccounts)
            .BindButton(FacebookLoginButton, () => _facebookService.LoginToFacebook(FacebookLoginCompleted))
            .BindButton(FacebookLogoutButton, LogoutFacebook)
            .Finish();
        // The error texts change when editing ends, so a half-typed name is not marked as wrong;
        // the switch button is refreshed separately through BindInput.
        Listen(UsernameInput.OnEndEdit, _ => UsernameError.SetActive(!IsUsernameValid));
        Listen(TokenInput.OnEndEdit, _ => TokenError.SetActive(!IsTokenValid));
        // Empty fields are invalid by the length rules, so the errors are hidden by hand until the
        // player has finished editing a field.
        UsernameError.SetActive(false);
        TokenError.SetActive(false);
        UpdateSwitchButton();
        ShowFacebookState(_facebookService.IsLoggedIntoFacebook());
        // Both Google Play containers are hidden here, whatever the login state, and nothing else
        // on this page shows them again.
        GooglePlayNotLoggedInContainer.SetActive(false);
        GooglePlayLoggedInContainer.SetActive(false);
        TranslateErrors();
        // These texts are set from code with numbers filled in, so they must be built anew when
        // the language changes.
        Listen<LocalizationService.LocaleChangedEvent>(_ => TranslateErrors());
        // SwitchAccount disables the button while a login runs; this gives it back after a failed
        // login, provided the fields are still valid.
        Listen<LoginFailed>(_ => UpdateSwitchButton());
        Listen<FacebookDataChanged>(_ => ShowFacebookState(_facebookService.IsLoggedIntoFacebook()));
    }

    /// <summary>
    /// The typed token is dropped when the page goes, so it does not wait in the field for the next
    /// opening. The typed name is left alone.
    /// </summary>
    public override void OnScreenHide() => TokenInput.Value = "";

    private void TranslateErrors()
    {
        UsernameErrorText.Value =
            LocalizationService.GetFormattedString("Settings.LoginLengthError", MinLoginLength, MaxLoginLength);
        TokenErrorText.Value = LocalizationService.GetFormattedString("Settings.TokenLengthError", MinTokenLength);
        // This also turns the label back from "copied" to "copy", since CopyToken changes the same
        // text.
        CopyTokenText.Value = Translate("Settings.Copy");
    }

    private void UpdateSwitchButton() => SwitchAccountButton.Interactable = IsUsernameValid && IsTokenValid;

    private void ShowAccounts() => UiService.Show(ScreenType.ShowAccounts, new ShowAccountsPopupView.PopupData(
        Closeable: true, IsInvalidCredentials: false, FacebookExistingAccount: false, SocialExistingAccount: false));

    /// <summary>Name and token open the account on another computer.</summary>
    private void CopyToken()
    {
        // Takes the real token from the credentials model, because the text on screen holds only
        // the mask.
        World.Application.CopyText(_credentialsService.GetActiveModel().Password);
        CopyTokenText.Value = Translate("Settings.Copied");
    }

    private void SwitchAccount()
    {
        // Disabled before the request starts, so a second press cannot begin another switch while
        // the first is under way.
        SwitchAccountButton.Interactable = false;
        // The id has to be read before SwitchTo, because OnSwitched reads the active model again
        // and compares the two to see whether the player changed.
        int player = _credentialsService.GetActiveModel().PlayerId;
        _authService.SwitchTo(
            new() { Username = UsernameInput.Value, Password = TokenInput.Value }, success => OnSwitched(success, player));
    }

    private void OnSwitched(bool success, int previousPlayer)
    {
        if (!success)
        {
            // Undoes the disabling in SwitchAccount, so the player can correct the fields and try
            // again.
            UpdateSwitchButton();
            ShowLoginError();
            return;
        }

        int player = _credentialsService.GetActiveModel().PlayerId;
        // The preferred player is set to the new account before the credentials are saved and the
        // app restarts, since the restart must come last.
        ModelCache.Get<PlayerAccountListModel>().PreferredPlayerId = player;
        _credentialsService.SaveCredentials();
        // Facebook is logged out only when another player is now active. Going from player 7 to
        // player 8 ends the session; logging in again as player 7 keeps it.
        if (player != previousPlayer)
            _facebookService.LogoutFacebook();
        _systemService.RestartApp();
    }

    /// <summary>Closing it leads back to the fields, which still hold what was typed.</summary>
    private void ShowLoginError() => UiService.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
    {
        DisplayedButtons = UiDataPopupConfirmation.ButtonTypes.Positive,
        Headline = Translate("Settings.LoginErrorHeadline"),
        Message = Translate("Settings.LoginErrorMessage"),
        PositiveButtonText = Translate("Settings.Restart"),
    });

    private void FacebookLoginCompleted(bool success)
    {
        // A failed login shows the logged-out container again and leaves the game running; only
        // success restarts it.
        ShowFacebookState(success);
        if (success)
            _systemService.RestartApp();
    }

    private void LogoutFacebook()
    {
        _facebookService.LogoutFacebook();
        ShowFacebookState(isLoggedIn: false);
    }

    private void ShowFacebookState(bool isLoggedIn)
    {
        // With Facebook disabled both containers are hidden; with it enabled exactly one shows,
        // chosen by the argument.
        FacebookLoggedInContainer.SetActive(_facebookService.IsEnabled() && isLoggedIn);
        FacebookNotLoggedInContainer.SetActive(_facebookService.IsEnabled() && !isLoggedIn);
    }
}
