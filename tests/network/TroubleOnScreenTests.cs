/*
 * Puts the game with its real popups through server failures and clicks its way out as a player
 * would. Session is made with real screens, while Relay gives the bad answers or the server itself
 * is stopped. ClickOnUntil presses buttons while the game runs, and AssertPlayGoesOn then checks
 * that no popup, spinner or pause is left and that the game is online. Tests on accounts begin
 * with RegisterTwoAccounts, which leaves the second one logged in.
 */
using Com.Quillmoor.Core.AssetProviderService;
using ORV.Rules;

namespace ORV.Tests.Network;

/// <summary>
/// Trouble with the server as the player meets it, on the real popups: there is always a way on, and none stays behind.
/// </summary>
public sealed class TroubleOnScreenTests : IDisposable
{
    private readonly Session _session = new(hasRealScreens: true);

    /// <summary>
    /// Four paths with six failures each give 24 cases. The list holds only names, which
    /// Relay.Failure turns into answers.
    /// </summary>
    public static IEnumerable<object[]> StartFailures =>
        from path in new[] { "/directPlay", "/auth", "/balancing/load", "/startup" }
        from failure in new[] { "garbage", "unknown code", "401", "408", "500", "503" }
        select new object[] { path, failure };

    private Relay Relay => _session.Relay;

    private TestGame Game => _session.Game;

    /// <summary>
    /// Session.Ui cannot serve here, because it casts to RecordingUi, which is not bound when the
    /// screens are real.
    /// </summary>
    private UiService Ui => Game.Get<UiService>();

    public void Dispose() => _session.Dispose();

    [Fact]
    public void TheConnectPopupGoesByItselfWhenTheServerIsBack()
    {
        // The relay would still accept connections with the server gone, so the game is pointed at
        // the server itself. That takes effect with the Reopen below.
        _session.MasterUrl = _session.ServerUrl;
        _session.Reopen();
        _session.Start().StopServer();
        var outcome = _session.AddGems(1);
        _session.PlayUntil(() => Game.Shows(ScreenType.Connect));

        // Opens on the same port, so the address that the game holds is valid again.
        _session.StartServer();
        _session.Settle();

        // One entry only: the request that was waiting succeeded once and was never reported as
        // failed.
        Assert.Equal([true], outcome);
        AssertPlayGoesOn();
    }

    [Theory]
    [InlineData("408", ScreenType.Connect)]
    [InlineData("503", ScreenType.Connect)]
    [InlineData("500", ScreenType.UnhandledError)]
    [InlineData("garbage", ScreenType.Error)]
    [InlineData("unknown code", ScreenType.UnhandledError)]
    public void ABadAnswerIsShownUntilThePlayerClicksBackIntoTheGame(string failure, ScreenType popup)
    {
        _session.Start();
        EnterAState();
        Relay.Replace("/cheat/execute", Relay.Failure(failure));
        _session.AddGems(1);
        _session.Settle();
        // Lets time pass with nobody clicking, to show that the popup stays until the player acts.
        Game.Step(120);
        Assert.Equal(popup, Ui.GetActivePopupType());

        ClickOnUntil(() => !Ui.IsAnyScreenOrPopupOpen());

        AssertPlayGoesOn();
        Game.TakeErrors();
    }

    [Fact]
    public void WhatFindsTheDiskFullIsBookedOnceThePlayerHasMadeRoom()
    {
        _session.Start();
        EnterAState();
        int gems = _session.Character.Premium;
        float start = Game.World.Clock.RealTime;
        // The first two tries are refused, so the player has to get past the trouble twice before
        // the third is booked.
        Relay.Replace("/cheat/execute", Relay.Response(500, """{"error":"CannotSave/DiskFull"}"""u8.ToArray()), times: 2);

        Game.Broker.Pub(Session.Gems(5));
        ClickOnUntil(() => _session.Character.Premium > gems);

        // Exactly five more: a request that was booked twice would give ten.
        Assert.Equal(gems + 5, _session.Character.Premium);
        // Every try must carry the same request id. A try under a new id would be a second entry
        // here.
        Assert.Single(Relay.Requests.DistinctBy(request => request.Header(RequestIds.Header)));
        // Measured on the game's clock: a click has to lead to the next try soon, not after a long
        // wait.
        Assert.InRange(Game.World.Clock.RealTime - start, 0, 5);
        AssertPlayGoesOn();
        Game.TakeErrors();
    }

    [Theory]
    [MemberData(nameof(StartFailures))]
    public void AStartThatFailsForLongCanBeClickedToItsEnd(string path, string failure)
    {
        // The first twelve requests to the path fail and the thirteenth is forwarded, so the
        // clicks have to bring about enough tries to get there.
        Relay.Replace(path, Relay.Failure(failure), times: 12);
        _session.Begin();

        ClickOnUntil(() => _session.TimesLoaded > 0 && !Ui.IsAnyScreenOrPopupOpen());

        Assert.NotEmpty(Game.Models.Get<InventoryModel>().Items);
        AssertPlayGoesOn();
        Game.TakeErrors();
    }

    /// <summary>By then the connection has been checked again, and no login is under way that could tell of the server.</summary>
    [Fact]
    public void AStartThatWasGivenUpCanStillBeginAnewMinutesLater()
    {
        Relay.Replace("/auth", Relay.Failure("503"), times: 3);
        _session.Begin().PlayUntil(() => Game.Shows(ScreenType.Error));
        float givenUpAt = Game.World.Clock.RealTime;
        // Nobody clicks during these 120 seconds of game time; the popup must still lead on
        // afterwards.
        _session.PlayUntil(() => Game.World.Clock.RealTime > givenUpAt + 120);

        ClickOnUntil(() => _session.TimesLoaded > 0 && !Ui.IsAnyScreenOrPopupOpen());

        AssertPlayGoesOn();
        Game.TakeErrors();
    }

    [Fact]
    public void AnAccountChosenDuringTheStartLetsItGoOn()
    {
        int first = RegisterTwoAccounts();
        // Only the first login is refused, so the one with the chosen account reaches the server.
        Relay.Replace("/play", Relay.Response(500, """{"Error":"CredentialsInvalid"}"""u8.ToArray()));
        _session.Reopen().Begin().PlayUntil(() => Game.Shows(ScreenType.ShowAccounts));
        var popup = Game.ViewOf<ShowAccountsPopupView>(ScreenType.ShowAccounts);

        // Closing it is no choice, so it asks again.
        Game.Click(popup.Close);
        // The first slot is expected to hold the account that was registered first, as the id
        // below confirms.
        Game.Click(popup.GetComponentsInChildren<AccountSlotSubview>()[0].Select);

        Assert.Equal(first, _session.Finish().PlayerId);
        AssertPlayGoesOn();
        Game.TakeErrors();
    }

    [Fact]
    public void AnAccountChosenInPlayRestartsTheGameWithIt()
    {
        int first = RegisterTwoAccounts();
        var popup = Game.Open<ShowAccountsPopupView>(ScreenType.ShowAccounts);

        Game.Click(popup.GetComponentsInChildren<AccountSlotSubview>()[0].Select);
        // The flag is raised once the new login is done, and tells the next start to do without
        // one.
        _session.PlayUntil(() => PersistenceService.SkipAuth);

        // Only the configuration is loaded after the restart, with no login, so the id must come
        // from what was saved.
        Assert.Equal(first, Game.Restart().LoadConfiguration().Models.Get<PlayerCredentialsModel>().PlayerId);
    }

    [Fact]
    public void AnAccountThatCannotBeEnteredLeavesThePlayerTheirOwn()
    {
        int first = RegisterTwoAccounts();
        int own = _session.PlayerId;
        // Refuses just the login of the chosen account; the later one for the player's own account
        // is let through.
        Relay.Replace("/play", Relay.Response(500, """{"Error":"CredentialsInvalid"}"""u8.ToArray()));
        var popup = Game.Open<ShowAccountsPopupView>(
            ScreenType.ShowAccounts, new ShowAccountsPopupView.PopupData(Closeable: true, false, false, false));

        Game.Click(popup.GetComponentsInChildren<AccountSlotSubview>()[0].Select);
        _session.Settle();
        Game.Click(popup.Close);

        // The next login for another reason is not taken for the one that was refused.
        Relay.Replace("/cheat/execute", Relay.Response(403));
        _session.AddGems(1);
        _session.Settle();
        Assert.False(PersistenceService.SkipAuth);
        // The second account, which was logged in before the popup opened, must still be the
        // current one.
        Assert.Equal(own, _session.PlayerId);
        // Checked once more after a restart, since the refused choice might have been saved even
        // though the running game kept its account.
        Assert.NotEqual(first, _session.Reopen().Start().PlayerId);
        Game.TakeErrors();
    }

    /// <summary>Gives the id of the first; the second one is logged in.</summary>
    private int RegisterTwoAccounts()
    {
        // Must be read before Register, which logs in the new account and so changes PlayerId.
        int first = _session.Start().PlayerId;
        Game.Get<AuthService>().Register();
        _session.Settle();
        return first;
    }

    private void EnterAState()
    {
        var states = Game.Get<StateMachine>();
        states.LoadState(new EmptyState(Game));
        // A state is entered over several frames, so the test waits until the transition is over
        // and does not act in the middle of it.
        _session.PlayUntil(() => states is { CurrentState: not null, IsInTransition: false });
    }

    /// <summary>Presses whatever harmless button the popup in front offers.</summary>
    private void ClickOnUntil(Func<bool> condition) => _session.PlayUntil(() =>
    {
        // PlayUntil calls this before every step, so there is at most one click for each step and
        // the popup in front is looked up anew each time.
        var popup = Ui.GetActivePopupType();
        var buttons = popup == ScreenType.None ? [] : Ui.GetLoadedUiLayout(popup)!.GetComponentsInChildren<Button>();
        // If no button is usable yet, for instance while the popup is still opening, nothing is
        // clicked and the next step tries again. The reload button is left out by its name, so
        // renaming it would let it be pressed.
        if (buttons.Find(button => button.IsUsable && button.GameObject.Name != "reload_btn") is { } way)
            Game.Click(way);
        // Asked after the click, so what the click brought about at once already counts.
        return condition();
    });

    private void AssertPlayGoesOn()
    {
        _session.Settle();
        // Steps on after the network is idle, so that a popup that comes late is still caught.
        Game.Step(3);
        Assert.Equal(ScreenType.None, Ui.GetActivePopupType());
        Assert.False(Game.Shows(ScreenType.Spinner) || TimeManager.IsPaused);
        Assert.True(_session.IsOnline);
    }

    private sealed class EmptyState(TestGame game)
        : GameState(game.Get<ICoroutineProvider>(), game.Get<AssetProviderService>(), new("", loadSceneWithState: false));
}
