using System.Globalization;
using static ORV.Networking.RequestMapping;

namespace ORV.Networking;

/// <summary>The queue under every request: one in flight, and each sent again, unchanged, until an answer settles it.</summary>
public sealed class NetworkClient(
    IHttpTransport transport,
    MasterServer master,
    IConnectionStatusService connection,
    ModelCache modelCache,
    ORVMessageBroker broker,
    ICoroutineProvider routines) : INetworkClient, IInitializable
{
    private const int Forbidden = 403;

    /// <summary>About two minutes, in which a server behind a gateway has mostly started again.</summary>
    private const int MostGatewayTries = 10;

    private readonly Dictionary<string, Action<Api, byte[]?, HttpResponse>> _errorHandlers = [];
    private readonly RetrySchedule _retries = new();

    // A request stays in its list until it is settled, so one that got no answer is still ahead of newer ones.
    private readonly List<RequestContainer> _loginRequests = [];
    private readonly List<RequestContainer> _gameRequests = [];
    private Routine? _retryRoutine;
    private int _inFlight;
    private bool _isWaitingForSession;
    private bool _hasNetworkConnection = true;

    public event Action? SessionExpired;

    public bool IsIdle => _loginRequests.Count == 0 && _gameRequests.Count == 0;

    /// <summary>The errands are also fetched behind the player's back, whenever a friend comes or goes.</summary>
    public bool IsAwaited => _gameRequests.Exists(request =>
        request.Destination != Api.ErrandtraderList && request.Destination.IsAwaited());

    public bool HasActionsToSend => _gameRequests.Exists(request => !request.Destination.IsQuestion());

    public List<QueuedRequest> FindActions() => _gameRequests.FindAll(request => !request.Destination.IsQuestion())
        .ConvertAll(action => new QueuedRequest(action.Destination, action.Body, action.Wrapper.Id));

    private bool HasGameRequestToSend => _gameRequests.Count > 0 && !_isWaitingForSession;

    private NetworkConfigurationModel Configuration => modelCache.Get<NetworkConfigurationModel>();

    public void Initialize() => broker.Sub<NetworkStatus>(UpdateNetworkStatus);

    public void addErrorHandler(string statusCode, Action<Api, byte[]?, HttpResponse> handler) =>
        _errorHandlers.Add(statusCode, handler);

    public void Send(Api destination, byte[]? body, Action<RequestWrapper>? completeCallback, RequestWrapper wrapper)
    {
        if (destination.IsMasterEndpoint())
            _loginRequests.RemoveAll(request => request.Attempts == 0);
        ListOf(destination).Add(new RequestContainer(destination, body, completeCallback, wrapper));
        StartNextRequest();
    }

    public void SendAuth(byte[] credentials, Action<RequestWrapper>? completeCallback, RequestWrapper wrapper)
    {
        var request = new RequestContainer(Api.Auth, credentials, completeCallback, wrapper);
        _loginRequests.Insert(0, request);
        Transmit(request);
    }

    public void RetryNow() => StartNextRequest();

    public void Resume()
    {
        _isWaitingForSession = false;
        StartNextRequest();
    }

    public void AbandonActions()
    {
        var abandoned = _gameRequests.FindAll(request => !request.Destination.IsQuestion());
        _gameRequests.RemoveAll(abandoned.Contains);
        abandoned.ForEach(request => request.Wrapper.ReportFailure());
        if (!IsAwaited)
            connection.DisableBackendRequirement();
    }

    private void UpdateNetworkStatus(NetworkStatus status)
    {
        bool hasReturned = status.IsConnected && !_hasNetworkConnection;
        _hasNetworkConnection = status.IsConnected;
        if (hasReturned)
            StartNextRequest();
    }

    private void StartNextRequest()
    {
        if (_inFlight > 0)
            return;

        if (_loginRequests is [var login, ..] && !(login.Wrapper.ChangesPlayer && HasGameRequestToSend))
            Transmit(login);
        else if (HasGameRequestToSend)
            Transmit(_gameRequests[0]);
    }

    private void Transmit(RequestContainer request)
    {
        bool toMaster = request.Destination.IsMasterEndpoint();
        request.Url = (toMaster ? Configuration.MasterUrl : Configuration.GameUrl) + resolve(request.Destination);
        if (request.Attempts++ > 0)
        {
            string kind = toMaster ? "master " : request.Destination == Api.Auth ? "auth " : "";
            Log.Warning($"Re-Sending failed {kind}request to URI: {request.Url}");
        }

        _retryRoutine?.Stop();
        _inFlight++;
        request.StartTime = World.Calendar.GetTimestamp();
        var timeout = TimeSpan.FromSeconds(Configuration.RequestTimeout);
        transport.Post(
            new HttpRequest(request.Url, request.Body ?? [], request.Wrapper.Id, toMaster, timeout)
            {
                Word = toMaster ? master.Word : null,
            },
            response => HttpResponseReceived(request, response));
    }

    /// <summary>The request counts as in flight while its callbacks run, so that what they send is only queued.</summary>
    private void HttpResponseReceived(RequestContainer request, HttpResponse? response)
    {
        bool canGoOn = TakeAnswer(request, response);
        _inFlight--;
        if (canGoOn)
            StartNextRequest();
        else
            RetryLater();
    }

    /// <returns>Whether the next request need not wait.</returns>
    private bool TakeAnswer(RequestContainer request, HttpResponse? response)
    {
        if (response is null || (HasMetOnlyTheGateway(request, response) && ++request.GatewayTries < MostGatewayTries))
        {
            HandleInvalidResponse(request);
            return false;
        }

        if (IsUnsaved(request, response))
        {
            ReactTo(request, response);
            return false;
        }

        HandleResponse(request, response);
        return true;
    }

    /// <summary>
    /// That is no answer to what is shown as done, nor to a start, which has its price: a server that has heard of it will know it
    /// again.
    /// </summary>
    private static bool HasMetOnlyTheGateway(RequestContainer request, HttpResponse response) =>
        response.IsFromGateway && (IsShownAsDone(request) || request.Destination == Api.MapStart);

    /// <summary>The player may make room on the disk.</summary>
    private static bool IsUnsaved(RequestContainer request, HttpResponse response) =>
        IsShownAsDone(request) && HttpStatusReactions.FindSaveFault(response) is not null;

    /// <summary>Nobody would undo it.</summary>
    private static bool IsShownAsDone(RequestContainer request) =>
        !request.Destination.IsLoginEndpoint()
        && !request.Destination.IsQuestion()
        && request.Wrapper.FailCallback is null;

    private void HandleInvalidResponse(RequestContainer request)
    {
        Log.Warning($"Sending request to URI: {request.Url} resulted in undefined response (null)!");
        if (connection.IsServerReachable())
            connection.UpdateServerReachableStatus(false);
        broker.Pub(new ResponseNullError());
    }

    private void RetryLater()
    {
        _retryRoutine?.Stop();
        _retryRoutine = routines.StartCoroutine(StartNextRequestAfterRetryCooldown());
    }

    /// <summary>In real seconds: game states wait for answers while the engine's time stands still.</summary>
    private IEnumerator<Wait> StartNextRequestAfterRetryCooldown()
    {
        yield return Wait.RealSeconds(_retries.Cooldown);
        _retryRoutine = null;
        _retries.Grow();
        StartNextRequest();
    }

    private void HandleResponse(RequestContainer request, HttpResponse response)
    {
        if (!connection.IsOnlineAndHasServerConnection())
            connection.UpdateServerReachableStatus(true);
        _retries.RecordResponse(World.Calendar.GetElapsedTime(request.StartTime));

        if (response.StatusCode == Forbidden && !request.Destination.IsLoginEndpoint() && !request.HasOutlivedSession)
        {
            request.HasOutlivedSession = true;
            _isWaitingForSession = true;
            LoggingService.LogFailureOf(() => SessionExpired?.Invoke());
            return;
        }

        ListOf(request.Destination).Remove(request);
        request.Wrapper.Response = response;
        if (response.IsSuccess)
            HandleSuccess(request);
        else if (request.Wrapper.TakesRefusal?.Invoke(response) is not true)
            HandleErrorStatus(request, response);
    }

    private void HandleSuccess(RequestContainer request)
    {
        _retries.StartOver(Configuration.RetryCooldown);
        LoggingService.LogFailureOf(() => request.CompleteCallback?.Invoke(request.Wrapper));
    }

    private void HandleErrorStatus(RequestContainer request, HttpResponse response)
    {
        request.Wrapper.ReportFailure();
        ReactTo(request, response);

        // Only now, since the handlers decide by the requirement whether the player must be told.
        if (!IsAwaited)
            LoggingService.LogFailureOf(connection.DisableBackendRequirement);
    }

    private void ReactTo(RequestContainer request, HttpResponse response)
    {
        LoggingService.LogError($"Completed request to URI: {request.Url} with error: {response.Message} {response.StatusCode}");
        if (_errorHandlers.TryGetValue(response.StatusCode.ToString(CultureInfo.InvariantCulture), out var handler))
            LoggingService.LogFailureOf(() => handler(request.Destination, request.Body, response));
        else
            LoggingService.LogError($"{response.StatusCode} URL:{request.Url}");
    }

    private List<RequestContainer> ListOf(Api destination) => destination.IsLoginEndpoint() ? _loginRequests : _gameRequests;

    /// <summary>One request, from the queue to its answer.</summary>
    private sealed class RequestContainer(Api destination, byte[]? body, Action<RequestWrapper>? callback, RequestWrapper wrapper)
    {
        public Api Destination => destination;
        public byte[]? Body => body;
        public Action<RequestWrapper>? CompleteCallback => callback;
        public RequestWrapper Wrapper => wrapper;
        public string Url { get; set; } = "";
        public int Attempts { get; set; }
        public long StartTime { get; set; }

        /// <summary>A new login has been made for it; if it is refused again, the session is not the reason.</summary>
        public bool HasOutlivedSession { get; set; }

        /// <summary>How often a gateway has found no server for it.</summary>
        public int GatewayTries { get; set; }
    }
}
