/*
 * Sends gestures to the agent and checks them from two sides: _frames holds the touches of each
 * frame that had any, _felt the events that reached the widgets. The constructor sets "from" at
 * (100, 100) and "to" at (420, 100), and the 320 pixels between them underlie the expected steps
 * of a drag. The reply to a gesture comes when it has ended, so a test may compare both lists
 * right after Ask. A few tests write into the touch table or read it as game code would, without a
 * command.
 */
namespace UIAutomation.Tests;

public sealed class GestureTests : AgentTest
{
    private readonly List<Touch[]> _frames = [];
    private readonly List<string> _felt = [];

    public GestureTests()
    {
        var canvas = NewCanvas();
        NewWidget(canvas, "from", 100, 100, new HitArea(), Feeler("from"));
        NewWidget(canvas, "to", 420, 100, new HitArea(), Feeler("to"));
        World.Presenting += () =>
        {
            // Frames without a finger are left out, so the list starts with the press and ends
            // with the release. The touches are copied, because the input moves on with the next
            // frame.
            if (World.Input.TouchCount > 0)
                _frames.Add([.. World.Input.Touches]);
        };
    }

    /// <summary>
    /// Path counts y from the top: 1080 - 50 = 1030. MoveTo goes from the middle of the screen;
    /// five dashes separate the numbers and the sixth is a minus, so 10 and -20 give (970, 520). A
    /// long press whose duration is no number is a plain tap.
    /// </summary>
    [Theory]
    [InlineData("TouchElementUI", "from", null, 100, 100)]
    [InlineData("LongPressElementUI", "from", "long", 100, 100)]
    [InlineData("Path", "", "100-----50", 100, 1030)]
    [InlineData("MoveTo", "", "10------20", 970, 520)]
    [InlineData("TouchElement", "plugin_fake_point", null, 30, 40)]
    public void ATapIsAPressAndAReleaseInTheNextFrame(string name, string value, string? payload, float x, float y)
    {
        // Sets the point used by the plugin_fake_point case, which expects (30, 40): the fraction
        // is dropped.
        Custom("set_fake_point", "30.7", "40");

        Assert.Equal("Touched", Ask(name, "id", value, payload));

        var point = new Vector2(x, y);
        Assert.Equal([[new(0, TouchPhase.Began, point)], [new Touch(0, TouchPhase.Ended, point)]], _frames);
    }

    [Fact]
    public void GameCodeCanWatchTheAgentsFingersWhileTheyAreDown()
    {
        var input = new Engine3d.Inputs.FakeInput();
        List<(int, Vector2)> seen = [];
        World.Presenting += () => seen.AddRange(input.touches.Select(touch => (touch.fingerId, touch.position)));

        Ask("DragAndDropUI", "id", "from-----to");

        // Compares only the first and last places, since the number of steps between them is not
        // the matter here.
        Assert.Equal([(0, new Vector2(100, 100)), (0, new Vector2(420, 100))], [seen[0], seen[^1]]);
        Assert.Equal(0, input.touchCount);
    }

    [Fact]
    public void AFingerThatCodeWritesIntoTheTableClicksOnceEvenIfItIsAlreadyLifted()
    {
        // The finger is already lifted when the table first shows it, and stays there for five
        // frames. The widget must still feel a press before the click, and both just once.
        CustomInputManager.Instance.Touches = [new CustomTouch(0) { Phase = TouchPhase.Ended, Position = new Vector2(100, 100) }];
        Step(5);
        Assert.Equal(["down from", "click from"], _felt);

        CustomInputManager.Instance.Touches = null;
        Step();
        Assert.Equal(0, CustomInputManager.Instance.TouchCount);
    }

    [Fact]
    public void AFingerThatCodeWritesAnewInEachFrameStaysDownUntilItIsLifted()
    {
        Write(TouchPhase.Began, 100);
        Write(TouchPhase.Moved, 250);
        Write(TouchPhase.Moved, 420);
        Write(TouchPhase.Ended, 420);
        Step();
        // The finger is lifted over another widget than the one it pressed, so this is a drop and
        // not a click.
        Assert.Equal(["down from", "drop to"], _felt);

        void Write(TouchPhase phase, float x)
        {
            // Each frame gets a new object; the shared id 0 makes them one finger.
            CustomInputManager.Instance.Touches = [new CustomTouch(0) { Phase = phase, Position = new Vector2(x, 100) }];
            Step();
        }
    }

    [Fact]
    public void AWidgetHasFeltItsOneClickWhenTheReplyComes()
    {
        Ask("TouchElementUI", "id", "from");
        Assert.Equal(["down from", "click from"], _felt);
    }

    [Fact]
    public void AButtonFeelsEachOfTwoQuickTaps()
    {
        int clicks = 0;
        var button = new Button();
        NewWidget(NewCanvas(), "button", 700, 100, new HitArea(), button);
        button.OnClick.AddListener(() => clicks++);

        // The second tap follows the first reply at once, with no extra frames between them.
        Ask("TouchElementUI", "id", "button");
        Ask("TouchElementUI", "id", "button");

        Assert.Equal(2, clicks);
    }

    [Fact]
    public void ALongPressEndsEvenWhileTheGameStandsStill()
    {
        // Stops the game's clock, so the press has to be timed by something that runs on
        // regardless.
        World.Clock.SetFactor("pause", 0);

        Assert.Equal("Touched", Ask("LongPressElementUI", "id", "from", "0.5"));

        // Half a second in frames of 0.02 seconds makes 25 frames of holding still.
        Assert.Equal(0.5f / FrameTime, _frames.Count(frame => frame[0].Phase == TouchPhase.Stationary));
    }

    /// <summary>
    /// The 320 pixels are covered in 100 steps of 3.2 at factor 0, and in 10 steps of 32 at factor
    /// 900.
    /// </summary>
    [Theory]
    [InlineData("0", 100)]
    [InlineData("900", 10)]
    public void ADragGoesInEqualStepsRestsAndDrops(string speed, int steps)
    {
        Custom("setproperty", "GameSettings.ScrollSpeedScaleFactor", speed);

        Assert.Equal("ok", Ask("DragAndDropUI", "id", "from-----to"));

        Assert.Equal(
            [TouchPhase.Began, .. Enumerable.Repeat(TouchPhase.Moved, steps), TouchPhase.Stationary, TouchPhase.Ended],
            _frames.Select(frame => frame[0].Phase));
        // Leaves out the press at the start, and the rest and release at the end, which do not
        // move.
        Assert.All(_frames[1..^2], frame => Assert.Equal(320f / steps, frame[0].Delta.X, tolerance: 0.01f));
        Assert.Equal(["down from", "drop to"], _felt);
    }

    /// <summary>
    /// In pixels, 25 and -10 lead from (960, 540) to (985, 530). In viewport points they are
    /// hundredths of the screen: 25 of 1920 is 480 and 10 of 1080 is 108, so (420, 100) becomes
    /// (900, 208). A pinch of -200 starts 200 pixels either side of the centre and closes to 10;
    /// one of 10 points opens from 10 to 192, a tenth of the width. The scroll with 12.5 stays
    /// where it is.
    /// </summary>
    [Theory]
    [InlineData("Pixels", "Scroll", "", "25------10", "960 540", "985 530")]
    [InlineData("VIEWPORT_POINTS", "ScrollObjectUI", "to", "25-----10", "420 100", "900 208")]
    [InlineData("Pixels", "Scroll", "", "3-----12.5", "960 540", "960 540")]
    [InlineData("Pixels", "Pinch", "", "-200", "760 540, 1160 540", "950 540, 970 540")]
    [InlineData("VIEWPORT_POINTS", "PinchUI", "to", "10", "410 100, 430 100", "228 100, 612 100")]
    public void FingersGoFromHereToThere(string units, string name, string value, string payload, string first, string last)
    {
        Custom("setproperty", "GameSettings.ScrollUnitType", units);

        Assert.Equal("ok", Ask(name, "id", value, payload));

        Assert.Equal((first, last), (Places(_frames[0]), Places(_frames[^1])));

        static string Places(Touch[] frame) => string.Join(", ", frame.Select(t => $"{t.Position.X:0} {t.Position.Y:0}"));
    }

    [Theory]
    [InlineData("TouchElementGAME", "nothing", null)]
    [InlineData("DragAndDrop", "from-----nothing", null)]
    [InlineData("ScrollObjectUI", "nothing", "1-----1")]
    [InlineData("ScrollObjectUI", "", "50-----50")]
    [InlineData("PinchUI", "", "-0.5")]
    [InlineData("Pinch", "", "Infinity")]
    public void AGestureWithoutAnAimMovesNoFinger(string name, string value, string? payload)
    {
        Assert.Equal("Error", Ask(name, "id", value, payload));
        // Further frames would show a finger that came late, after the refusal.
        Step(3);
        Assert.Empty(_frames);
    }

    [Fact]
    public void ASecondGestureIsRefusedAndLeavesTheFirstAlone()
    {
        // A press of a million seconds is sure to be running still when the second gesture
        // arrives. Send is used because Ask would wait for its reply.
        Send("LongPressElementUI", "id", "from", "1000000");
        StepUntil(() => _frames.Count > 0);
        Assert.False(HasReply);

        Assert.Equal("Error", Ask("DragAndDropUI", "id", "to-----from"));
        Assert.Equal("Unable to start coroutine in state: Running", TakeError());

        // With the game's clock stopped, one step of a million seconds ends the press, which does
        // not depend on that clock, without a flood of fixed steps.
        World.Clock.SetFactor("no fixed steps", 0);
        World.Step(1_000_000);
        Assert.Equal("Touched", Receive());
        // One press and one click: the refused drag neither moved the first finger nor lifted it
        // early.
        Assert.Equal(["down from", "click from"], _felt);
    }

    /// <summary>
    /// Each widget needs a trigger of its own, as the name is fixed in its listeners. They all
    /// write to _felt, which thus keeps the order across widgets.
    /// </summary>
    private PointerTrigger Feeler(string name)
    {
        var trigger = new PointerTrigger();
        trigger.OnDown.AddListener(_ => _felt.Add($"down {name}"));
        trigger.OnClick.AddListener(_ => _felt.Add($"click {name}"));
        trigger.OnDrop.AddListener(_ => _felt.Add($"drop {name}"));
        return trigger;
    }
}
