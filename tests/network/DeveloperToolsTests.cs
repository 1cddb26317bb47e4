/*
 * Drives the developer console, the keyboard cheats and the cheat card as a player would, with
 * keys and taps, and checks their effect on the world or the server. Most tests need a
 * configuration with debugging switched on, which EnableDebugging saves before the game loads it.
 * Tests without a server use a TestGame alone; the others start a Session.
 */
using ORV.Utils;
using ORV.Views.ItemSearch;

namespace ORV.Tests.Network;

/// <summary>The console, the stage cheats and the debug widgets.</summary>
public sealed class DeveloperToolsTests
{
    [Fact]
    public void WithoutDebuggingThereIsNoConsole()
    {
        using var game = new TestGame().LoadConfiguration();

        // Inactive objects are included, so a console that is merely hidden would fail the test.
        Assert.Empty(game.World.Scenes.FindComponents<DeveloperConsoleView>(includeInactive: true));
        Assert.Empty(game.Get<DeveloperConsole>().Actions);
    }

    [Fact]
    public void TheConsoleOpensWithF1AndItsSwitchesAndButtonsWork()
    {
        using var game = StartDebugging();
        var fps = new GameObject("Fps").AddComponent<Text>();
        game.Container.Inject(fps.GameObject.AddComponent<HUDFPS>());
        Assert.False(fps.IsEnabled);

        game.World.Input.PressKey(Key.F1);
        // Gives the console time to open before its widgets are tapped by screen position.
        game.Step(30);
        Tap<Toggle>(game, "Enable FPS");
        Tap<Button>(game, "Performance: Toggle FPS Limit");
        // Frames of 0.125 seconds make 1 / 0.125 = 8 per second, and forty of them last five
        // seconds, enough for the display to refresh.
        game.Step(40, seconds: 0.125f);

        Assert.Equal((true, "8.00 FPS", Color.Red), (fps.IsEnabled, fps.Value, fps.Color));
        Assert.Equal(10, game.World.Application.TargetFrameRate);
        Tap<Button>(game, "Performance: Toggle FPS Limit");
        Assert.Equal(-1, game.World.Application.TargetFrameRate);
        Assert.Empty(game.World.Widgets.FindOverflowingTexts());
    }

    [Fact]
    public void TheStageKeysWorkExceptWhileTheServerCheatsAreOpen()
    {
        using var game = StartDebugging();
        var lookup = game.Get<GameObjectLookupService>();
        var player = new GameObject("Player");
        lookup.SetPlayer(player);
        foreach (var (index, type) in new[] { PoiType.Enemy, PoiType.Other }.Index())
        {
            lookup.AddPOI(new GameObject().AddComponent(new MinimapIcon { PoiType = type }).GameObject);
            // The points stand at x = 1 and x = 2, so the player's position tells which one was
            // reached, and 0 means no jump.
            lookup.GetPOI(index)!.Transform.Position = new Vector3(index + 1, 0, 0);
        }

        game.Get<CheatService>().AddCheatModuleToCharacter();
        // The third jump wraps round to the first point.
        Assert.Equal([1, 2, 1], [Jump(), Jump(), Jump()]);
        // While a combat manager is set, the key that removes enemies has no effect. Once it is
        // null again, the same key deactivates the enemy and spares the other point.
        lookup.AddCombatManager(player);
        game.World.Input.Type("d");
        game.Step();
        Assert.True(lookup.GetPOI(0)!.ActiveSelf);
        lookup.AddCombatManager(null);
        game.World.Input.Type("dt");
        game.Step();
        Assert.Equal([false, true], lookup.GetPOIs().Select(poi => poi.ActiveSelf));
        Assert.Equal(4, game.World.Clock.TimeScale);
        game.Broker.Pub(new ServerCheatOpen());
        // The player already stands at 1 after the third jump and must stay there.
        Assert.Equal(1, Jump());

        float Jump()
        {
            game.World.Input.PressKey(Key.Tab);
            game.Step();
            return player.Transform.Position.X;
        }
    }

    [Fact]
    public void TheCheatCardHasTheServerGrantWhatIsSearchedFor()
    {
        using var session = new Session().Start();
        var card = GameObject.Create<RectTransform>("Card").AddComponent<SearchItemEntryCheat>();
        card.InputField = GameObject.Create<RectTransform>("Amount").AddComponent<InputField>();
        card.GoThereButton = card.GameObject.AddComponent<Button>();
        session.Game.Container.Inject(card);
        // A function rather than a value, so that the amount is read again after the server has
        // answered.
        int Shells() => session.Character.Currencies.Single(currency => currency.Definition.Type == "shells").Amount;
        int before = Shells();

        card.Init(new(), new ItemSearchItemData(ItemSearchItemData.ItemSearchType.Currency, "shells", 12));
        card.GoThereButton.OnClick.Invoke();
        session.Settle();

        Assert.Equal(before + 12, Shells());
    }

    [Fact]
    public void DeletingTheConfigurationFetchesAllThatWasSavedWithIt()
    {
        using var session = new Session();
        // Has to come before Start, because without debugging the console has no actions to look
        // up.
        EnableDebugging(session.Game);
        session.Start();

        session.Game.Get<DeveloperConsole>().Actions["App: Delete Config and Restart"]();
        // The restart takes some frames to get going, so the test plays on until its last request
        // shows up before it settles.
        session.PlayUntil(() => session.Relay.Paths.Contains("/startup"));
        session.Settle();

        // A second start normally skips balancing and island; their presence shows that the saved
        // copies went too. Distinct ignores repetitions but keeps the order of first appearance.
        Assert.Equal(["/featureFlags/list", "/balancing/load", "/map/island", "/startup"], session.Relay.Paths.Distinct());
    }

    private static TestGame StartDebugging() => EnableDebugging(new TestGame()).LoadConfiguration();

    private static TestGame EnableDebugging(TestGame game)
    {
        var configuration = game.Get<ConfigurationService>();
        var shipped = configuration.LoadXmlFromAsset<GameConfigurationModel>();
        // Only the two flags differ from the shipped configuration, so the rest of the game
        // behaves as delivered.
        configuration.SaveXml(shipped with { DebugEnabled = true, IsDevelopmentBuild = true });
        return game;
    }

    /// <summary>
    /// Finds the object by its name and taps the centre of the first matching widget inside it, so
    /// a widget that is covered or off screen does not react. Two frames let the tap take effect.
    /// </summary>
    private static void Tap<T>(TestGame game, string label)
        where T : Component
    {
        var widget = GameObject.Find(label)!.GetComponentInChildren<T>()!;
        game.World.Input.Tap(((RectTransform)widget.Transform).ScreenRect.Center);
        game.Step(2);
    }
}
