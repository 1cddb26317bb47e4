using ORV.Samples;

namespace ORV.Tests.Screens;

/// <summary>People double-click on a desktop. No button does more for it than for a single click.</summary>
public sealed class DoubleClickTests
{
    private const int FramesBetweenClicks = 10;
    private const int FramesToTakeEffect = 30;
    private const int FramesInASecond = 60;

    /// <summary>Of the screen's height.</summary>
    private const float HeightOfACard = 0.2f;

    public static IEnumerable<object[]> Screens =>
        Sample.All.Select(sample => sample.Screen).Distinct().Select(screen => new object[] { screen });

    /// <summary>Each button is tried in the first sample of its screen in which it can be pressed.</summary>
    [Theory]
    [MemberData(nameof(Screens))]
    public void ADoubleClickPaysSendsAndMovesWhatOneClickDoes(string screen)
    {
        HashSet<string> tried = [];
        foreach (var sample in Sample.All.Where(sample => sample.Screen == screen))
        {
            HashSet<string> triedBefore = [.. tried];
            while (FindEffects(sample, tried, clicks: 1) is { Length: > 0 } effects)
            {
                Assert.Equal(effects, FindEffects(sample, triedBefore, clicks: 2));
                triedBefore = [.. tried];
            }
        }
    }

    /// <summary>
    /// Whoever clicks again a second later meant the button that was there. Only one that has just cost gems or one of the day's
    /// free uses may take more.
    /// </summary>
    [Theory]
    [MemberData(nameof(Screens))]
    public void NoPriceComesUnderThePointer(string screen)
    {
        List<string> faults = [];
        foreach (var sample in Sample.All.Where(sample => sample.Screen == screen))
        {
            HashSet<string> tried = [];
            while (ClickThrough(sample, tried, ClickAgainASecondLater))
            {
            }

            bool ClickAgainASecondLater(Rig game, Button button, Vector2 spot)
            {
                string path = button.Transform.Path;
                bool hasPaid = Pays(game, spot);
                var next = ControlAt(game.World, spot);
                if (Pays(game, spot) && !(hasPaid && next == button))
                    faults.Add($"{sample.Name}: {path} at {spot}, then {next}");

                // After a refusal, the server's state takes the place of the sample's.
                return game.TakeErrors().Count == 0;
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <returns>What each button has paid, sent, moved and opened.</returns>
    private static string FindEffects(Sample sample, HashSet<string> tried, int clicks)
    {
        List<string> effects = [];
        ClickThrough(sample, tried, (game, button, spot) =>
        {
            var (requests, holdings) = (game.Line.Paths.Count, Holdings.Of(game.Models));
            effects.Add(button.Transform.Path);
            Click(game, spot, clicks);
            effects.AddRange(game.Line.Paths.Skip(requests).Select(path => $"  sends {path}"));
            effects.AddRange(Holdings.Of(game.Models).Except(holdings).Select(holding => $"  leaves {holding}"));
            effects.Add($"  shows {string.Join(", ", OpenScreens(game))}");
            return true;
        });
        return string.Join('\n', effects);
    }

    /// <summary>
    /// Clicks button after button, until one has led away from the screen, a click says that it has changed too much, or all have
    /// been tried.
    /// </summary>
    /// <returns>Whether there was one to try.</returns>
    private static bool ClickThrough(Sample sample, HashSet<string> tried, Func<Rig, Button, Vector2, bool> click)
    {
        using var game = new Rig().LogIn();

        // With gems for any price, and one free use of each kind: what takes its place when it is gone?
        game.Cheat("premium_add", ("amount", 5000));
        foreach (var (type, definition) in game.Models.Get<BalancingModel>().Freemiums)
            game.Get<CharacterService>().GetFreemium(type)!.Usages = definition.MaxUsages - 1;
        game.Run(sample.Open(game.Container));
        game.Step(FramesToTakeEffect);
        var atFirst = OpenScreens(game);

        bool hasTried = false;
        bool goesOn = true;
        while (goesOn && atFirst.SequenceEqual(OpenScreens(game)) && FindNext(game.World, tried) is var (button, spot))
        {
            hasTried = true;
            goesOn = click(game, button, spot);

            foreach (var opened in OpenScreens(game).Except(atFirst).Reverse())
                game.Get<UiService>().Hide(opened);
            game.Step(FramesToTakeEffect);
        }

        // The server refuses some of what a sample has made up.
        game.TakeErrors();
        return hasTried;
    }

    private static void Click(Rig game, Vector2 spot, int clicks)
    {
        game.World.Input.Hover(spot);
        for (int click = 1; click <= 2; click++)
        {
            if (click <= clicks)
                game.World.Input.Tap(spot);
            game.Step(FramesBetweenClicks);
        }

        game.Step(FramesToTakeEffect);
        game.Settle();
    }

    /// <summary>Within a second, in which no film counts. What the server refuses comes back later.</summary>
    private static bool Pays(Rig game, Vector2 spot)
    {
        var character = game.Models.Get<CharacterModel>();
        var (gems, uses) = (character.Premium, CountFreeUses(character));
        bool hasPaid = false;
        game.World.Input.Hover(spot);
        game.World.Input.Tap(spot);
        for (int frame = 0; frame < FramesInASecond; frame++)
        {
            game.StepUntil(() => game.World.Scenes.FindComponents<VideoPlayer>().Count == 0);
            game.Step();
            hasPaid |= character.Premium < gems || CountFreeUses(character) > uses;
        }
        return hasPaid;
    }

    private static int CountFreeUses(CharacterModel character) => character.Freemiums.Sum(free => free.Usages);

    private static (Button Button, Vector2 Spot)? FindNext(World world, HashSet<string> tried)
    {
        foreach (var button in world.Scenes.FindComponents<Button>().Where(button => button is { IsUsable: true, Repeats: false }))
        {
            // A card is so tall that what opens over its edge may be another thing than over its middle.
            var place = button.RectTransform.ScreenRect;
            float[] heights = place.Height > HeightOfACard * world.ScreenSize.Y ? [0, 0.3f, -0.3f] : [0];
            foreach (float height in heights)
            {
                var spot = place.Center + new Vector2(0, height * place.Height);
                if (ControlAt(world, spot) == button && tried.Add($"{button.Transform.Path} {height}"))
                    return (button, spot);
            }
        }
        return null;
    }

    private static Selectable? ControlAt(World world, Vector2 spot) =>
        world.Widgets.HitTest(spot).OrNull()?.GetComponentInParent<Selectable>();

    private static List<ScreenType> OpenScreens(Rig game) => [.. ScreenTypeExtension.Values.Where(game.Shows)];
}
