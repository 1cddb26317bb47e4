using System.Diagnostics;
using ORV.Server;

namespace ORV.Tests.Network;

/// <summary>
/// The game's real services, talking over real sockets to the real local server; screens are only written down, as a rule.
/// </summary>
public sealed class Session : IDisposable
{
    private readonly string _serverFolder = Directory.CreateTempSubdirectory("server-test-").FullName;
    private GameServer? _server;

    public Session(Action<Container>? bind = null, bool hasRealScreens = false)
    {
        StartServer();
        Game = new TestGame(container =>
        {
            if (!hasRealScreens)
                container.Bind<UiService>().To<RecordingUi>();
            container.Replace(new MasterServer(MasterUrl ?? Relay.Url));
            container.Bind<HttpTransport>().To<WatchedTransport>();
            container.Bind<FriendErrandsService>().To<NoErrands>();
            bind?.Invoke(container);
        });
    }

    public Relay Relay { get; } = new();

    /// <summary>The master server of the next start, if it is not the relay.</summary>
    public string? MasterUrl { get; set; }

    public TestGame Game { get; }

    public RecordingUi Ui => (RecordingUi)Game.Get<UiService>();

    public CharacterModel Character => Game.Models.Get<CharacterModel>();

    public int PlayerId => Game.Models.Get<PlayerCredentialsModel>().PlayerId;

    public string ServerUrl => $"http://127.0.0.1:{Relay.ServerPort}";

    public int AccountsOnServer => Directory.GetFiles(Path.Combine(_serverFolder, "accounts"), "*.json").Length;

    public bool IsOnline => Game.Get<IConnectionStatusService>().IsOnlineAndHasServerConnection();

    public int TimesLoaded { get; private set; }

    /// <summary>On the port that it had before, if any.</summary>
    public void StartServer()
    {
        var settings = new ServerSettings { DataFolder = _serverFolder, Port = Relay.ServerPort, CheatsAllowed = true };
        _server = Task.Run(() => GameServer.StartAsync(settings)).Result;
        Relay.ServerPort = new Uri(_server.Url).Port;
    }

    public void StopServer()
    {
        if (_server is { } server)
            Task.Run(async () => await server.DisposeAsync()).Wait();
        _server = null;
    }

    /// <summary>Does what the start screen does.</summary>
    public Session Begin(Action<SystemService.LoadingState, int, int>? progress = null)
    {
        TimesLoaded = 0;
        Game.Get<NetworkManager>().Initialize();
        Game.Get<AuthService>().Initialize();
        Game.Get<SystemService>().InitializeBaseGameSystems(() => TimesLoaded++, progress);
        return this;
    }

    public Session Finish()
    {
        PlayUntil(() => TimesLoaded > 0);
        Settle();
        return this;
    }

    /// <summary>Runs the start-up to its end and forgets its requests.</summary>
    public Session Start()
    {
        Begin().Finish().Relay.Forget();
        return this;
    }

    /// <summary>The next start of the program, with the same saved files.</summary>
    public Session Reopen()
    {
        Game.Restart();
        Relay.Forget();
        return this;
    }

    /// <summary>A list that gets a true for every call of the success callback and a false for every failure.</summary>
    public List<bool> Send(NetworkRequest request)
    {
        List<bool> outcomes = [];
        Game.Get<NetworkManager>().SendMessage(request, () => outcomes.Add(true), () => outcomes.Add(false));
        return outcomes;
    }

    /// <summary>A request that shows how often it was booked.</summary>
    public static NetworkRequest Gems(int amount) => RequestMapping.cheatExecute(
        new Proto.Cheat { type = "premium_add", parameters = { new Proto.CheatParam { key = "amount", value = $"{amount}" } } });

    public List<bool> AddGems(int amount) => Send(Gems(amount));

    public void Settle() => PlayUntil(() => Game.Get<INetworkClient>().IsIdle);

    /// <summary>The game's time flies, but stands still while the network is at work: waits cost nothing and are exact.</summary>
    public void PlayUntil(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition();)
        {
            if (watch.Elapsed.TotalSeconds > 30)
            {
                string paths = string.Join(' ', Relay.Paths.Take(40));
                Assert.Fail($"The game hangs after {paths}\n{string.Join('\n', Game.TakeErrors().Take(5))}");
            }

            bool isBusy = ((WatchedTransport)Game.Get<HttpTransport>()).Running > 0;
            Game.Step(seconds: isBusy ? 0 : 0.25f);
            if (isBusy)
                Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        Relay.Dispose();
        StopServer();
        Directory.Delete(_serverFolder, recursive: true);
        Game.Dispose();
    }

    /// <summary>Shows nothing, and remembers what it was asked to show.</summary>
    public sealed class RecordingUi(ORVMessageBroker broker) : UiService
    {
        public HashSet<ScreenType> Visible { get; } = [];

        /// <summary>The headlines of the error popups.</summary>
        public List<string> Errors { get; } = [];

        public override bool IsVisible(ScreenType screenType) => Visible.Contains(screenType);

        public override void Show(ScreenType screenType, object? viewData = null) => Visible.Add(screenType);

        public override void LoadScreen(ScreenType screenType, object? viewData = null)
        {
        }

        public override void Hide(ScreenType screenType)
        {
            Visible.Remove(screenType);
            broker.Pub(new UiElementClosedEvent(screenType));
        }

        public override void SetSpinnerVisible(bool visible) =>
            _ = visible ? Visible.Add(ScreenType.Spinner) : Visible.Remove(ScreenType.Spinner);

        public override void ShowClientErrorMessage(string headline, string message)
        {
            Errors.Add(headline);
            Show(ScreenType.Error);
        }
    }

    private sealed class WatchedTransport : HttpTransport
    {
        public int Running { get; private set; }

        public override void Post(HttpRequest request, Action<HttpResponse?> completed) => base.Post(request, Watch(completed));

        public override void Ping(Uri host, TimeSpan timeout, Action<bool> completed) =>
            base.Ping(host, timeout, Watch(completed));

        private Action<T> Watch<T>(Action<T> completed)
        {
            Running++;
            return result =>
            {
                Running--;
                completed(result);
            };
        }
    }

    /// <summary>The errands are fetched after every friend list, which would only lengthen the orders of requests here.</summary>
    private sealed class NoErrands : FriendErrandsService
    {
        public override void Initialize() { }
    }
}
