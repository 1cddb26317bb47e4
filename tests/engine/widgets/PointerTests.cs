/*
 * Plays fingers, a mouse and a wheel over small widget trees and checks who hears which pointer
 * events, and in what order. A test builds its tree from markup in a WidgetWorld, feeds the
 * world's input and steps frames, since the engine acts on input while it steps. The probe
 * components at the end write "name.event" into the shared list Heard, which most tests then
 * compare as one string. Timing is counted in frames of 1/60 second, so a change to how many
 * frames a helper steps shifts the limits tested here.
 */
namespace SceneEngine.Tests;

public sealed class PointerTests
{
    // Two squares side by side along the bottom: "a" from x = 0 to 100, "b" from 100 to 200.
    private const string A = """name="a" anchor="bottom left" size="100" """;
    private const string B = """name="b" anchor="bottom left" size="100" offset="100 0" """;
    private const string Presser = "<HitArea /><PressProbe />";
    /// <summary>
    /// Left open on purpose: whoever uses it puts the content after it and has to add the closing
    /// tag.
    /// </summary>
    private const string Cover = """<widget anchor="stretch">""";

    /// <summary>
    /// Static because the probes are created from markup and have no reference to the running test.
    /// </summary>
    private static readonly List<string> Heard = [];

    /// <summary>
    /// The test framework makes a new instance for each case, so clearing here keeps one case's
    /// events out of the next.
    /// </summary>
    public PointerTests() => Heard.Clear();

    [Theory]
    // A tap, a slip that comes back, and a release elsewhere.
    [InlineData($"<widget {A}>{Presser}</widget>", "50", "a.enter a.down a.up a.click a.exit")]
    [InlineData($"<widget {A}>{Presser}</widget>", "50 150 50", "a.enter a.down a.exit a.enter a.up a.click a.exit")]
    [InlineData($"<widget {A}>{Presser}</widget><widget {B}>{Presser}</widget>", "50 150",
        "a.enter a.down a.exit b.enter a.up b.exit")]
    // Events climb to an ancestor, but never reach what lies behind.
    [InlineData($"<widget {A}><PressProbe />{Cover}<HitArea /></widget></widget>", "50", "a.enter a.down a.up a.click a.exit")]
    [InlineData($"<widget {A}>{Presser}</widget>{Cover}<HitArea /></widget>", "50", "")]
    // A drag that an ancestor handles cancels the click once it is past the threshold; a widget's own drag does not.
    [InlineData($"<widget {B}><DragProbe /><widget {A} margins='0 0 0 -100'>{Presser}</widget></widget>", "50 59",
        "a.enter a.down a.up a.click a.exit")]
    [InlineData($"<widget {B}><DragProbe /><widget {A} margins='0 0 0 -100'>{Presser}</widget></widget>", "50 60",
        "a.enter a.down b.begin a.up b.drag b.drop b.end a.exit")]
    [InlineData($"<widget {A}>{Presser}<DragProbe /></widget>", "50 70",
        "a.enter a.down a.begin a.drag a.up a.click a.end a.exit")]
    [InlineData($"<widget {A}><HitArea /><DragProbe /></widget><widget {B}><HitArea /><DragProbe /></widget>", "50 150",
        "a.begin a.drag b.drop a.end")]
    public void AFingerAlongTheBottomIsHeardInOrder(string widgets, string xs, string expected)
    {
        // The drag cases pin the threshold: from 50 to 59 is a slip of 9 and still a click, while
        // from 50 to 60 is a drag. When "b", the parent, takes that drag, "a" gets its up early
        // and no click.
        using var ui = new WidgetWorld(widgets);
        // A height of 50 runs through the middle of both squares. A single number means press and
        // release in place.
        ui.Swipe([.. xs.Split(' ').Select(x => new Vector2(float.Parse(x), 50))]);
        Assert.Equal(expected, string.Join(' ', Heard));
    }

    [Theory]
    [InlineData("", "<HitArea />", "front")]
    [InlineData("", "<Text Value='label' />", "back")]
    [InlineData("", "<Image TakesRays='false' />", "back")]
    [InlineData("", "<HitArea /><CanvasGroup Alpha='0' />", "front")]
    [InlineData("", $"<CanvasGroup TakesRays='false' />{Cover}<HitArea /><Canvas Order='1' /></widget>", "back")]
    [InlineData("", "<widget size='10' offset='40'><HitArea HitMargin='20' /></widget>", "back")]
    [InlineData("", "<widget name='wide' size='10' offset='20'><HitArea HitMargin='20' /></widget>", "wide")]
    [InlineData("", "<widget size='10' offset='40'><ClipArea /><widget size='500'><HitArea /></widget></widget>", "back")]
    [InlineData("<Canvas Order='1' />", "<HitArea />", "back")]
    [InlineData("<Canvas Order='1' />", "<Canvas Order='2' /><Barrier />", "front")]
    public void TheFrontMostWidgetThatTakesRaysIsHit(string back, string front, string expected)
    {
        // Both widgets are centred on the same spot, and the later sibling lies in front, so
        // "back" is the answer when nothing in "front" can be hit or when a canvas order lifts
        // "back" above it. Margins count outwards from the edge: size 10 at offset 40 covers 35 to
        // 45, with a margin of 20 it covers 15 to 65 and misses the centre at 0, while offset 20
        // gives -5 to 45 and takes the hit.
        using var ui = new WidgetWorld(
            $"<widget name='back' size='100'><HitArea />{back}</widget><widget name='front' size='100'>{front}</widget>");
        Assert.Equal(expected, ui.World.Widgets.HitTest(new Vector2(960, 540))?.Name);
    }

    [Theory]
    [InlineData(10, 2)]
    [InlineData(20, 1)]
    public void QuickClicksCountUp(int framesBetween, int expected)
    {
        using var ui = new WidgetWorld($"<widget {A}>{Presser}</widget>");
        ui.Tap(ui["a"]);
        // Tap has already stepped two frames, so the second tap follows the first by 12 frames
        // (0.2 seconds) or by 22 (about 0.37), and the limit for a double-click lies between them.
        ui.Step(framesBetween);
        ui.Tap(ui["a"]);
        // The pointer keeps its count after the finger has lifted, which is why it can still be
        // read here.
        Assert.Equal(expected, ui.World.Events.GetPointer(0)!.ClickCount);
    }

    [Theory]
    [InlineData(false, 10, 1)]
    [InlineData(false, 20, 2)]
    [InlineData(true, 10, 2)]
    public void ADoubleClickIsOneClickUnlessTheButtonRepeats(bool repeats, int framesBetween, int expected)
    {
        // Ten frames between the taps make a double-click, whose second half the button drops
        // unless it repeats. Twenty make two separate clicks, which both count.
        using var ui = new WidgetWorld($"<widget {A}><HitArea /><Button Repeats='{repeats}' /></widget>");
        int clicks = 0;
        ui.Get<Button>("a").OnClick.AddListener(() => clicks++);

        ui.Tap(ui["a"]);
        ui.Step(framesBetween);
        ui.Tap(ui["a"]);

        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void WhoeverKeepsClickingIsHeardAgainAndAgain()
    {
        using var ui = new WidgetWorld($"<widget {A}><HitArea /><Button /></widget>");
        int clicks = 0;
        ui.Get<Button>("a").OnClick.AddListener(() => clicks++);

        for (int click = 0; click < 10; click++)
        {
            ui.Tap(ui["a"]);
            ui.Step(10);
        }

        // Ten taps, each 12 frames after the last, are all quick enough to follow on from one
        // another. If every second one is dropped, five are left, and the range allows one either
        // way. A result of 1 would mean that a steady clicker is locked out, and 10 that nothing
        // is dropped.
        Assert.InRange(clicks, 4, 6);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatIsScrolledUnderTheMouseTakesAPressAtOnce(bool byWheel)
    {
        // The list covers heights 340 to 740, so "first" lies at 640 to 740 with "second" right
        // below it. The spot at 690 is on "first" until the content has moved up by more than 50.
        using var ui = new WidgetWorld(
            """
            <widget name='list' size='400' id='list'>
              <HitArea />
              <ScrollArea Content='#list/content' />
              <widget name='content' anchor='top' size='400 2000'>
                <widget name='first' anchor='top' size='400 100'><HitArea /><Button /></widget>
                <widget name='second' anchor='top' size='400 1900' offset='0 -100'><HitArea /><PressProbe /></widget>
              </widget>
            </widget>
            """);
        var spot = new Vector2(960, 690);
        ui.Input.Hover(spot);
        ui.Step();
        // This click lands on a button that then leaves the spot by scrolling. Unlike a button
        // that vanishes, it must not hold back the next press.
        ui.Input.Tap(spot);
        ui.Step(20);

        if (byWheel)
        {
            ui.Input.TurnWheel(-1, spot);
        }
        else
        {
            ui.Input.Press(Input.MouseFinger, spot);
            // The press and the move get a frame each, so that the 20 units count as a drag, being
            // past the threshold of 10.
            ui.Step();
            spot.Y += 20;
            ui.Input.Hover(spot);
            ui.Input.Move(Input.MouseFinger, spot);
            ui.Step();
            ui.Input.Release(Input.MouseFinger, spot);
            // The spot has moved up along with the drag, so dragging alone would not bring
            // "second" under it. The upward speed carries the content on during the next 20
            // frames.
            ui.Get<ScrollArea>("list").Velocity = new Vector2(0, 2000);
        }

        ui.Step(20);
        ui.Input.Tap(spot);
        ui.Step(2);

        Assert.Contains("second.click", Heard);
    }

    [Theory]
    // The second half of a double-click, which a touch screen knows as well.
    [InlineData(0, 5, 0, false, "")]
    [InlineData(0, 25, 0, false, "below.click")]
    // A mouse that has stayed where the button was, and one that has left.
    [InlineData(0, 25, 0, true, "")]
    [InlineData(20, 25, 0, true, "")]
    [InlineData(20, 35, 0, true, "below.click")]
    [InlineData(20, 25, 80, true, "below.click")]
    public void WhereAPressedButtonHasGoneNothingTakesAPressForAMoment(
        int framesUntilGone, int framesAfter, int way, bool hasMouse, string expected)
    {
        // "top" covers the middle of "below", so once it has gone the same spot belongs to
        // "below", and a second tap there would click something the user did not aim at.
        using var ui = new WidgetWorld(
            $"<widget name='below' size='400'>{Presser}</widget><widget name='top' size='200'><HitArea /><Button /></widget>");
        var spot = new Vector2(960, 540);
        // Null stands for a device without a mouse, where the wait is shorter: 25 frames are
        // enough for a touch but not for a mouse that has stayed.
        ui.Input.Hover(hasMouse ? spot : null);
        ui.Step();
        // With framesUntilGone at 0 the button hides itself inside its own click. Otherwise this
        // call changes nothing, and the button is hidden further down, that many frames later.
        ui.Get<Button>("top").OnClick.AddListener(() => ui["top"].GameObject.SetActive(framesUntilGone > 0));
        ui.Tap(ui["top"]);
        ui.Step(framesUntilGone);
        ui["top"].GameObject.SetActive(false);
        ui.Step();
        // Drops what was heard while the button was still there, so that only the second tap is
        // judged.
        Heard.Clear();

        // A way of 80 ends at 1040, which is still over "below" (760 to 1160), so the click can
        // arrive. It shows that moving the mouse ends the wait early.
        spot.X += way;
        ui.Input.Hover(hasMouse ? spot : null);
        ui.Step(framesAfter);
        ui.Input.Tap(spot);
        ui.Step(2);

        // Enter and exit events are left out, since they come with the hovering mouse whether or
        // not the press is taken.
        Assert.Equal(expected, string.Join(' ', Heard.Where(call => call.EndsWith("click"))));
    }

    [Theory]
    // It came by itself, and a hand that was about to click on something else has not seen it yet.
    [InlineData("Uncalled", 60, 10, true, "")]
    [InlineData("Uncalled", 60, 40, true, "window.click")]
    [InlineData("Uncalled", 60, 10, false, "window.click")]
    // The click before has called it, or was one of many that were meant for something else.
    [InlineData("Uncalled", 5, 25, true, "window.click")]
    [InlineData("Always", 5, 25, true, "")]
    [InlineData("Always", 5, 40, true, "window.click")]
    // It keeps out of sight at first.
    [InlineData("Always' Delay='0.5", 5, 50, true, "")]
    [InlineData("Always' Delay='0.5", 5, 70, true, "window.click")]
    public void AWindowThatInterruptsTakesNoClickOfTheMouseAtOnce(
        string interrupts, int framesUntilOpen, int framesAfter, bool hasMouse, string expected)
    {
        // The value goes into the markup as it is, so "Always' Delay='0.5" closes the first
        // attribute and adds a second. That delay is 30 frames: after 50 frames the window has
        // been in sight for about 20, which is too short, and after 70 for about 40, which is
        // enough.
        using var ui = new WidgetWorld(
            $"""
            <widget name='below' size='400'>{Presser}</widget>
            <widget name='window' size='400' active='false'><OpenMotion Interrupts='{interrupts}' />{Presser}</widget>
            """);
        var spot = new Vector2(960, 540);
        ui.Input.Hover(hasMouse ? spot : null);
        // The click that comes before the window. Opening 5 frames later counts as called by it,
        // 60 frames (one second) later as uncalled.
        ui.Input.Tap(spot);
        ui.Step(framesUntilOpen);
        ui["window"].GameObject.SetActive(true);
        Heard.Clear();

        ui.Step(framesAfter);
        ui.Input.Tap(spot);
        ui.Step(2);

        // An empty result also proves that the refused click does not fall through to "below".
        Assert.Equal(expected, string.Join(' ', Heard.Where(call => call.EndsWith("click"))));
    }

    [Fact]
    public void ACancelledFingerDoesNotClick()
    {
        using var ui = new WidgetWorld($"<widget {A}>{Presser}</widget>");
        // Press and cancel arrive before any frame is stepped, yet both are heard: the up still
        // comes, so a widget can drop its pressed look, but no click does.
        ui.Input.Press(3, new Vector2(50));
        ui.Input.Cancel(3, new Vector2(50));
        ui.Step(2);
        Assert.Equal("a.enter a.down a.up a.exit", string.Join(' ', Heard));
    }

    [Fact]
    public void AButtonMayDestroyItselfInItsClick()
    {
        using var ui = new WidgetWorld($"<widget {A}><HitArea /><Button /><PressProbe /></widget>");
        var widget = ui["a"];
        // The button stands before the probe in the markup and destroys the widget at once, so
        // neither the probe's click nor its exit may follow on the dead widget.
        widget.RequireComponent<Button>().OnClick.AddListener(widget.GameObject.DestroyNow);
        ui.Tap(widget);
        Assert.False(widget.Exists());
        Assert.Equal("a.enter a.down a.up", string.Join(' ', Heard));
    }

    [Fact]
    public void ATapWithinOneFrameStillShowsBothPhases()
    {
        using var ui = new WidgetWorld("");
        ui.Input.Tap(new Vector2(5));
        // A press and release in the same frame are spread over two, and the third shows no touch.
        // The sequence is lazy, so each Step runs when the comparison asks for the next value.
        Assert.Equal(["Began", "Ended", ""], Enumerable.Range(0, 3).Select(_ =>
        {
            ui.Step();
            return string.Concat(ui.Input.Touches.Select(touch => touch.Phase));
        }));
    }

    [Theory]
    [InlineData(1, 1.15)]
    [InlineData(-2, 1 / 1.15 / 1.15)]
    [InlineData(10, 4.046)]
    public void TheWheelPinchesAroundTheCursorAndPressesNothing(float notches, double expectedZoom)
    {
        // The wheel is turned into two touches that move apart or together. The probe fills the
        // screen to show that these touches press nothing.
        using var ui = new WidgetWorld($"{Cover}{Presser}</widget>");
        ui.Input.TurnWheel(notches, new Vector2(700, 300));
        double zoom = 1;
        for (int frame = 0; frame < 40; frame++)
        {
            ui.Step();
            // Matches exactly two touches, so frames before and after the pinch are skipped.
            if (ui.Input.Touches is [var left, var right])
            {
                Assert.Equal(700, (left.Position.X + right.Position.X) / 2, 0.01);
                // The distance now divided by the distance one frame ago, which is position minus
                // delta. Multiplied over all frames this gives the whole zoom: 1.15 for each
                // notch, so ten notches make 1.15 to the tenth power, about 4.046.
                zoom *= (right.Position - left.Position).X / (right.Position - right.Delta - left.Position + left.Delta).X;
            }
        }

        Assert.Equal(expectedZoom, zoom, 0.01);
        Assert.Empty(ui.Input.Touches);
        Assert.Empty(Heard);
    }

    private sealed class PressProbe : Component,
        IPointerDownHandler, IPointerUpHandler, IPointerClickHandler, IPointerEnterHandler, IPointerExitHandler
    {
        public void OnPointerDown(PointerEvent pointer) => Heard.Add($"{Name}.down");

        public void OnPointerUp(PointerEvent pointer) => Heard.Add($"{Name}.up");

        public void OnPointerClick(PointerEvent pointer) => Heard.Add($"{Name}.click");

        public void OnPointerEnter(PointerEvent pointer) => Heard.Add($"{Name}.enter");

        public void OnPointerExit(PointerEvent pointer) => Heard.Add($"{Name}.exit");
    }

    /// <summary>
    /// It has no pointer-down or click handler, so a widget with this probe alone adds nothing but
    /// drag and drop events to the list.
    /// </summary>
    private sealed class DragProbe : Component, IDragHandler, IDropHandler
    {
        public void OnBeginDrag(PointerEvent pointer) => Heard.Add($"{Name}.begin");

        public void OnDrag(PointerEvent pointer) => Heard.Add($"{Name}.drag");

        public void OnEndDrag(PointerEvent pointer) => Heard.Add($"{Name}.end");

        public void OnDrop(PointerEvent pointer) => Heard.Add($"{Name}.drop");
    }

    /// <summary>
    /// Claims the hit for its own object whatever the point and whatever was hit otherwise, so it
    /// wins without a HitArea.
    /// </summary>
    private sealed class Barrier : Component, IHitTest
    {
        public GameObject? HitTest(Vector2 screenPoint, GameObject? ordinaryHit) => GameObject;
    }
}
