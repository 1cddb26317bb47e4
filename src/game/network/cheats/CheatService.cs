/*
 * Waits for the configuration and, if debugging is enabled, registers variables and actions with
 * the console and creates its view. App and tool actions stay registered, while stage actions come
 * and go with the visible game state. Those act through a CheatModule that is put on the player on
 * demand, and the module in turn calls back here to collect items and knowledge. Market changes
 * and deleted configurations end in a new request for the player's base data.
 */
using ORV.Infrastructure.State;
using ORV.SceneStates;

namespace ORV.Services;

/// <summary>Fills the developer console, in builds that have debugging enabled; in all others there is none.</summary>
public class CheatService : IInitializable, IDisposable
{
    private const int LimitedFrameRate = 10;
    private const int MostStars = 3;

    [Inject] private readonly MasterServer _masterServer = null!;
    [Inject] private readonly DeveloperConsole _console = null!;
    [Inject] private readonly SystemService _system = null!;
    [Inject] private readonly AuthService _auth = null!;
    [Inject] private readonly FacebookService _facebook = null!;
    [Inject] private readonly ConfigurationService _configuration = null!;
    [Inject] private readonly ICrashReporter _crashReporter = null!;
    [Inject] private readonly StageService _stages = null!;
    [Inject] private readonly PoiService _pois = null!;
    [Inject] private readonly KnowledgepointService _knowledge = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly GameObjectLookupService _lookup = null!;
    [Inject] private readonly InstantiationService _instantiation = null!;
    [Inject] private readonly EngineApplicationWrapper _application = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _broker = null!;
    [Inject] private readonly UiService _ui = null!;

    /// <summary>
    /// The host in use when a market change or a deletion began; ReloadIfMarketChanged compares the
    /// new host with it.
    /// </summary>
    private string? _currentMarket;
    /// <summary>
    /// The frame rate to go back to. It has a value only while the limit is on, so it also tells
    /// which way the toggle goes.
    /// </summary>
    private int? _originalTargetFrameRate;

    private GameConfigurationModel Game => _modelCache.Get<GameConfigurationModel>();

    private NetworkConfigurationModel Network => _modelCache.Get<NetworkConfigurationModel>();

    /// <summary>Whether debugging is enabled is known only once the configuration has been loaded.</summary>
    public void Initialize() => _broker.Sub<ConfigurationServiceLoaded>(OnConfigurationLoaded);

    /// <summary>
    /// Removing a handler that was never added does nothing, so this also works where debugging is
    /// disabled.
    /// </summary>
    public void Dispose() => _stateMachine.OnGameStateVisibleEvent -= OnGameStateVisible;

    public void CollectItems()
    {
        // ToList makes a copy, so the loop does not depend on the stage's own list staying
        // unchanged while points are used. Without a current stage the loop is empty.
        foreach (var poi in _stages.GetCurrentStage()?.PointsOfInterest.ToList() ?? [])
        {
            if (_pois.CanUsePoi(poi))
                _pois.UsePoi(poi, showChestReward: false);
        }
    }

    public void KillEnemies()
    {
        // The enemies of all groups are collected into a separate list before the first one is
        // killed, and each kill gets its own CombatModel.
        foreach (var monster in _stages.GetCurrentStage()?.EnemyGroups.SelectMany(group => group.Enemies).ToList() ?? [])
            _pois.KillEnemy(monster, new CombatModel());
    }

    public void CollectKnowledgePoint()
    {
        if (_stages.GetCurrentStage() is { } stage)
            _knowledge.UseKnowledgePoint(stage.KnowledgePoint);
    }

    /// <summary>None while there is no player in the scene.</summary>
    public CheatModule? AddCheatModuleToCharacter()
    {
        var player = _lookup.GetPlayer();
        if (!player.Exists())
            return null;

        // Added at most once per player object, so the chosen stars and the jump position last
        // between actions. The dependencies are resolved at once because the module's methods use
        // the injected services.
        if (!player.GetComponent<CheatModule>().Exists())
            _instantiation.ResolveObjectDependencies(player.AddComponent<CheatModule>());
        return player.GetComponent<CheatModule>();
    }

    private void OnConfigurationLoaded(ConfigurationServiceLoaded signal)
    {
        // Done before anything else, so that a second load of the configuration does not register
        // everything again.
        _broker.Unsubscribe<ConfigurationServiceLoaded>(OnConfigurationLoaded);
        if (!Game.DebugEnabled)
            return;

        RegisterVariables();
        RegisterAppActions();
        RegisterToolActions();
        // Where the market selection is not shown, a network configuration message is what starts
        // the reload after a change of host.
        if (!Network.ShowMarketSelection)
            _broker.Sub<NetworkConfigurationModel>(_ => ReloadIfMarketChanged());
        _stateMachine.OnGameStateVisibleEvent += OnGameStateVisible;
        _instantiation.InstantiatePrefabAsChild(
            World.Current.Resources.Require<GameObject>(DeveloperConsoleView.Template), GameObject.FindWithTag("UiRoot")!);
    }

    private void RegisterVariables()
    {
        var variables = new CheatVariables(_modelCache, _broker);
        _console.RegisterVariable(variables.IsFpsEnabled);
        _console.RegisterVariable(variables.IsErrorPopupEnabled);
        _console.RegisterVariable(variables.ShowDisableCamera);
    }

    private void RegisterAppActions()
    {
        // Actions wrapped in Closing hide the console afterwards; the others leave it open, for
        // instance to show the printed versions.
        _console.RegisterAction("App: Restart App", Closing(_system.RestartApp));
        _console.RegisterAction("App: Change Market", ChangeMarket);
        _console.RegisterAction("App: Delete Config and Restart", Closing(DeleteConfigs));
        _console.RegisterAction("App: Delete User", DeleteUser);
        _console.RegisterAction("App: Delete Models", Closing(DeleteModels));
        _console.RegisterAction("App: Versions", PrintVersions);
    }

    private void RegisterToolActions()
    {
        // The exception is thrown on purpose and not caught here, unlike the next two entries,
        // which call the crash reporter and the log directly.
        _console.RegisterAction("Crash Report: Exception", () => throw new InvalidOperationException("A tester asked for this."));
        _console.RegisterAction("Crash Report: Custom", ReportTestException);
        _console.RegisterAction("Crash Report: Error", () => LoggingService.LogError("A tester asked for this."));
        _console.RegisterAction("Performance: Toggle FPS Limit", ToggleFrameRateLimit);
        _console.RegisterAction("Performance: Log Statistics", Utils.TimingMonitor.LogStatistics);
        _console.RegisterAction("Server: Cheats", Closing(() => _ui.Show(ScreenType.ServerCheat)));
        _console.RegisterAction("Account switch", Closing(() => _ui.Show(ScreenType.Settings)));
    }

    /// <summary>
    /// Runs at each change of the visible state. The label identifies an action when it is removed,
    /// so StageActions must yield the same labels every time; the delegates are new on each call.
    /// </summary>
    private void OnGameStateVisible(GameState state)
    {
        foreach (var (label, action) in StageActions())
        {
            if (state is LevelState or CombatGameState)
                _console.RegisterAction(label, action);
            else
                _console.UnregisterAction(label);
        }
    }

    /// <summary>
    /// Each action looks up the player when it is run, not when it is registered. If there is no
    /// player then, the null check makes it do nothing.
    /// </summary>
    private IEnumerable<(string Label, Action Action)> StageActions()
    {
        yield return ("Stage: Finish Stage", Closing(() => AddCheatModuleToCharacter()?.CompleteTheStageInstant()));
        yield return ("Stage: Jump to next PoI", Closing(() => AddCheatModuleToCharacter()?.JumpToNextPOI()));
        yield return ("Stage: Disable all enemies", () => AddCheatModuleToCharacter()?.DisableAllEnemiesAndHazards());
        yield return ("Stage: Collect all PoIs", () => AddCheatModuleToCharacter()?.TryToUseAllPoisAndKnowledge());
        // The second argument of Range is a count, so 3 + 1 yields 0, 1, 2 and 3.
        foreach (int stars in Enumerable.Range(0, MostStars + 1))
            yield return ($"Stage: Set {stars} Stars", () => AddCheatModuleToCharacter()?.SetStars(stars));
    }

    /// <summary>
    /// The combined delegate runs the action first and Hide second; if the action throws, the
    /// console stays open.
    /// </summary>
    private Action Closing(Action action) => action + _console.Hide;

    private void ChangeMarket()
    {
        // Must be noted before the screen opens, as the host can change from then on.
        _currentMarket = Network.GameHost;
        _ui.Show(ScreenType.Connect);
    }

    private void DeleteConfigs()
    {
        _currentMarket = Network.GameHost;
        // The rest waits in the callback, so base data and map are requested only after the
        // deletion has reported back.
        _configuration.DeleteConfigs(_ =>
        {
            _masterServer.ApplyTo(Network);

            // The saved island and game-design data are gone too; what is still in memory must not pass for current.
            _modelCache.Get<BalancingModel>().Id = 0;
            _system.RequestBasePlayerData(requestMap: true);
        });
    }

    private void ReloadIfMarketChanged()
    {
        // After a change that began on host A, choosing A again requests nothing, while choosing B
        // loads player data and map anew.
        if (Network.GameHost != _currentMarket)
            _system.RequestBasePlayerData(requestMap: true);
    }

    private void DeleteUser()
    {
        _facebook.LogoutFacebook();
        // The restart waits for the answer to the registration. Closing only builds the delegate,
        // hence the second pair of parentheses that runs it.
        _auth.Register(_ => Closing(_system.RestartApp)());
    }

    private void DeleteModels()
    {
        // The models must be gone before the restart, which would otherwise load them again.
        _configuration.DeleteAllModels();
        _system.RestartApp();
    }

    /// <summary>
    /// The engine version is read from the assembly that contains World.
    /// </summary>
    private void PrintVersions() => _console.Print(
        $"Versions:\n    Client: '{_application.AppVersion}'\n    Engine: '{typeof(World).Assembly.GetName().Version}'");

    private void ReportTestException() =>
        _crashReporter.RecordCustomException("TestException", "Reason: I want to test", "Awesome Test StackTrace");

    private void ToggleFrameRateLimit()
    {
        var application = World.Current.Application;
        (application.TargetFrameRate, _originalTargetFrameRate) = _originalTargetFrameRate is { } original
            ? (original, (int?)null)
            : (LimitedFrameRate, application.TargetFrameRate);
    }
}
