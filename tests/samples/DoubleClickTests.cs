using ORV.Samples;

namespace ORV.Tests.Screens;

/// <summary>People double-click on a desktop. No button does more for it than for a single click.</summary>
public sealed class DoubleClickTests
{
    private const int FramesBetweenClicks = 10;
    private const int FramesToTakeEffect = 30;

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
            while (ClickThrough(sample, tried, clicks: 1) is { Length: > 0 } effects)
            {
                Assert.Equal(effects, ClickThrough(sample, triedBefore, clicks: 2));
                triedBefore = [.. tried];
            }
        }
    }

    /// <summary>Clicks button after button, until one has led away from the screen or all have been tried.</summary>
    /// <returns>What each has paid, sent, moved and opened.</returns>
    private static string ClickThrough(Sample sample, HashSet<string> tried, int clicks)
    {
        using var game = new Rig().LogIn();
        game.Run(sample.Open(game.Container));
        game.Step(FramesToTakeEffect);
        var atFirst = OpenScreens(game);

        List<string> effects = [];
        while (atFirst.SequenceEqual(OpenScreens(game)) && FindNext(game.World, tried) is { } button)
        {
            var (requests, holdings) = (game.Line.Paths.Count, Holdings.Of(game.Models));
            effects.Add(button.Transform.Path);
            Click(game, button.RectTransform.ScreenRect.Center, clicks);
            effects.AddRange(game.Line.Paths.Skip(requests).Select(path => $"  sends {path}"));
            effects.AddRange(Holdings.Of(game.Models).Except(holdings).Select(holding => $"  leaves {holding}"));
            effects.Add($"  shows {string.Join(", ", OpenScreens(game))}");

            foreach (var opened in OpenScreens(game).Except(atFirst).Reverse())
                game.Get<UiService>().Hide(opened);
            game.Step(FramesToTakeEffect);
        }

        // The server refuses some of what a sample has made up.
        game.TakeErrors();
        return string.Join('\n', effects);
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

    private static Button? FindNext(World world, HashSet<string> tried) =>
        world.Scenes.FindComponents<Button>().FirstOrDefault(button => button is { IsUsable: true, Repeats: false }
            && IsWithinReach(world, button)
            && tried.Add(button.Transform.Path));

    private static bool IsWithinReach(World world, Button button) =>
        world.Widgets.HitTest(button.RectTransform.ScreenRect.Center).OrNull()?.GetComponentInParent<Selectable>() == button;

    private static List<ScreenType> OpenScreens(Rig game) => [.. ScreenTypeExtension.Values.Where(game.Shows)];
}
