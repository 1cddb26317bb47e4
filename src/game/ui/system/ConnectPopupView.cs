/*
 * While the popup is open, a countdown holds the connect button back, and each try starts the
 * countdown again. Messages about the network or the server, and the callback of a try, all end in
 * UpdateScreenOnConnectionChange, which asks the connection service and hides the popup only if
 * the connection is really there. Failure messages merely take the spinner away, so the player can
 * try again when the countdown is over.
 */
namespace ORV.Views;

/// <summary>Says that the server is out of reach, offers a new try after a countdown, and closes when it is back.</summary>
public sealed class ConnectPopupView : BaseView
{
    public Text Headline = null!;
    public Text DetailText = null!;
    public Button Connect = null!;
    public Text ConnectText = null!;
    public Text WaitText = null!;
    public GameObject TimerContainer = null!;
    public Text TimerPrefixText = null!;
    public Text TimerSuffixText = null!;
    public Text TimerText = null!;
    public int WaitTimeSeconds = 7;

    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;

    /// <summary>Or has lifted. It goes by itself, and what greets the player waits for its end.</summary>
    private bool IsFadeLifting => UiService.IsVisible(ScreenType.LoadingTransition)
        && UiService.GetLoadedBaseView<LoadingTransitionView>(ScreenType.LoadingTransition) is { IsLifting: true };

    public override void OnScreenPrepare() => Connect.OnClick.AddListener(TryToConnect);

    public override void OnScreenShow()
    {
        I10n("Connect")
            .Translate(Headline, "Headline")
            .Translate(DetailText, "Detail")
            .Translate(ConnectText, "Reconnect")
            .Translate(WaitText, "Wait")
            .Translate(TimerPrefixText, "TimerPrefix")
            .Translate(TimerSuffixText, "TimerSuffix");
        Listen<NetworkStatus>(_ => UpdateScreenOnConnectionChange());
        Listen<ServerReachableStatus>(_ => UpdateScreenOnConnectionChange());
        Listen<ServerMaintenance>(HideSpinner);
        Listen<ConnectionTimeout>(HideSpinner);
        Listen<InvalidCredentialsError>(HideSpinner);
        Listen<ResponseNullError>(HideSpinner);
    }

    public override void OnScreenActive()
    {
        StartRoutine(CountDown());
        // The connection may already be back when the popup opens, and then no further message
        // need come to close it. The check is repeated at the end of the frame, so the popup is
        // not hidden from within its own opening.
        if (_connection.IsOnlineAndHasServerConnection())
            StartRoutine(CloseAfterFrame());
    }

    public override void OnScreenHide() => UiService.SetSpinnerVisible(false);

    private IEnumerator<Wait> CloseAfterFrame()
    {
        yield return Wait.EndOfFrame;
        UpdateScreenOnConnectionChange();
    }

    /// <summary>In real seconds: the engine's time stands still while a state loads, and under the pause popup.</summary>
    private IEnumerator<Wait> CountDown()
    {
        // With 7 the player sees 7 down to 1, a second each, and then the button. With 0 or less
        // the loop is skipped and the button is there at once.
        for (int seconds = WaitTimeSeconds; seconds > 0; seconds--)
        {
            ShowCountdown(seconds);
            yield return Wait.RealSeconds(1);
        }

        ShowCountdown(0);
        // A try that has had no answer by now loses its spinner, as the button is about to be
        // usable again.
        UiService.SetSpinnerVisible(false);
        _connection.StopPing();
    }

    private void ShowCountdown(int seconds)
    {
        TimerText.Value = $"{seconds}";
        TimerContainer.SetActive(seconds > 0);
        WaitText.GameObject.SetActive(seconds > 0);
        ConnectText.GameObject.SetActive(seconds == 0);
        // Off while the countdown runs, so a tap cannot start a second try beside the first.
        Connect.Interactable = seconds == 0;
    }

    private void TryToConnect()
    {
        StartRoutine(CountDown());
        UiService.SetSpinnerVisible(true);
        // The callback's argument is ignored, since the connection service decides whether the
        // popup may close.
        _networkManager.Connect(_ => UpdateScreenOnConnectionChange());
    }

    private void UpdateScreenOnConnectionChange()
    {
        UiService.SetSpinnerVisible(false);
        // Still offline: the spinner is gone, but the popup and the countdown stay.
        if (!_connection.IsOnlineAndHasServerConnection())
            return;

        UiService.Hide(ScreenType.Connect);
        // A loading transition that is not lifting yet is hidden along with the popup; one that is
        // lifting is left to finish.
        if (!IsFadeLifting)
            UiService.Hide(ScreenType.LoadingTransition);
    }

    /// <summary>
    /// Generic so that one method can listen to all four failure messages; their content is not
    /// used.
    /// </summary>
    private void HideSpinner<T>(T failure) => UiService.SetSpinnerVisible(false);
}
