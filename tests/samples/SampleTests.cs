/*
 * Opens each sample once per language and searches the picture for layout faults at three window
 * sizes. Cases supplies the rows; each row gets a logged-in game of its own, runs its sample and
 * has FindFaults read the scene after every change of size. The faults are gathered before the one
 * assertion, so a failing row lists them together. Two more tests cover a very wide name with a
 * large sum, and the rule that each screen type except None has a sample. The private helpers each
 * judge one kind of fault and keep no state.
 */
using ORV.Samples;

namespace ORV.Tests.Screens;

/// <summary>Every state of every screen can be read and used, in each shape of window and in each language.</summary>
public sealed class SampleTests
{
    /// <summary>
    /// The first two share the shape 16:9 and differ only in scale; the third is wider, 2340 / 1080
    /// being about 2.17 against 1.78.
    /// </summary>
    private static readonly Vector2[] Sizes = [new(1920, 1080), new(1280, 720), new(2340, 1080)];
    private static readonly string[] Languages = ["English", "German", "Dutch"];

    // Fifteen pixels in a window of 1280x720.
    private const float SmallestEasyRead = 22;

    // Canvas units by which a widget may stick out.
    private const float Unseen = 8;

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
            // The game runs on after the new size is set, because measuring at once could still
            // read the layout of the former size.
            game.Step(20);
            // FindFaults is lazy. AddRange runs it to its end here, while this size is in force; a
            // query kept for later would read the last size for all three.
            faults.AddRange(FindFaults(game.World).Select(fault => $"{size}: {fault}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Theory]
    [InlineData("BattleStart.CrowdAndPartner")]
    [InlineData("BuildPopup.Affordable")]
    [InlineData("Inventory.Veteran")]
    [InlineData("Result.TwoStars")]
    public void TheLongestNameAndAFortuneFit(string sample)
    {
        using var game = new Rig().LogIn();
        // Name and sum are set before the sample opens, so that its view is filled with them from
        // the start.
        var character = game.Models.Get<CharacterModel>();
        (character.CharacterName, character.Premium) = (new string('W', 20), 888_888);
        game.Run(Sample.Find(sample)!.Open(game.Container));
        game.Step(60);

        Assert.Empty(game.World.Widgets.FindOverflowingTexts());
    }

    /// <summary>
    /// Takes None out, turns the other types into resource names and strikes off those that a
    /// sample gives as its Screen. What remains fails the test and is listed by it.
    /// </summary>
    [Fact]
    public void EveryScreenHasASample() =>
        Assert.Empty(ScreenTypeExtension.Values
            .Except([ScreenType.None])
            .Select(screen => screen.GetResourceName())
            .Except(Sample.All.Select(sample => sample.Screen)));

    private static IEnumerable<string> FindFaults(World world)
    {
        // Leaves one unit of slack on each side against rounding: for 1280x720 the area runs from
        // (-1, -1) to (1281, 721).
        var screen = new Rect(-Vector2.One, world.ScreenSize + new Vector2(2));
        foreach (var text in world.Widgets.FindOverflowingTexts())
            yield return $"{text} is cut: {text.Value}";
        foreach (var text in world.Scenes.FindComponents<Text>().Where(IsHardToRead))
            yield return $"{text} is shrunk to {text.ShownFontSize}: {text.Value}";
        foreach (var text in world.Scenes.FindComponents<Text>().Where(LacksTranslation))
            yield return $"{text} is not translated: {text.Value}";
        foreach (var counter in world.Scenes.FindComponents<CurrencyHudView>())
        {
            // Find stops at the first match, so a counter reports at most one headline, even if it
            // covers several.
            if (world.Scenes.FindComponents<Text>().Find(text => IsCovered(text, counter)) is { } covered)
                yield return $"{counter} covers {covered}: {covered.Value}";
        }

        foreach (var layout in world.Scenes.FindComponents<LayoutGroup>().Where(CannotScroll))
        {
            if (FindSurplus(layout) is { } item)
                yield return $"{item} has no room in {layout}";
        }

        // Controls in a clip area are left out, since they may lie outside the window until they
        // are scrolled into it.
        var controls = world.Scenes.FindComponents<Selectable>().Where(control => control.IsEnabled && CannotScroll(control));
        foreach (var control in controls)
        {
            var area = control.RectTransform.ScreenRect;
            if (!screen.Contains(area.Min) || !screen.Contains(area.Max))
                yield return $"{control} is off the screen: {area}";
            if (control.Name == "close_btn" && FindThief(world, control) is { } thief)
                yield return $"{thief} takes clicks on {control}";
        }
    }

    /// <summary>
    /// The lesser of the two sizes is the limit, so a text designed small is no fault by itself: 18
    /// shown at 18 passes, 40 shown at 24 passes, 40 shown at 20 is reported.
    /// </summary>
    private static bool IsHardToRead(Text text) =>
        text.Value.Length > 0 && text.ShownFontSize < MathF.Min(text.FontSize, SmallestEasyRead);

    private static bool LacksTranslation(Text text) => text.Value.Contains($"!{LocalizationService.KeyPrefix}");

    /// <summary>A popup's counters may lie over the screen behind it, but not on the name of that.</summary>
    private static bool IsCovered(Text text, CurrencyHudView counter) =>
        text.GameObject.Name == "headline"
        && LayerOf(text) <= LayerOf(counter)
        && InkOf(text).Overlaps(((RectTransform)counter.Transform).ScreenRect);

    /// <summary>
    /// Null if no UiLayout lies above the part. A comparison with null by &lt;= is false, so
    /// IsCovered then reports nothing.
    /// </summary>
    private static UiLayer? LayerOf(Component part) =>
        part.GetComponentInParent<UiLayout>() is { } layout ? (UiLayer)layout.UiLayer : null;

    /// <summary>The words themselves; a line leaves most of its box empty.</summary>
    private static Rect InkOf(Text text)
    {
        var box = text.RectTransform.ScreenRect;
        // Turns the preferred size, taken as measured at the full font size, into screen units.
        // With a world scale of 0.5 and a font of 40 shown at 20 the factor is 0.25, and 400 units
        // of words become 100.
        float scale = text.Transform.WorldScale.X * text.ShownFontSize / text.FontSize;
        var words = new Vector2(text.PreferredWidth, text.PreferredHeight(text.RectTransform.Width)) * scale;
        var size = Vector2.Min(box.Size, words);
        float spare = box.Size.X - size.X;
        // In a box 300 wide, words of 100 leave 200 spare: they start at 0 if aligned left, at 200
        // if right, at 100 otherwise. Height is treated as centred in each case.
        float left = $"{text.Align}".Contains("Left") ? 0 : $"{text.Align}".Contains("Right") ? spare : spare / 2;
        return new Rect(box.Min + new Vector2(left, (box.Size.Y - size.Y) / 2), size);
    }

    /// <summary>What sticks out of its row, column or grid, which has more room if it is shown smaller.</summary>
    private static RectTransform? FindSurplus(LayoutGroup layout)
    {
        // A layout 400 wide with a local scale of 0.5 has room for 800 units of its children's own
        // measure.
        var room = layout.RectTransform.Rect.Size / layout.Transform.LocalScale.XY;
        // Takes the smaller gap to the two edges on each axis; a negative gap sticks out. With
        // room for 800, an item from 10 to 812 gives -12 and is returned, one that ends at 805
        // gives -5 and passes. Inactive items and those that ignore the layout take no room and
        // are skipped.
        return layout.Transform.Children.ToArray().OfType<RectTransform>().FirstOrDefault(item =>
            item is { IgnoreLayout: false, GameObject.ActiveSelf: true }
            && Vector2.Min(item.Box.Min, room - item.Box.Max) is { X: < -Unseen } or { Y: < -Unseen });
    }

    /// <summary>A neighbour that can be clicked from farther off than it looks, and so from the upper part of the cross.</summary>
    private static Selectable? FindThief(World world, Selectable cross)
    {
        var area = cross.RectTransform.ScreenRect;
        // For a cross 100 high this point lies 40 above the centre, 10 short of the edge.
        var met = world.Widgets.HitTest(area.Center + new Vector2(0, 0.4f * area.Height)).OrNull()?.GetComponentInParent<Selectable>();
        // A hit on the cross itself, on nothing clickable or on a control of another layout gives
        // null; only a neighbour within the same layout counts.
        return met != cross && met?.GetComponentInParent<UiLayout>() == cross.GetComponentInParent<UiLayout>() ? met : null;
    }

    private static bool CannotScroll(Component part) => !part.GetComponentInParent<ClipArea>().Exists();
}
