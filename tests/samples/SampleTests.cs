using ORV.Samples;

namespace ORV.Tests.Screens;

/// <summary>Every state of every screen can be read and used, in each shape of window and in each language.</summary>
public sealed class SampleTests
{
    private static readonly Vector2[] Sizes = [new(1920, 1080), new(1280, 720), new(2340, 1080)];
    private static readonly string[] Languages = ["English", "German", "Dutch"];

    // Fifteen pixels in a window of 1280x720.
    private const float SmallestEasyRead = 22;

    public static IEnumerable<object[]> Cases =>
        from sample in Sample.All
        from language in Languages
        select new object[] { sample.Name, language };

    [Theory]
    [MemberData(nameof(Cases))]
    public void NothingIsCutUntranslatedOrOutOfReach(string sample, string language)
    {
        using var game = new Rig(new RigSettings { Language = language }).LogIn();
        game.Run(Sample.Find(sample)!.Open(game.Container));

        List<string> faults = [];
        foreach (var size in Sizes)
        {
            game.World.ScreenSize = size;
            game.Step(20);
            faults.AddRange(FindFaults(game.World).Select(fault => $"{size}: {fault}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void EveryScreenHasASample() =>
        Assert.Empty(ScreenTypeExtension.Values
            .Except([ScreenType.None])
            .Select(screen => screen.GetResourceName())
            .Except(Sample.All.Select(sample => sample.Screen)));

    private static IEnumerable<string> FindFaults(World world)
    {
        var screen = new Rect(-Vector2.One, world.ScreenSize + new Vector2(2));
        foreach (var text in world.Widgets.FindOverflowingTexts())
            yield return $"{text} is cut: {text.Value}";
        foreach (var text in world.Scenes.FindComponents<Text>().Where(IsHardToRead))
            yield return $"{text} is shrunk to {text.ShownFontSize}: {text.Value}";
        foreach (var text in world.Scenes.FindComponents<Text>().Where(LacksTranslation))
            yield return $"{text} is not translated: {text.Value}";
        var controls = world.Scenes.FindComponents<Selectable>().Where(control => control.IsEnabled && CannotScroll(control));
        foreach (var control in controls)
        {
            var area = control.RectTransform.ScreenRect;
            if (!screen.Contains(area.Min) || !screen.Contains(area.Max))
                yield return $"{control} is off the screen: {area}";
        }
    }

    private static bool IsHardToRead(Text text) =>
        text.Value.Length > 0 && text.ShownFontSize < MathF.Min(text.FontSize, SmallestEasyRead);

    private static bool LacksTranslation(Text text) => text.Value.Contains($"!{LocalizationService.KeyPrefix}");

    private static bool CannotScroll(Selectable control) => !control.GetComponentInParent<ClipArea>().Exists();
}
