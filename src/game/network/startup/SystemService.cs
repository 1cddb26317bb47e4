namespace ORV.Services;

/// <summary>
/// Brings the game from the start screen to the moment when the player's data is there and a first state can be entered.
/// </summary>
public class SystemService
{
    public const string SceneAppStart = "AppStart";

    /// <summary>What one message of the start-up adds to the bar.</summary>
    public const float ProgressStep = 0.02f;

    private const int LockedFrameRate = 30;
    private const int DefaultFrameRate = -1;

    [Inject] private readonly MasterServer _masterServer = null!;
    [Inject] private readonly LogListenerService _logListener = null!;
    [Inject] private readonly ConfigurationService _configuration = null!;
    [Inject] private readonly LocalizationService _localization = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;
    [Inject] private readonly ModelSyncService _modelSync = null!;
    [Inject] private readonly IntegrationService _integrations = null!;
    [Inject] private readonly PersistenceService _persistence = null!;
    [Inject] private readonly NetworkNotices _notices = null!;
    [Inject] private readonly AppRestart _restart = null!;
    [Inject] private readonly UnsentActions _unsent = null!;
    [Inject] private readonly UiService _ui = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _broker = null!;
    [Inject] private readonly ICoroutineProvider _routines = null!;

    private Action? _doneCallback;
    private int _pendingNetworkRequests;
    private bool _pendingBaseRequests;
    private bool _hasCharacterArrived;

    /// <summary>The start screen shows the text "System." followed by the name.</summary>
    public enum LoadingState
    {
        LogInitialization,
        LoadConfigurationData,
        CheckInternetConnection,
        LoadGameState,
        Authenticate,
        RequestingPlayerData,
        NoInternetConnection,
        StartIntegrations,
        StartPaymentIntegrations,
        PrepareUiService,
    }

    public bool IsLoading { get; private set; }

    /// <summary>Each <see cref="WaitForAccountSelection"/> flips it; loading does not end while it is set.</summary>
    public bool IsWaitingForAccountSelection { get; private set; }

    private PatientRetry Retry =>
        field ??= new PatientRetry(() => RequestBasePlayerData(requestMap: false), _routines, _broker, _notices, _ui);

    /// <param name="doneCallback">Called once, when the player's data has arrived.</param>
    /// <param name="progressCallback">Gets each step as it starts, its number, and the total.</param>
    public void InitializeBaseGameSystems(Action doneCallback, Action<LoadingState, int, int>? progressCallback = null)
    {
        _doneCallback = doneCallback;
        IsLoading = true;
        _broker.Sub<ConfigurationServiceLoaded>(ApplyMasterUrl);
        _broker.Sub<CharacterModel>(OnCharacterArrived);
        _broker.Sub<NetworkStatus>(OnNetworkStatus);
        _broker.Sub<ServerReachableStatus>(OnServerReachableStatus);
        _broker.Sub<WaitForAccountSelection>(OnWaitForAccountSelection);
        _broker.Sub<LoadingProgressMessage>(NoteProgress);

        new StartupSteps(
        [
            (LoadingState.LogInitialization, _logListener.Init),
            (LoadingState.LoadConfigurationData, InitConfiguration),
            (LoadingState.CheckInternetConnection, _networkManager.Connect),
            (LoadingState.StartIntegrations, _integrations.InitializeBase),
            (LoadingState.LoadGameState, _persistence.LoadGameState),
            (LoadingState.PrepareUiService, PrepareUiService),
            (LoadingState.RequestingPlayerData, RequestBaseSystemData),
            (LoadingState.StartPaymentIntegrations, _integrations.InitializePayment),
        ], _routines, progressCallback).Start();
    }

    /// <summary>
    /// The player's data is asked for only once the flags have come. Their answer tells whether the game-design data is stale,
    /// and that must be fetched first, because the player's data refers to it.
    /// </summary>
    public void RequestBasePlayerData(bool requestMap)
    {
        _pendingNetworkRequests++;
        _modelSync.ForgetRefusals();
        Send(RequestMapping.featureFlagsList(), () =>
        {
            if (requestMap)
                Send(RequestMapping.mapIsland(), RequestPlayer);
            else
                RequestPlayer();
        });

        void RequestPlayer()
        {
            _hasCharacterArrived = false;
            Send(RequestMapping.startup(), OnBaseDataReceived);
        }

        void Send(NetworkRequest request, Action next) => _networkManager.SendMessage(request, next, OnBaseDataFailed);
    }

    /// <summary>Loads the whole game again without a new login. Refused during the start-up.</summary>
    public void RestartApp()
    {
        if (!IsLoading)
            _restart.Begin();
    }

    private void InitConfiguration(Action<bool> callback) => _configuration.Initialize(success =>
    {
        if (success)
            _localization.Initialize();
        _broker.Sub<SettingsConfigurationModel>(ApplyFrameRateLock);
        ApplyFrameRateLock(_modelCache.Get<SettingsConfigurationModel>());

        // The name of the last file would stay on the start screen for as long as the server is looked for.
        _broker.Pub(new LoadingProgressMessage("", 0));
        callback(success);
    });

    private void ApplyMasterUrl(ConfigurationServiceLoaded signal) =>
        _masterServer.ApplyTo(_modelCache.Get<NetworkConfigurationModel>());

    private static void ApplyFrameRateLock(SettingsConfigurationModel settings) =>
        World.Current.Application.TargetFrameRate = settings.FpsLockEnabled ? LockedFrameRate : DefaultFrameRate;

    private static void NoteProgress(LoadingProgressMessage progress)
    {
        if (progress.Message is { Length: > 0 } message)
            Log.Info(message);
    }

    private void PrepareUiService(Action<bool> callback)
    {
        _ui.LoadScreen(ScreenType.Loading);
        _ui.LoadScreen(ScreenType.Spinner);
        callback(true);
    }

    private void RequestBaseSystemData(Action<bool> callback)
    {
        _pendingBaseRequests = true;
        RequestBaseDataIfPossible();
        callback(true);
    }

    private void RequestBaseDataIfPossible()
    {
        if (!_pendingBaseRequests || !_connection.IsOnlineAndHasServerConnection())
            return;

        _pendingBaseRequests = false;
        _unsent.Resume();
        RequestBasePlayerData(requestMap: false);
    }

    private void OnNetworkStatus(NetworkStatus status)
    {
        // Once the start has been given up, nothing asks the server any more, and only that notice can begin anew.
        if (!_connection.IsOnlineAndHasServerConnection() && !_ui.IsVisible(ScreenType.Error))
            _notices.ShowUnlessVisible(ScreenType.Connect);
        RequestBaseDataIfPossible();
    }

    private void OnServerReachableStatus(ServerReachableStatus status) => RequestBaseDataIfPossible();

    private void OnCharacterArrived(CharacterModel character) => _hasCharacterArrived = true;

    private void OnBaseDataReceived()
    {
        // Without the game-design data the player's data could not be read, and without a character there is no game.
        if (IsLoading && (_modelSync.IsSyncing || _modelSync.LacksData || !_hasCharacterArrived))
        {
            bool hasAnswered = _modelSync.LacksData || _modelCache.Get<BalancingModel>().Id != 0;
            OnBaseDataFailed(hasAnswered ? _notices.ShowUnreadableAnswer : null);
            return;
        }

        if (--_pendingNetworkRequests > 0 || !IsLoading)
            return;

        Retry.Succeeded();
        _integrations.FireAdjustEvent(AdjustEventType.GuestLoginSuccess);
        if (!IsWaitingForAccountSelection)
            FinishLoading();
    }

    private void OnBaseDataFailed() => OnBaseDataFailed(explain: null);

    private void OnBaseDataFailed(Action? explain)
    {
        _pendingNetworkRequests--;
        LoggingService.LogError("Failed to get base character data");
        if (IsLoading)
            Retry.Failed(explain);
    }

    /// <summary>After a choice, loading ends when the chosen account's data has arrived.</summary>
    private void OnWaitForAccountSelection(WaitForAccountSelection signal)
    {
        IsWaitingForAccountSelection = !IsWaitingForAccountSelection;
        if (!IsWaitingForAccountSelection)
            RequestBasePlayerData(requestMap: true);
    }

    private void FinishLoading()
    {
        _broker.Unsubscribe<CharacterModel>(OnCharacterArrived);
        _broker.Unsubscribe<NetworkStatus>(OnNetworkStatus);
        _broker.Unsubscribe<ServerReachableStatus>(OnServerReachableStatus);
        _broker.Unsubscribe<WaitForAccountSelection>(OnWaitForAccountSelection);
        IsLoading = false;
        PersistenceService.SkipAuth = false;
        _doneCallback?.Invoke();
    }

    /// <summary>What is being loaded, and how much that adds to a bar that ends at 1.</summary>
    public readonly record struct LoadingProgressMessage(string Message, float Progress);
}
