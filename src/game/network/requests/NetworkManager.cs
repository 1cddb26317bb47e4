using ORV.Proto;
using ORV.Rules;

namespace ORV.Networking;

/// <summary>The front door to the game server: encodes requests, and applies each answer before its caller hears of it.</summary>
public class NetworkManager
{
    // The year 3000. Times beyond it are nonsense that would overflow every date computed from the server's clock.
    private const long LatestServerTime = 32_503_680_000;

    private readonly ProtoSerializer _serializer = new();
    private readonly Stack<Action<bool>> _connectCallbacks = [];

    [Inject] private readonly INetworkClient _client = null!;
    [Inject] private readonly ORVMessageBroker _broker = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;
    [Inject] private readonly GodMessageExtractor _extractor = null!;
    [Inject] private readonly ModelSyncService _modelSync = null!;
    [Inject] private readonly NetworkErrorHandler _errorHandler = null!;
    [Inject] private readonly GameExceptionManager _gameExceptions = null!;
    [Inject] private readonly ModelReloader _reloader = null!;
    [Inject] private readonly HttpStatusReactions _statusReactions = null!;
    [Inject] private readonly NetworkNotices _notices = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly AuthService _authService = null!;

    /// <summary>The start screen calls it once, before the login service and the start-up pipeline.</summary>
    public void Initialize()
    {
        _broker.Sub<NetworkRequest>(SendMessage);
        _broker.Sub<NetworkErrorMessage>(error => ShowSystemErrorMessage(error.Title, error.Message));
        _broker.Sub<NetworkStatus>(ConnectionStatusChanged);
        _client.SessionExpired += () => _authService.RenewSession(_client.Resume);
        _statusReactions.Register();
        _gameExceptions.Initialize();
    }

    /// <summary>Starts a connection check, and calls back as soon as a check succeeds.</summary>
    public virtual void Connect(Action<bool> callback)
    {
        _connectCallbacks.Push(callback);
        _broker.Pub(new StartConnectionCheck());
    }

    public virtual void SendMessage(NetworkRequest request) => SendMessage(request, null, null);

    /// <summary>Exactly one of the callbacks runs, however often the request has to be sent.</summary>
    public virtual void SendMessage(NetworkRequest request, Action? successCallback, Action? failCallback)
    {
        long now = _timeManager.GetCurrentServerTimeLong();
        if (request.body is EntityIdentifier identifier)
            identifier.now = new Proto.Time { timestamp = now };
        byte[]? body = request.body is null ? null : _serializer.Serialize(request.body);

        var wrapper = new RequestWrapper
        {
            Id = RequestIds.Create(now),
            Request = request,
            SuccessCallback = successCallback,
            FailCallback = failCallback,
        };
        _connection.EnableBackendRequirementIfNeeded(request.destination);
        _client.Send(request.destination, body, OnNetworkClientResponse, wrapper);
    }

    public void OnNetworkClientResponse(RequestWrapper wrapper)
    {
        if (Decode(wrapper) is not { } envelope)
        {
            EndWait();
            wrapper.ReportFailure();

            // Whether it is booked is not known. A question that is asked again may bring the popup again, and again.
            if (wrapper.Request is { } unclear && !unclear.destination.IsQuestion())
                _reloader.NoteDropped(unclear.destination);
            return;
        }

        bool succeeded = envelope.error.Length == 0;
        if (succeeded)
            LoggingService.LogFailureOf(() => _modelSync.Sync(envelope));
        else
            ReportError(wrapper, envelope.error);

        if (wrapper.Request is { } request)
            _reloader.MakeUpFor(request.destination, envelope);
        _extractor.extract(envelope);
        EndWait();
        if (succeeded)
            wrapper.ReportSuccess();
        if (envelope.server_time is > 0 and < LatestServerTime)
            _timeManager.UpdateServerTime(envelope.server_time);
    }

    /// <summary>Shown only in builds that have debugging enabled.</summary>
    public void ShowSystemErrorMessage(string headline, string message) => _notices.ShowWhenDebugging(headline, message);

    /// <summary>An earlier request's answer must not free the screen for a second click on what has only been queued.</summary>
    private void EndWait()
    {
        if (!_client.IsAwaited)
            _connection.DisableBackendRequirement();
    }

    private GodMessage? Decode(RequestWrapper wrapper)
    {
        string fault = "It is empty.";
        try
        {
            if (wrapper.Response?.Body is { Length: > 0 } body)
                return _serializer.Deserialize<GodMessage>(body);
        }
        catch (ProtoException exception)
        {
            fault = exception.Message;
        }

        LoggingService.LogError(
            $"The answer to {wrapper.Request?.destination ?? RequestMapping.Api.Auth} is unreadable. {fault}");
        _notices.ShowUnreadableAnswer();
        return null;
    }

    private void ReportError(RequestWrapper wrapper, string code)
    {
        wrapper.ReportFailure();
        LoggingService.LogFailureOf(() =>
        {
            if (!_errorHandler.Handle(code))
                ShowSystemErrorMessage("Server Error", code);
        });
    }

    private void ConnectionStatusChanged(NetworkStatus status)
    {
        if (!status.IsConnected)
            return;

        if (!_connection.IsServerReachable())
            TryServerAgain();
        for (int waiting = _connectCallbacks.Count; waiting > 0; waiting--)
            Guard.Run(_connectCallbacks.Pop(), true, this);
    }

    /// <summary>
    /// Only an answer shows that the server is back, and after a maintenance status no request is left to get one.
    /// </summary>
    private void TryServerAgain()
    {
        if (_client.IsIdle && !_authService.IsLoginPending)
            SendMessage(RequestMapping.featureFlagsList());
        else if (_connectCallbacks.Count > 0)
            _client.RetryNow();
    }
}
