/*
 * Checks where widgets end up: anchored to the screen, arranged by rows, columns, grids and pairs,
 * and after changes deep inside a nested box. Expected places are written as "x y width height"
 * and compared with the text that Describe makes of a rectangle. ScreenRect is in pixels and
 * counts y from the bottom of the screen, whereas Box is in layout units and counts it from the
 * top of the parent. The last test guards the cost: a screen at rest must neither arrange its
 * widgets again nor allocate.
 */
namespace SceneEngine.Tests;

public sealed class LayoutTests
{
    private const string Small = "<widget size='40 20' />";
    /// <summary>
    /// Each character is 10 wide at this size, so the text takes 90 by 20 on one line and, when
    /// given 60, two lines and a height of 40.
    /// </summary>
    private const string Words = "<Text Value='aaaa bbbb' FontSize='20' LineHeight='1' />";

    /// <summary>
    /// Layout units match pixels at 1920 by 1080. A wider screen of the same height keeps the scale
    /// and only moves the right edge: 2340 - 32 - 100 = 2208. At 1280 by 720 everything shrinks to
    /// two thirds: a box counts its y from the top, so its lower edge is at 1080 - 60 - 150 = 870,
    /// which becomes 580.
    /// </summary>
    [Theory]
    [InlineData("anchor='bottom right' margins='32' size='100 50'", 1920, 1080, "1788 32 100 50")]
    [InlineData("anchor='bottom right' margins='32' size='100 50'", 2340, 1080, "2208 32 100 50")]
    [InlineData("box='30 60 300 150'", 1280, 720, "20 580 200 100")]
    [InlineData("pivot='0.5' box='30 60 300 150'", 1920, 1080, "30 870 300 150")]
    [InlineData("anchor='top stretch' margins='10 20' size='0 100'", 1920, 1080, "20 970 1880 100")]
    [InlineData("anchor='stretch'", 960, 1000, "0 0 960 1000")]
    [InlineData("size='100' pivot='0 0' offset='10 -10' scale='2'", 1920, 1080, "970 530 200 200")]
    public void AWidgetHoldsOnToTheScreen(string attributes, int width, int height, string expected)
    {
        using var ui = new WidgetWorld($"<widget name='it' {attributes} />");
        ui.World.ScreenSize = new Vector2(width, height);
        ui.Step();
        Assert.Equal(expected, Describe(ui["it"].ScreenRect));
    }

    /// <summary>
    /// Parse and the conversion to text must be inverses for these words, so that a saved anchor
    /// reads back the same.
    /// </summary>
    [Theory]
    [InlineData("bottom right")]
    [InlineData("top stretch")]
    [InlineData("middle stretch")]
    [InlineData("left stretch")]
    [InlineData("stretch")]
    public void AnAnchorIsWrittenAsItIsRead(string words) => Assert.Equal(words, $"{Anchor.Parse(words)}");

    /// <summary>
    /// Expected is the group's size, then each child's box. The padded row needs 5 + 40 + 10 + 40 +
    /// 5 = 100. Growing children share what is left over: 200 - 40 = 160, split 1 to 3 into 40 and
    /// 120. A width of 110 holds two grid cells of 50 with a gap of 10. Pairs stand side by side
    /// while the text fits its half: (190 - 10) / 2 = 90 is just enough, whereas 189 leaves 89.5,
    /// so the text moves above its partner.
    /// </summary>
    [Theory]
    [InlineData("fit='Both'", $"<RowLayout Padding='5' Spacing='10' />{Small}{Small}", "100 30: 5 5 40 20, 55 5 40 20")]
    [InlineData("size='200 40'", $"<RowLayout Align='BottomRight' Reverse='true' />{Small}{Small}",
        "200 40: 160 20 40 20, 120 20 40 20")]
    [InlineData("size='200 40'", $"<RowLayout Stretch='true' />{Small}<widget grow='1' /><widget grow='3' />",
        "200 40: 0 0 40 40, 40 0 40 40, 80 0 120 40")]
    [InlineData("fit='Both'", $"<ColumnLayout />{Small}<widget size='99' ignoreLayout='true' box='1 2 3 4' />",
        "40 20: 0 0 40 20, 1 2 3 4")]
    // Text gives way where room is short, and the box grows downwards for it.
    [InlineData("fit='Both'", $"<RowLayout />{Small}<widget fit='Both'>{Words}</widget>", "130 20: 0 0 40 20, 40 0 90 20")]
    [InlineData("fit='Both' maxSize='100 0'", $"<RowLayout />{Small}<widget fit='Both'>{Words}</widget>",
        "100 40: 0 0 40 20, 40 0 60 40")]
    [InlineData("size='60 0' fit='Height'", $"<ColumnLayout Stretch='true' /><widget fit='Height'>{Words}</widget>{Small}",
        "60 60: 0 0 60 40, 0 40 60 20")]
    [InlineData("size='110 0' fit='Height'", $"<GridLayout CellSize='50 30' Spacing='10' />{Small}{Small}{Small}",
        "110 70: 0 0 50 30, 60 0 50 30, 0 40 50 30")]
    [InlineData("size='190 0' fit='Height'", $"<PairLayout Spacing='10' />{Small}<widget size='0 20'>{Words}</widget>",
        "190 20: 0 0 90 20, 100 0 90 20")]
    [InlineData("size='189 0' fit='Height'", $"<PairLayout Spacing='10' />{Small}<widget size='0 20'>{Words}</widget>",
        "189 50: 0 30 189 20, 0 0 189 20")]
    public void AGroupPlacesItsChildren(string attributes, string content, string expected)
    {
        using var ui = new WidgetWorld($"<widget name='it' {attributes}>{content}</widget>");
        var children = ui["it"].Children.ToArray().Select(child => Describe(((RectTransform)child).Box));
        Assert.Equal(expected, $"{ui["it"].Width} {ui["it"].Height}: {string.Join(", ", children)}");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ChangesDeepInsideReachTheOuterBoxEvenWhileItIsOff(bool isShown)
    {
        using var ui = new WidgetWorld($"""
            <widget name='it' fit='Both'><RowLayout />
              <widget name='first' size='40' />
              <widget fit='Both'><ColumnLayout /><widget name='label' fit='Both'>{Words}</widget></widget>
            </widget>
            """);
        ui["it"].GameObject.SetActive(isShown);

        // Each change builds on the one before, so their order matters. The row is 40 plus the
        // label's 20, then a copy of the first widget adds 40, hiding the original takes 40 away,
        // and destroying the label leaves only the copy's 40.
        Assert.Equal(60, WidthAfter(() => ui.Get<Text>("label").Value = "aa"));
        Assert.Equal(100, WidthAfter(() => ui["first"].GameObject.Instantiate(ui["it"])));
        Assert.Equal(60, WidthAfter(() => ui["first"].GameObject.SetActive(false)));
        Assert.Equal(40, WidthAfter(ui["label"].GameObject.DestroyNow));

        // A box that is shown is laid out by the next frame. One that is off is told to rebuild,
        // and must then know of changes made while it was off.
        float WidthAfter(Action change)
        {
            change();
            (isShown ? () => ui.Step() : (Action)ui["it"].RebuildLayout)();
            return ui["it"].Width;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AScreenMovedBelowAnotherCanvasIsScaledOnce(bool keepWorldPlacement)
    {
        using var ui = new WidgetWorld("<widget name='layer' anchor='stretch' />");
        ui.World.ScreenSize = new Vector2(960, 540);
        var screen = RectTransform.Create("screen");
        screen.GameObject.AddComponent<Canvas>();
        ui.Step();

        // At 960 by 540 the scale is one half, and the screen has already taken it on as a root.
        // Below the other canvas it must not be applied again, which would halve the picture once
        // more, so the width stays 1920 units.
        screen.SetParent(ui["layer"], keepWorldPlacement);
        ui.Step();
        Assert.Equal("0 0 960 540", Describe(screen.ScreenRect));
        Assert.Equal(1920, screen.Width);
    }

    [Fact]
    public void AThousandWidgetsAtRestCostNoLayoutAndNoGarbage()
    {
        // Each row holds two widgets, itself and its text, so 500 rows make the thousand.
        string row = $"<widget size='40'><Image /><Button /><RowLayout /><widget fit='Both'>{Words}</widget></widget>";
        using var ui = new WidgetWorld(
            $"<widget name='it' fit='Both'><CountingLayout />{string.Concat(Enumerable.Repeat(row, 500))}</widget>");
        // Layout and buffers settle in these frames; what the first ones allocate or arrange must
        // not count in the measurement.
        ui.Step(3);
        ui.World.Widgets.Draw();
        int layouts = ui.Get<CountingLayout>("it").Count;

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < 10; frame++)
        {
            ui.Step();
            ui.World.Widgets.Draw();
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // One pass for building the screen and none since: the first number was taken before the
        // ten frames, the second after them.
        Assert.Equal((1, 1), (layouts, ui.Get<CountingLayout>("it").Count));
    }

    /// <summary>
    /// Rounds to whole numbers, so that the float noise of scaling does not spoil the comparison of
    /// texts.
    /// </summary>
    private static string Describe(Rect rect) =>
        string.Join(' ', new[] { rect.X, rect.Y, rect.Width, rect.Height }.Select(number => (int)MathF.Round(number)));

    /// <summary>
    /// Counts its own layout passes. The fixed measurements keep its size independent of its
    /// children, and every child is simply given the whole room, so the count does not depend on
    /// the content.
    /// </summary>
    private sealed class CountingLayout : LayoutGroup
    {
        public int Count { get; private set; }

        protected override float MeasureWidth(List<RectTransform> items) => 100;

        protected override float MeasureHeight(List<RectTransform> items, float width) => 100;

        protected override void Arrange(List<RectTransform> items, Vector2 room)
        {
            Count++;
            items.ForEach(item => Place(item, Vector2.Zero, room));
        }
    }
}
