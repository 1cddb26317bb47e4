/*
 * Opens each sample screen in a running game, in English and in German, and gathers what a player
 * could not read or reach. Cases supplies the pairs of sample and language, the first test resizes
 * one open screen through all of Sizes, and FindFaults yields a line for each fault at the current
 * size. The second test keeps the samples complete, since a screen without one would never be
 * looked at.
 */
using ORV.Samples;
using ORV.Services;
using ORV.Ui;

namespace ORV.Tests.Screens;

/// <summary>Every state of every screen can be read and used, in each shape of window and in the longest language.</summary>
public sealed class SampleTests(LocalServer server) : IClassFixture<LocalServer>
{
    private static readonly Vector2[] Sizes = [new(1920, 1080), new(1280, 720), new(2340, 1080)];

    public static TheoryData<string, string> Cases()
    {
        var cases = new TheoryData<string, string>();
        foreach (var sample in Sample.All)
        {
            cases.Add(sample.Name, "English");
            cases.Add(sample.Name, "German");
        }

        return cases;
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void NothingIsCutUntranslatedOrOutOfReach(string sample, string language)
    {
        using var game = server.LogIn(language);
        game.RunOnline(Sample.Find(sample)!.Open(game.Container));

        List<string> faults = [];
        foreach (var size in Sizes)
        {
            game.World.ScreenSize = size;
            // The layout gets some frames to follow the new size before it is measured.
            game.Step(20);
            faults.AddRange(FindFaults(game.World).Select(fault => $"{size}: {fault}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void EveryScreenThatExistsHasASample()
    {
        using var game = new TestGame();

        // Screens whose scene cannot be loaded are left out, so they need no sample.
        var built = ScreenTypeExtension.Values.Select(screen => screen.GetResourceName()).Where(game.World.Scenes.CanLoad);

        Assert.Empty(built.Except(Sample.All.Select(sample => sample.Screen)));
    }

    private static IEnumerable<string> FindFaults(World world)
    {
        // Starting at -1 and adding 2 to the size leaves a margin of one on each side, so rounding
        // at an edge is no fault.
        var screen = new Rect(-Vector2.One, world.ScreenSize + new Vector2(2));
        foreach (var text in world.Widgets.FindOverflowingTexts())
            yield return $"{text} is cut: {text.Value}";
        foreach (var text in world.Scenes.FindComponents<Text>().Where(text => text.Value.Contains($"!{LocalizationService.KeyPrefix}")))
            yield return $"{text} is not translated: {text.Value}";
        // What lies in a scroll area may be outside the window until the player scrolls to it.
        foreach (var control in world.Scenes.FindComponents<Selectable>().Where(control => !control.GetComponentInParent<ScrollArea>().Exists()))
        {
            var area = control.RectTransform.ScreenRect;
            if (!screen.Contains(area.Min) || !screen.Contains(area.Max))
                yield return $"{control} is off the screen: {area}";
        }
    }
}
