/*
 * Drives a whole start-up of the game against a real local server and checks which requests
 * arrive, in what order, and what state is left. Session holds game, server and Relay together;
 * Begin starts loading, Finish steps the game until the loaded callback has come and the network
 * is idle, and Reopen stands for the next program start with the same files. A test bends the
 * server by calling Relay.Replace before the request in question is sent. Requests pile up in the
 * relay until Start, Reopen or Forget clears them, so each list of paths covers only what came
 * after that.
 */
using System.Text;
using System.Text.Json;
using ORV.Game.Installers;
using static ORV.Services.SystemService;

namespace ORV.Tests.Network;

/// <summary>From the start screen to the player's data, with a server that behaves and with one that does not.</summary>
public sealed class StartupTests : IDisposable
{
    /// <summary>
    /// Headline of the popup that a start puts up when it gives up. Tests wait for it in the
    /// recorded errors, so it must match the game's text exactly.
    /// </summary>
    private const string ServerDown = "No way ashore";

    /// <summary>
    /// The order matters, as the cold start is compared with it as a sequence. It also feeds
    /// Failures, so a path added here brings eight more cases.
    /// </summary>
    private static readonly string[] ColdStart =
        ["/directPlay", "/auth", "/balancing/load", "/map/island", "/featureFlags/list", "/startup"];

    private readonly Session _session = new();

    private Relay Relay => _session.Relay;

    private TestGame Game => _session.Game;

    public void Dispose() => _session.Dispose();

    [Fact]
    public void AColdStartRegistersAGuestAndFetchesTheDesignBeforeThePlayer()
    {
        List<(LoadingState State, int Frame)> steps = [];
        // The frame is noted with each report, so that the test can tell steps that were spread
        // over frames from steps that ran in one go.
        _session.Begin((state, _, _) => steps.Add((state, Game.World.Clock.Frame))).Finish();

        Assert.Equal(ColdStart, Relay.Paths);
        // Several reports may fall into one frame; what counts is that they cover eight different
        // ones.
        Assert.Equal(8, steps.DistinctBy(step => step.Frame).Count());
        Assert.Equal(LoadingState.StartPaymentIntegrations, steps[^1].State);
        Assert.True(_session.Character.Level > 1);
        Assert.NotEmpty(Game.Models.Get<IslandModel>().AllStages);
        Assert.Empty(_session.Ui.Visible);
        Assert.Equal(1, _session.TimesLoaded);

        string password = Game.Models.Get<PlayerCredentialsModel>().Password;
        // The password may be stored, but not in readable form in any file of the data folder.
        Assert.All(Directory.GetFiles(Game.DataDirectory), file => Assert.DoesNotContain(password, File.ReadAllText(file)));
    }

    [Fact]
    public void AWarmStartOnAnotherPortKeepsAccountAndCaches()
    {
        int player = _session.Start().PlayerId;
        // The second relay has a port of its own but forwards to the same server, so the account
        // is still known there. Only the master address differs from the first start.
        using var moved = new Relay { ServerPort = Relay.ServerPort };
        _session.MasterUrl = moved.Url;
        // With the old relay closed, a request to the remembered old address would fail instead of
        // passing unnoticed.
        Relay.Dispose();

        _session.Reopen().Begin().Finish();

        // A known account logs in by /play instead of /directPlay, and the missing /balancing/load
        // and /map/island show that both came from the cache.
        Assert.Equal(["/play", "/auth", "/featureFlags/list", "/startup"], moved.Paths);
        Assert.Equal(player, _session.PlayerId);
        var login = JsonDocument.Parse(moved.Requests[0].Body).RootElement;
        // Compared as a sequence, so a member that is added, dropped or moved fails the test.
        Assert.Equal(["name", "password", "meta", "network"], login.EnumerateObject().Select(member => member.Name));
        Assert.Equal(["application/json", "application/x-protobuf"],
            moved.Requests[..2].Select(sent => sent.Header("Content-Type")));
    }

    [Fact]
    public void AnotherMasterGetsANewGuestAndNeitherPasswordNorSession()
    {
        int player = _session.Start().PlayerId;
        Game.Get<CredentialsService>().SetPreferredAccount(player);
        // Start has cleared the relay, so this request becomes Requests[0]; it is sent after the
        // login and shows the session's cookie.
        _session.Send(RequestMapping.characterLoad());
        _session.Settle();
        string cookie = Relay.Requests[0].Header("Cookie");
        // Same relay and same port, only another host name: that alone must make it a different
        // master.
        _session.MasterUrl = Relay.Url.Replace("127.0.0.1", "localhost");

        _session.Reopen().Begin().Finish();

        Assert.Equal("/directPlay", Relay.Paths[0]);
        Assert.Contains("/balancing/load", Relay.Paths);
        // Header gives an empty string when there is no such header. Had the old session sent no
        // cookie, a later request without one would match and fail the test, so it cannot pass for
        // want of a cookie.
        Assert.DoesNotContain(Relay.Requests, request => request.Header("Cookie") == cookie);
        Assert.NotEqual(player, _session.PlayerId);
    }

    [Fact]
    public async Task AServerThatOpensLateCostsNoPopup()
    {
        _session.StopServer();
        // The game talks to the server directly here, because the relay would go on accepting
        // connections while the server is down.
        _session.MasterUrl = _session.ServerUrl;
        _session.Reopen();
        // The delay is real time, not the game's. StartServer takes the port from
        // Relay.ServerPort, so the server comes back at the address that the game is already
        // trying.
        var opening = Task.Delay(700).ContinueWith(_ => _session.StartServer(), TaskScheduler.Default);

        _session.Begin().Finish();

        Assert.Empty(_session.Ui.Visible);
        // Awaited so that an error in StartServer fails the test, and so that Dispose does not run
        // while the server is still opening.
        await opening;
    }

    [Fact]
    public void ARestartInTheAppNeedsNoLoginAndFetchesAStaleDesignFirst()
    {
        _session.Start();
        Game.Models.Get<BalancingModel>().Version = 0;
        // The version must be saved, not just changed in memory, since Reopen loads the models
        // afresh from the files.
        Game.Get<ConfigurationService>().SaveBinary(Game.Models.Get<BalancingModel>());
        PersistenceService.SkipAuth = true;

        _session.Reopen().Begin().Finish();

        Assert.Equal(["/featureFlags/list", "/balancing/load", "/startup"], Relay.Paths);
        // The flag is static and outlives a restart. The start has to use it up, or the next one
        // would skip its login too.
        Assert.False(PersistenceService.SkipAuth);
    }

    [Fact]
    public void RestartingReplacesTheGameButIsRefusedWhileItLoads()
    {
        _session.Begin();
        // This call comes in the middle of loading and must have no effect: the start that is
        // under way still has to reach its end.
        Game.Get<SystemService>().RestartApp();
        _session.Finish();
        var stray = new GameObject("Stray");
        // A persistent object outlives an ordinary change of scene, so its end shows that the
        // restart clears away more than the scene.
        stray.MakePersistent();
        var old = Game.World.Scenes.FindComponents<BasicInstaller>().Single();

        Game.Get<SystemService>().RestartApp();
        Game.StepUntil(() => !old.Exists() && Game.World.Scenes.Loaded is [{ Name: SceneAppStart }]);

        Assert.False(stray.Exists());
        Assert.Single(Game.World.Scenes.FindComponents<BasicInstaller>());
    }

    /// <summary>
    /// Every path of the cold start with every kind of failure: 6 times 8 gives 48 cases. The
    /// numbers are parsed as statuses by Relay.Failure, the words pick a body or an envelope.
    /// </summary>
    public static IEnumerable<object[]> Failures =>
        from path in ColdStart
        from failure in new[] { "400", "403", "500", "503", "garbage", "unknown code", "no payload", "hollow payloads" }
        select new object[] { path, failure };

    [Theory]
    [MemberData(nameof(Failures))]
    public void OneBadAnswerToAnyRequestDoesNotStopTheStart(string path, string failure)
    {
        // Replaces a single answer, so the second try reaches the server.
        Relay.Replace(path, Relay.Failure(failure));

        _session.Begin().Finish();

        Assert.Equal(1, _session.TimesLoaded);
        Assert.True(_session.Character.Level > 1);
        Assert.NotEmpty(Game.Models.Get<InventoryModel>().Items);
        Assert.NotEmpty(Game.Models.Get<IslandModel>().AllStages);
        Assert.True(_session.IsOnline);
        Assert.DoesNotContain(ScreenType.Spinner, _session.Ui.Visible);
        Game.TakeErrors();
    }

    [Theory]
    [InlineData("/directPlay")]
    [InlineData("/auth")]
    [InlineData("/balancing/load")]
    [InlineData("/startup")]
    public void ALastingFailureIsShownAndClosingThePopupTriesAgain(string path)
    {
        // With int.MaxValue the count does not run out, so every try fails until Answer is set
        // anew.
        Relay.Replace(path, Relay.Response(403), times: int.MaxValue);
        _session.Begin().PlayUntil(() => _session.Ui.Errors.Contains(ServerDown));
        // Lets any request still under way end first, so that the zero below cannot be a matter of
        // timing.
        _session.Settle();
        Assert.Equal(0, _session.TimesLoaded);

        // Set directly, because Replace would only wrap the failing answer and fall back on it.
        Relay.Answer = request => request.Forward();
        // RecordingUi.Hide publishes the closing event, which is what sets off the next try.
        _session.Ui.Hide(ScreenType.Error);
        _session.Finish();

        Assert.NotEmpty(Game.TakeErrors());
        Assert.NotEmpty(Game.Models.Get<InventoryModel>().Items);
    }

    [Theory]
    [InlineData("""{"accountId":1,"name":"a","password":"b","url":""}""")]
    [InlineData("""{"accountId":1,"name":"a","password":"b","url":"http://example.invalid"}""")]
    [InlineData("""{"accountId":"one"}""")]
    [InlineData("null")]
    [InlineData("")]
    public void AnUnusableMasterAnswerLeavesTheGameServerAsItWas(string answer)
    {
        // The status is 200, so only the content can make the game turn the answer down.
        Relay.Replace("/directPlay", Relay.Response(200, Encoding.UTF8.GetBytes(answer)), times: int.MaxValue);

        _session.Begin().PlayUntil(() => _session.Ui.Errors.Contains(ServerDown));

        Assert.DoesNotContain("/auth", Relay.Paths);
        // The relay's address was there before the answer; neither an empty url nor a foreign one
        // may take its place.
        Assert.Equal(Relay.Url, Game.Models.Get<NetworkConfigurationModel>().GameUrl);
        Assert.All(Game.TakeErrors(), error => Assert.Contains("play response", error));
    }

    [Fact]
    public void RejectedCredentialsAreNotStoredAndAreTriedTenTimes()
    {
        byte[] rejection = Relay.Envelope(new Proto.GodMessage { error = "player/login/invalid_credentials" });
        // The tenth request counts down to 0 and is still refused, while an eleventh would reach
        // -1 and be forwarded. Ten entries for /auth therefore mean that the game stopped by
        // itself.
        Relay.Replace("/auth", rejection, times: 10);

        _session.Begin().PlayUntil(() => _session.Ui.Errors.Contains(ServerDown));

        // Counted before the popup is closed, since closing it starts further logins.
        Assert.Equal(10, Relay.Paths.Count(path => path == "/auth"));
        Assert.False(Game.Get<CredentialsService>().HasAnyActiveAccounts());
        _session.Ui.Hide(ScreenType.Error);
        Assert.Equal(1, _session.Finish().TimesLoaded);
        Assert.Equal(1, Relay.Paths.Count(path => path == "/startup"));
        Game.TakeErrors();
    }

    [Fact]
    public void ARejectedLoginWithTwoAccountsLetsThePlayerChoose()
    {
        int first = _session.Start().PlayerId;
        Game.Get<AuthService>().Register();
        _session.Settle();
        // Refused only once, so the login after the choice gets through. /play is the path for an
        // account that is already known.
        Relay.Replace("/play", Relay.Response(500, """{"error":"CredentialsInvalid"}"""u8.ToArray()));

        _session.Reopen().Begin().PlayUntil(() => _session.Ui.IsVisible(ScreenType.ShowAccounts));
        // Nothing may follow the refused login until the player has chosen.
        Assert.Equal(["/play"], Relay.Paths);
        Game.Get<CredentialsService>().SetPreferredAccount(first);
        // RecordingUi has no buttons to click, so the test makes the choice by hand: it sets the
        // account, logs in and publishes the outcome that the waiting start needs.
        Game.Get<AuthService>().Authenticate(success => Game.Broker.Pub(new AuthenticateSelectedAccount(success)));

        Assert.Equal(first, _session.Finish().PlayerId);
        Assert.Equal(1, Relay.Paths.Count(path => path == "/startup"));
        Game.TakeErrors();
    }

    [Fact]
    public void LoadingWaitsForAPendingAccountChoice()
    {
        _session.Begin();
        Game.Broker.Pub(new WaitForAccountSelection());
        // Waits for the player's data instead of the callback: the data is in, yet TimesLoaded
        // must still be 0 while the choice is open.
        _session.PlayUntil(() => _session.Character.Level > 1);
        Assert.Equal(0, _session.TimesLoaded);
        Relay.Forget();

        Game.Broker.Pub(new WaitForAccountSelection());
        _session.Finish();

        // The second message is followed by another round of loading, without login or design, and
        // only that round ends in the callback.
        Assert.Equal(["/featureFlags/list", "/map/island", "/startup"], Relay.Paths);
    }

    [Fact]
    public void AStepThatKeepsFailingRunsElevenTimesAndIsThenSkipped()
    {
        int[] runs = [0, 0, 0];
        // Each step counts its runs and reports success by a comparison. The first succeeds when 4
        // > 3, the third at once with 1 > 0. The second never can, as its count does not fall
        // below 0; it runs once and is repeated ten times, then the third still gets its turn.
        // That gives 4, 11, 1.
        new StartupSteps(
        [
            (LoadingState.LogInitialization, report => report(++runs[0] > 3)),
            (LoadingState.LoadGameState, report => report(++runs[1] < 0)),
            (LoadingState.PrepareUiService, report => report(++runs[2] > 0)),
        ], Game.World.Scenes.FindComponents<BasicInstaller>().Single(), null).Start();

        Game.Step(40);

        Assert.Equal([4, 11, 1], runs);
        Assert.Equal(11, Game.TakeErrors().Count(line => line.Contains("System failed: LoadGameState")));
    }
}
