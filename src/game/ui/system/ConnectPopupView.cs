using ORV.Managers;
using ORV.Networking;
using ORV.Services;
using ORV.Signals;
using ORV.Ui;
using ORV.UI;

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
    [Inject] private readonly UpdateManager _updateManager = null!;

    private int _remainingSeconds;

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
        ShowCountdown(WaitTimeSeconds);
        _updateManager.Subscribe(UpdateTimer, TriggerType.OncePerSecondRealTime);
    }

    public override void OnScreenActive()
    {
        if (_connection.IsOnlineAndHasServerConnection())
            StartRoutine(CloseAfterFrame());
    }

    public override void OnScreenHide()
    {
        UiService.SetSpinnerVisible(false);
        _updateManager.Unsubscribe(UpdateTimer, TriggerType.OncePerSecondRealTime);
    }

    private IEnumerator<Wait> CloseAfterFrame()
    {
        yield return Wait.EndOfFrame;
        UpdateScreenOnConnectionChange();
    }

    private void UpdateTimer(float seconds)
    {
        if (_remainingSeconds == 0)
            return;

        ShowCountdown(_remainingSeconds - 1);
        if (_remainingSeconds > 0)
            return;

        UiService.SetSpinnerVisible(false);
        _connection.StopPing();
    }

    private void ShowCountdown(int seconds)
    {
        _remainingSeconds = seconds;
        TimerText.Value = $"{seconds}";
        TimerContainer.SetActive(seconds > 0);
        WaitText.GameObject.SetActive(seconds > 0);
        ConnectText.GameObject.SetActive(seconds == 0);
        Connect.Interactable = seconds == 0;
    }

    private void TryToConnect()
    {
        ShowCountdown(WaitTimeSeconds);
        UiService.SetSpinnerVisible(true);
        _networkManager.Connect(_ => UpdateScreenOnConnectionChange());
    }

    private void UpdateScreenOnConnectionChange()
    {
        UiService.SetSpinnerVisible(false);
        if (!_connection.IsOnlineAndHasServerConnection())
            return;

        UiService.Hide(ScreenType.Connect);
        UiService.Hide(ScreenType.LoadingTransition);
    }

    private void HideSpinner<T>(T failure) => UiService.SetSpinnerVisible(false);
}
