/*
 * Breaks the connection, the login session or the server at chosen moments and checks that
 * requests are neither lost nor booked twice. The relay sits between game and server and answers
 * with nothing, with a status or with a cut reply, while outcomes, gem counts and the relay's list
 * of paths tell what happened. Session.Settle plays on until the retries are through, and Reopen
 * starts the game again with the same account. The waits are measured on the world's real-time
 * clock, not on game time.
 */
using ORV.Rules;

namespace ORV.Tests.Network;

/// <summary>
/// Whatever happens to connection, session or server, every request is booked once and its caller hears of it once.
/// </summary>
public sealed class BrokenConnectionTests : IDisposable
{
    private const int VeteransGems = 250;

    /// <summary>
    /// The paths of an undisturbed run in order: six to start a new account, three for the actions
    /// of the test, four to start again after the reopen. The second start needs neither balancing
    /// nor island. A change to the start sequence has to be made here too.
    /// </summary>
    private static readonly string[] WholeSession =
    [
        "/directPlay", "/auth", "/balancing/load", "/map/island", "/featureFlags/list", "/startup",
        "/cheat/execute", "/cheat/execute", "/inventory/buySlot",
        "/play", "/auth", "/featureFlags/list", "/startup",
    ];

    private readonly Session _session = new();

    /// <summary>Where the connection breaks.</summary>
    public enum Break
    {
        BeforeBooking,
        AfterBooking,
        InTheAnswer,
        WithTheServer,
    }

    /// <summary>
    /// Thirteen requests times four kinds of break give 52 cases.
    /// </summary>
    public static IEnumerable<object[]> Breaks =>
        from number in Enumerable.Range(1, WholeSession.Length)
        from kind in Enum.GetValues<Break>()
        select new object[] { number, kind };

    private Relay Relay => _session.Relay;

    public void Dispose() => _session.Dispose();

    [Theory]
    [MemberData(nameof(Breaks))]
    public void ABreakAtAnyRequestOfASessionChangesNothing(int number, Break kind)
    {
        // Number goes on counting through retries and the reopen, so exactly one request suffers
        // and its repetition gets through.
        Relay.Answer = request => request.Number == number ? Suffer(request, kind) : request.Forward();
        _session.Begin().Finish();
        int slots = _session.Game.Models.Get<InventoryModel>().SlotsBought;
        var characters = _session.Game.Record<Proto.Tavrin>();

        List<bool>[] outcomes = [_session.AddGems(1000), _session.AddGems(7), _session.Send(RequestMapping.inventoryBuySlot())];
        _session.Settle();
        // Taken before the reopen, so only balances reported while the gems were added count: 250
        // + 1000 = 1250, then 1257.
        int[] gems = [.. characters.Select(character => character.premium)];
        var paths = Relay.Paths;
        _session.Reopen().Begin().Finish();

        // The broken request appears twice and the rest once. For number 7 that is paths 1 to 7,
        // then 7 to 13, fourteen in all.
        Assert.Equal([.. WholeSession[..number], .. WholeSession[(number - 1)..]], [.. paths, .. Relay.Paths]);
        Assert.All(outcomes, outcome => Assert.Equal([true], outcome));
        Assert.Equal([VeteransGems + 1000, VeteransGems + 1007], gems);
        // The upper bound is one gem below the last balance, which proves that the slot was paid
        // for without fixing its price.
        Assert.InRange(_session.Character.Premium, VeteransGems, gems[^1] - 1);
        Assert.Equal(slots + 1, _session.Game.Models.Get<InventoryModel>().SlotsBought);
        // A repeated /directPlay must not create a second account.
        Assert.Equal(1, _session.AccountsOnServer);
    }

    [Fact]
    public void PlayGoesOnByItselfWhenAServerThatDiedIsBack()
    {
        _session.MasterUrl = _session.ServerUrl;
        _session.Reopen();
        _session.Start().AddGems(10);
        _session.Settle();

        _session.StopServer();
        List<bool>[] outcomes = [_session.AddGems(20), _session.AddGems(30)];
        _session.PlayUntil(() => _session.Ui.IsVisible(ScreenType.Connect));
        Assert.False(_session.IsOnline);
        Assert.DoesNotContain(ScreenType.Spinner, _session.Ui.Visible);

        _session.StartServer();
        _session.Settle();

        Assert.All(outcomes, outcome => Assert.Equal([true], outcome));
        // 10 + 20 + 30 gems: the two requests sent while the server was down are each booked once.
        Assert.Equal(VeteransGems + 60, _session.Character.Premium);
        Assert.True(_session.IsOnline);
    }

    [Fact]
    public void TheWaitsGrowAndRunInRealTime()
    {
        _session.Start();
        var clock = _session.Game.World.Clock;
        List<float> failures = [];
        _session.Game.Broker.Sub<ResponseNullError>(_ => failures.Add(clock.RealTime));
        // Game time stands still, so the waits can pass only if they run on real time.
        clock.SetFactor("test", 0);
        Relay.Replace("/cheat/execute", [], times: 7);

        _session.AddGems(1);
        _session.Settle();

        // Seven failures leave six gaps. Each wait is one and a half times the last, cut to whole
        // seconds: 6, 9, 13, 19, 28. The next would be 42, which is over the maximum, so it starts
        // again at 6.
        Assert.Equal([6, 9, 13, 19, 28, 6], failures.Zip(failures[1..], (earlier, later) => MathF.Round(later - earlier, 2)));
        // Each repetition carries the same request id, by which the server can tell it from a new
        // request.
        Assert.Single(Relay.Requests.DistinctBy(request => request.Header(RequestIds.Header)));
        Assert.Contains("reached max cooldown", Assert.Single(_session.Game.TakeErrors()));
    }

    [Fact]
    public void TheReconnectButtonDoesNotWaitOutTheBackOff()
    {
        _session.Start();
        Relay.Replace("/cheat/execute", []);
        float start = _session.Game.World.Clock.RealTime;
        _session.AddGems(1);
        _session.PlayUntil(() => _session.Ui.IsVisible(ScreenType.Connect));

        _session.Game.Get<NetworkManager>().Connect(_ => { });
        _session.Settle();

        // Left alone, the first retry would come after 6 seconds.
        Assert.InRange(_session.Game.World.Clock.RealTime - start, 0, 1);
    }

    [Fact]
    public void AfterMaintenanceTheReconnectButtonFindsTheServerAgain()
    {
        _session.Start();
        Relay.Replace("/cheat/execute", Relay.Response(503));
        var outcome = _session.AddGems(1);
        _session.Settle();
        // Unlike an empty answer, a 503 fails the request at once instead of repeating it, so
        // going online again is left to the button.
        Assert.Equal([false], outcome);
        Assert.Equal([ScreenType.Connect], _session.Ui.Visible);
        Assert.False(_session.IsOnline);
        float start = _session.Game.World.Clock.RealTime;

        _session.Game.Get<NetworkManager>().Connect(_ => { });
        _session.PlayUntil(() => _session.IsOnline);

        Assert.InRange(_session.Game.World.Clock.RealTime - start, 0, 1);
        _session.Game.TakeErrors();
    }

    [Fact]
    public void AnExpiredSessionIsRenewedEvenIfTheFirstLoginFails()
    {
        _session.Start();
        Relay.Replace("/cheat/execute", Relay.Response(403));
        Relay.Replace("/play", Relay.Response(503));

        List<bool>[] outcomes = [_session.AddGems(1), _session.Send(RequestMapping.campList())];
        _session.Settle();

        // The refused login is tried again, then the gems are repeated under the new session. The
        // camp list waits its turn and is sent only once.
        Assert.Equal(["/cheat/execute", "/play", "/play", "/auth", "/cheat/execute", "/camp/list"], Relay.Paths);
        Assert.All(outcomes, outcome => Assert.Equal([true], outcome));
        Assert.Equal(VeteransGems + 1, _session.Character.Premium);
        Assert.Contains("503", Assert.Single(_session.Game.TakeErrors()));
    }

    [Fact]
    public void ARequestGetsOneNewSessionOnly()
    {
        _session.Start();
        // Every try is refused, so without a limit the client would log in and repeat forever.
        // After one renewal the second 403 fails the request.
        Relay.Replace("/cheat/execute", Relay.Response(403), times: int.MaxValue);

        var outcome = _session.AddGems(1);
        _session.Settle();

        Assert.Equal(["/cheat/execute", "/play", "/auth", "/cheat/execute"], Relay.Paths);
        Assert.Equal([false], outcome);
        Assert.Empty(_session.Ui.Visible);
        _session.Game.TakeErrors();
    }

    [Theory]
    [InlineData(false, "/cheat/execute /settings/rename /play /auth")]
    [InlineData(true, "/cheat/execute /play /auth")]
    public void WhatOnePlayerHasDoneIsNeverBookedForTheNext(bool hasSessionExpired, string order)
    {
        _session.Start();
        // The first player's credentials are kept before Register moves the session to a second
        // account.
        var other = _session.Game.Models.Get<PlayerCredentialsModel>().ToPlayerData();
        _session.Game.Get<AuthService>().Register();
        _session.Settle();
        Relay.Forget();
        if (hasSessionExpired)
            Relay.Replace("/cheat/execute", Relay.Response(403));

        _session.AddGems(1);
        var rename = _session.Send(RequestMapping.settingsRename(new() { type = "Robin" }));
        _session.Game.Get<AuthService>().Authenticate(account: other);
        _session.Settle();

        // With a valid session both requests go out before the switch. If it has expired, the
        // rename is dropped and reported as failed, since sending it after the login would rename
        // the other player.
        Assert.Equal(order, string.Join(' ', Relay.Paths));
        Assert.Equal([!hasSessionExpired], rename);
        _session.Send(RequestMapping.characterLoad());
        _session.Settle();
        Assert.NotEqual("Robin", _session.Character.CharacterName);
    }

    [Fact]
    public void ASessionThatExpiresDuringAMistypedLoginIsRenewedForWhoeverWasPlaying()
    {
        _session.Start();
        var mistyped = _session.Game.Models.Get<PlayerCredentialsModel>().ToPlayerData();
        mistyped.Password = "a guess";
        List<bool> switches = [];
        Relay.Replace("/cheat/execute", Relay.Response(403));

        var gems = _session.AddGems(1);
        _session.Game.Get<AuthService>().SwitchTo(mistyped, switches.Add);
        _session.Settle();

        Assert.Equal([false], switches);
        // The wrong password fails only the switch; the gems are repeated under the previous
        // player's renewed session.
        Assert.Equal([true], gems);
    }

    /// <summary>
    /// Without Forward the server never sees the request. In the other cases it has booked it
    /// already, and the client gets nothing or a reply that lacks its last three bytes. The restart
    /// happens after booking, so recognising the repetition must survive it.
    /// </summary>
    private byte[] Suffer(Relay.Request request, Break kind)
    {
        if (kind == Break.BeforeBooking)
            return [];

        byte[] answer = request.Forward();
        if (kind == Break.WithTheServer)
        {
            _session.StopServer();
            _session.StartServer();
        }

        return kind == Break.InTheAnswer ? answer[..^3] : [];
    }
}
