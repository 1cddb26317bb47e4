/*
 * Combines periodic probes of the master server with what requests report, and decides between
 * spinner and connect popup. StartCheck arms the next check and starts a ping, whose result runs
 * through OnPingFinished to UpdateConnectionStatus and out as a NetworkStatus. Reachability of the
 * server is tracked apart from the connection and published on its own. The popup for a missing
 * server appears only while _backendConnectionCurrentlyRequired is set.
 */
namespace ORV.Services;

/// <summary>Watches the connection, and turns the spinner into the connect popup when the player would wait in vain.</summary>
/// <remarks>It pings the master server and not a public host, so that a game with a local server needs no internet.</remarks>
public sealed class ConnectionStatusService(
    IHttpTransport transport,
    ModelCache modelCache,
    ORVMessageBroker broker,
    UiService ui,
    NetworkNotices notices,
    ICoroutineProvider routines) : IConnectionStatusService, IInitializable
{
    private const float RecheckWaitTimeSeconds = 90;
    private const float OfflineRecheckSeconds = 1;

    private static readonly TimeSpan WaitingTime = TimeSpan.FromSeconds(7);

    /// <summary>
    /// The flags start out true, so that nothing counts as lost before a check or a request has
    /// failed.
    /// </summary>
    private bool _pingSuccess = true;
    private bool _wwwSuccess = true;
    private bool _serverReachable = true;
    /// <summary>
    /// While set, even a result equal to the last one is published.
    /// </summary>
    private bool _publishAnyResult = true;
    private bool _backendConnectionCurrentlyRequired = true;

    // The one ping whose result still counts.
    private object? _ping;
    /// <summary>
    /// The one pending check; scheduling another replaces it.
    /// </summary>
    private Routine? _recheck;

    public void Initialize()
    {
        broker.Sub<StartConnectionCheck>(_ => StartCheck());
        broker.Sub<ServerMaintenance>(_ => OnServerUnavailable());
        broker.Sub<ResponseNullError>(_ => OnMissingAnswer());
        broker.Sub<ConnectionTimeout>(_ =>
        {
            // A timeout that nobody waits for does not mark the server as unreachable.
            if (_backendConnectionCurrentlyRequired)
                OnServerUnavailable();
        });
        broker.Sub<NotHandledGameException>(_ => routines.StartCoroutine(ShowUnhandledError()));
    }

    public void StartCheck()
    {
        _publishAnyResult = true;
        // Armed before the ping, so that the watch goes on even if the address is unusable or the
        // ping is forgotten.
        ScheduleCheck(RecheckWaitTimeSeconds);

        // A damaged address is repaired by a later step of the start-up, which must be reached.
        if (!ServerUrl.TryParse(modelCache.Get<NetworkConfigurationModel>().MasterUrl, out var server))
        {
            UpdateConnectionStatus(true);
            return;
        }

        // A fresh object serves as the ping's identity. A later StartCheck replaces it, and the
        // older callback then fails the comparison in OnPingFinished.
        object ping = _ping = new object();
        transport.Ping(server, WaitingTime, success => OnPingFinished(ping, success));
        // Its result is only stored; it takes effect when HasInternetConnection is next asked.
        transport.Fetch(server, WaitingTime, success => _wwwSuccess = success);
    }

    /// <summary>
    /// The scheduled check keeps running, so pinging resumes with it.
    /// </summary>
    public void StopPing() => _ping = null;

    public void UpdateConnectionStatus(bool isConnected)
    {
        // Once both probes have failed, a repeated false is dropped until StartCheck sets the flag
        // again. While either holds, the flag stays set and repeats are published.
        if (!_publishAnyResult && isConnected == _pingSuccess)
            return;

        _pingSuccess = isConnected;
        _publishAnyResult = HasInternetConnection();
        broker.Pub(new NetworkStatus(HasInternetConnection()));
    }

    public bool HasInternetConnection() => _pingSuccess || _wwwSuccess;

    public void UpdateServerReachableStatus(bool isReachable)
    {
        // An answer is better proof of a connection than the last check.
        _pingSuccess |= isReachable;
        _serverReachable = isReachable;
        broker.Pub(new ServerReachableStatus(isReachable));
    }

    public bool IsOnlineAndHasServerConnection() => _serverReachable && HasInternetConnection();

    public bool IsServerReachable() => _serverReachable;

    public void EnableBackendRequirementIfNeeded(RequestMapping.Api api)
    {
        if (!api.IsAwaited())
            return;

        _backendConnectionCurrentlyRequired = true;
        ui.SetSpinnerVisible(true);
    }

    public void RequireBackend()
    {
        _backendConnectionCurrentlyRequired = true;
        if (_serverReachable)
            ui.SetSpinnerVisible(true);
        else
            notices.ShowUnlessVisible(ScreenType.Connect);
    }

    public void DisableBackendRequirement()
    {
        if (!_backendConnectionCurrentlyRequired)
            return;

        _backendConnectionCurrentlyRequired = false;
        ui.SetSpinnerVisible(false);
    }

    private void OnPingFinished(object ping, bool success)
    {
        if (ping != _ping)
            return;

        // Null also tells OnMissingAnswer that no ping is under way.
        _ping = null;
        // Replaces the 90-second wait that StartCheck armed, so an offline device is probed again
        // one second after each failure.
        if (!success)
            ScheduleCheck(OfflineRecheckSeconds);
        UpdateConnectionStatus(success);
    }

    private void ScheduleCheck(float seconds)
    {
        _recheck?.Stop();
        _recheck = routines.StartCoroutine(CheckAfter(seconds));
    }

    private IEnumerator<Wait> CheckAfter(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        // Forgotten first, because StartCheck schedules anew and would otherwise stop the very
        // routine that is calling it.
        _recheck = null;
        StartCheck();
    }

    /// <summary>The check notices when a lost connection is back, which cuts the request's back-off short.</summary>
    private void OnMissingAnswer()
    {
        OnServerUnavailable();
        // A ping in progress is left alone; restarting it for each empty answer could keep its
        // result from ever counting.
        if (_ping is null)
            StartCheck();
    }

    private void OnServerUnavailable()
    {
        // Published only on the change from reachable to unreachable, not for each failed request.
        if (_serverReachable)
            UpdateServerReachableStatus(false);
        if (!_backendConnectionCurrentlyRequired)
            return;

        ui.SetSpinnerVisible(false);
        notices.ShowUnlessVisible(ScreenType.Connect);
    }

    private IEnumerator<Wait> ShowUnhandledError()
    {
        yield return Wait.EndOfFrame;
        notices.ShowUnlessVisible(ScreenType.UnhandledError);
    }
}
