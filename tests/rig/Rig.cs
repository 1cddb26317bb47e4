using System.Runtime.CompilerServices;
using Microsoft.Extensions.Time.Testing;
using ORV.Game.Installers;
using ORV.Samples;
using ORV.Server;

namespace ORV.Tests;

/// <summary>
/// The whole game and its server in one thread, with one seed and one calendar, which moves with the frames.
/// Two runs of one seed send the same requests in the same frames.
/// </summary>
/// <remarks>It fails on each error line that the test does not take.</remarks>
public sealed class Rig : TestGame
{
    /// <summary>It is busy with this while there are no services to ask.</summary>
    public const string Starting = "starting";

    private const int PatienceInFrames = 60 * 60;

    private readonly FakeTimeProvider _calendar;

    /// <summary>Nothing runs until <see cref="Start"/> or <see cref="LogIn"/>.</summary>
    public Rig(RigSettings? settings = null) : this(settings ??= new RigSettings(), new Line(), CalendarAt(settings.Now))
    {
    }

    private Rig(RigSettings settings, Line line, FakeTimeProvider calendar)
        : base(WorldOf(settings, line, calendar), settings.Assets, settings.Seed)
    {
        (Seed, Line, _calendar) = (settings.Seed, line, calendar);
        Player = new RigPlayer(this);
        ServerSettings = settings.Server(new ServerSettings
        {
            DataFolder = Directory.CreateDirectory(Path.Combine(Folder, "server")).FullName,
            NewAccount = settings.Account,
            RandomSeed = settings.Seed,
            Clock = calendar,
            CheatsAllowed = true,
            FlushesToDisk = false,
        });
        RestartServer();
    }

    public int Seed { get; }

    public ServerSettings ServerSettings { get; }

    public Line Line { get; }

    public Player Player { get; }

    public DateTimeOffset Now => _calendar.GetUtcNow();

    /// <summary>None when nothing loads and the server has answered.</summary>
    public string? BusyWith =>
        !IsInstalled ? Starting
        : Get<StateMachine>().IsInTransition ? "loading a state"
        : !Get<INetworkClient>().IsIdle && Line is { IsCut: false, IsHeld: false } ? "waiting for the server"
        : World.Scenes.IsBusy || World.Resources.IsBusy || Get<UiService>().HasLoadingElements() ? "loading"
        : null;

    /// <summary>Plays from the logo of the real start scene until the first state has come to rest.</summary>
    public Rig Start()
    {
        World.Scenes.Load(BasicInstaller.SceneName);
        PlayUntil(() => IsInstalled && Get<StateMachine>().CurrentState is not null);
        return Settle();
    }

    /// <summary>Logs in without a start screen and enters no state: for a screen or a service on its own.</summary>
    public Rig LogIn()
    {
        Install();
        Run(Sample.LogIn(Container));
        return Settle();
    }

    /// <summary>Ends the game as a crash would. Saved files and server stay for the next start.</summary>
    public Rig Kill()
    {
        ReplaceWorld();
        return this;
    }

    /// <summary>Ends the game as closing its window does.</summary>
    public Rig Quit()
    {
        World.Application.Quit();
        while (World.Application.LastWork?.Invoke() == true)
            Step();
        return Kill();
    }

    /// <summary>The server forgets all that is not in its files.</summary>
    public void RestartServer() => Line.Server = new DirectServer(ServerSettings);

    /// <summary>On the server, the player is again as at first; the game hears of it at the next login.</summary>
    public void BeginAnew() => Line.Server.BeginAnew();

    public Sight Sees(Element element) => Player.Sees(element);

    public void SeesNo(Element element) => Player.SeesNo(element);

    public void Taps(Element element) => Player.Taps(element);

    public void Taps(Vector2 point) => Player.Taps(point);

    public Rig Settle()
    {
        // What an answer or a load sets off begins a frame later.
        int calmFrames = 0;
        PlayWhile(() => (calmFrames = BusyWith is null ? calmFrames + 1 : 0) > 2 ? null : $"The game is still {BusyWith}.");
        return this;
    }

    /// <summary>Fails when the frames are used up, with the error lines so far.</summary>
    public void PlayUntil(
        Func<bool> condition, int maxFrames = PatienceInFrames, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        PlayWhile(() => condition() ? null : $"Still waiting for {what}.", maxFrames);

    /// <summary>The obstacle that remains when the frames are used up becomes the test's message.</summary>
    public void PlayWhile(Func<string?> findObstacle, int maxFrames = PatienceInFrames)
    {
        for (int frame = 0; findObstacle() is { } obstacle; frame++)
        {
            if (frame >= maxFrames)
                Assert.Fail(Explain(obstacle));
            Step();
        }
    }

    /// <summary>Lets the game run by itself; long frames make an hour cheap.</summary>
    public void Rest(TimeSpan span, float frameSeconds = 0.1f) =>
        Step((int)Math.Ceiling(span.TotalSeconds / frameSeconds), frameSeconds);

    /// <summary>Moves the calendar of both sides between two frames, as a night with the lid closed does.</summary>
    public void Jump(TimeSpan span) => _calendar.AdjustTime(Now + span);

    /// <summary>Sets the device's time zone, as summer time and journeys do; the server hears of it at the next login.</summary>
    public void TakesTimeZone(int hours) => _calendar.SetLocalTimeZone(ZoneOf(TimeSpan.FromHours(hours)));

    /// <summary>Runs one of the server's cheats, as in <c>Cheat("premium_add", ("amount", 50))</c>.</summary>
    public void Cheat(string type, params (string Key, object Value)[] parameters)
    {
        var cheat = new Proto.Cheat { type = type };
        foreach (var (key, value) in parameters)
            cheat.parameters.Add(new Proto.CheatParam { key = key, value = $"{value}" });
        Assert.True(Send(RequestMapping.cheatExecute(cheat)), Explain($"The cheat '{type}' was refused."));
    }

    /// <summary>Sends a request past the screens, and says whether the server took it.</summary>
    public bool Send(NetworkRequest request)
    {
        bool? isTaken = null;
        Get<NetworkManager>().SendMessage(request, () => isTaken = true, () => isTaken = false);
        PlayUntil(() => isTaken is not null);
        return isTaken!.Value;
    }

    /// <summary>Kills the game, logs in again, and fails if the server tells of other holdings than the game had.</summary>
    public void AssertAgreesWithServer()
    {
        Settle();
        LetComeWhatIsAboutTo();
        var client = Holdings.Of(Models);
        var server = Holdings.Of(Kill().LogIn().Models);
        string[] differences =
        [
            .. client.Except(server).Select(line => $"client: {line}"),
            .. server.Except(client).Select(line => $"server: {line}"),
        ];
        Assert.True(differences.Length == 0, Explain($"Client and server disagree.\n{string.Join('\n', differences)}"));
    }

    protected override void StepOnce(float seconds)
    {
        _calendar.Advance(TimeSpan.FromSeconds(seconds));
        World.Step(seconds);

        // With a window, other threads read files and calculate stages, and frames at this pace would leave them no time. What
        // opens moves until its pictures are read.
        if (World.Rendering.HasWindow && (World.Resources.IsBusy || World.Rendering.IsCovered || World.Widgets.IsMoving))
            Thread.Sleep(1);
    }

    protected override string Explain(string problem) => base.Explain($"{problem}\nSeed {Seed}, frame {World.Clock.Frame}.");

    /// <summary>
    /// The client's clock may be a second ahead: a pet that wakes or water that comes between the two looks would tell the
    /// sides apart.
    /// </summary>
    private void LetComeWhatIsAboutTo()
    {
        var soon = Get<TimeManager>().GetCurrentServerTime().AddSeconds(2);
        int untilWater = Get<CurrencyService>().GetRemainingWaterRefillTime();
        if (untilWater <= 2 || untilWater >= Models.Get<BalancingModel>().WaterRechargeInterval - 2
            || Models.Get<PetStableModel>().Pets.Exists(pet => !pet.Alive && pet.ReviveTimestamp < soon))
        {
            Rest(TimeSpan.FromSeconds(3));
        }
    }

    private static FakeTimeProvider CalendarAt(DateTimeOffset now)
    {
        var calendar = new FakeTimeProvider(now.ToUniversalTime());
        calendar.SetLocalTimeZone(ZoneOf(now.Offset));
        return calendar;
    }

    private static TimeZoneInfo ZoneOf(TimeSpan offset) => TimeZoneInfo.CreateCustomTimeZone("Rig", offset, null, null);

    private static WorldSettings WorldOf(RigSettings settings, Line line, TimeProvider calendar) => new()
    {
        Calendar = calendar,
        SystemLanguage = settings.Language,
        SetupContainer = container =>
        {
            container.Replace(new MasterServer(DirectServer.Url) { Home = settings.IsAtHome ? line.Server : null });
            container.Replace(line.Connect());
            if (!settings.Lessons)
                container.Bind<TutorialService>().To<NoLessons>();
            settings.Bind?.Invoke(container);
        },
    };
}
