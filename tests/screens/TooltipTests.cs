/*
 * Opens tooltips in a running test game and checks where the box and its arrow land, what the box
 * shows, and what makes it go away. The tests go through Open, which shows the tooltip and steps
 * one frame, so positions are read after that frame and delays have already run for it. TapAndWait
 * supplies the touches, and recorded TooltipClosed events tell a tooltip that closed from one that
 * was merely hidden. Time is counted in stepped frames, so the frame counts in the tests are part
 * of what they check.
 */
using ORV.Models.Embedded;
using ORV.Objectives.Notifications;
using static ORV.Views.TooltipView;

namespace ORV.Tests.Screens;

/// <summary>Where the tooltip stands and when it goes.</summary>
public sealed class TooltipTests : IDisposable
{
    private const string Words = "A sturdy pickaxe that opens every rock on the island.";

    private readonly TestGame _game = new TestGame().LoadConfiguration();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1280, 720)]
    [InlineData(2340, 1080)]
    public void ItStaysOnTheScreenAndPointsAtItsPlace(float width, float height)
    {
        var screen = _game.World.ScreenSize = new Vector2(width, height);
        // Margins are given for a height of 1080 and shrink with the screen: at 720 the scale is
        // 2/3, so the 60 at the left becomes 40.
        float scale = height / 1080;
        float[] shares = [0, 0.02f, 0.5f, 0.98f, 1];
        foreach (var place in from x in shares from y in shares select new Vector2(x, y) * screen)
        {
            var view = Open(new() { Title = "Pickaxe", Description = Words, Position = place });

            var box = view.Container.ScreenRect;
            // Y grows upwards. At a height of 1080 the limit is 972, so the shares 0.98 and 1 hang
            // below their place and the other three stand on it.
            bool hangs = place.Y > height * 0.9f;
            var arrow = Assert.Single([view.ArrowUp, view.ArrowDown], arrow => arrow.GameObject.ActiveSelf);
            Assert.Same(hangs ? view.ArrowUp : view.ArrowDown, arrow);
            Assert.Equal(place.Y, hangs ? box.YMax : box.Y, 0.1);
            // The box is centred on its place until an edge stops it: the left keeps the scaled 60
            // free, while the right lets the box touch the border.
            Assert.Equal(Math.Clamp(place.X - box.Width / 2, 60 * scale, width - box.Width), box.X, 0.1);
            Assert.Equal(Math.Clamp(place.X, 80 * scale, width - 80 * scale), arrow.Transform.Position.X, 0.1);
        }
    }

    [Theory]
    [InlineData(540, true)]
    [InlineData(40, false)]
    public void OneThatPrefersToHangDoesSoWhereThereIsRoom(float y, bool hangs)
    {
        var view = Open(new() { Description = Words, Position = new Vector2(960, y), PreferBelowPositioning = true });

        Assert.Equal(hangs, view.ArrowUp.GameObject.ActiveSelf);
    }

    [Fact]
    public void ItIsNoWiderThanItsEvenLines()
    {
        Open(new() { Description = Words + Words });
        var words = Open(new() { Description = Words }).Desctiption;

        Assert.Equal(2, words.ShownLines.Count);
        Assert.Equal(words.ShownWidth, words.RectTransform.Rect.Width, 0.1);
    }

    [Fact]
    public void ItLeavesTheControlThatItExplainsInSight()
    {
        var button = _game.Open<PausePopupView>(ScreenType.Pause).GetComponentInChildren<Button>()!.RectTransform;
        _game.Step(30);

        var view = Open(new() { Description = Words, Position = button.ScreenRect.Center });

        // Only the centre of the button was passed in, yet the box starts at its top edge, so the
        // view has to find the control at that point by itself.
        Assert.Equal(button.ScreenRect.YMax, view.Container.ScreenRect.Y, 0.1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ItGoesWithTheWindowInWhichItPoints(bool isCovered)
    {
        _game.Open<PausePopupView>(ScreenType.Pause);
        Open(new() { Description = Words });
        _game.Step(30);
        Assert.True(_game.Shows(ScreenType.Tooltip));

        if (isCovered)
            _game.Open<ErrorPopupView>(ScreenType.Error, new ErrorPopupData(HideCloseButton: false));
        else
            _game.Get<UiService>().Hide(ScreenType.Pause);
        _game.Step();

        Assert.False(_game.Shows(ScreenType.Tooltip));
    }

    [Fact]
    public void ItFollowsItsTargetAndOutlivesIt()
    {
        var camera = new GameObject("Camera").AddComponent<Camera>();
        var speaker = new GameObject("Speaker").Transform;
        var view = Open(new() { Description = "Ahoy", Target = speaker, TargetCamera = camera, HideBackground = true });

        speaker.Position = new Vector3(3, -2, 20);
        _game.Step();
        // The target moved after opening and is gone two frames before the measurement, so its
        // last place has to be kept.
        speaker.GameObject.Destroy();
        _game.Step(2);

        // The speaker stood at a height of -2, and the tooltip points at 0, two units above it.
        var head = camera.WorldToScreenPoint(new Vector3(3, 0, 20));
        Assert.Equal(head.X, view.Container.ScreenRect.Center.X, 0.1);
        Assert.Equal(head.Y, view.Container.ScreenRect.Y, 0.1);
        Assert.False(view.ArrowDown.GameObject.ActiveSelf || view.Background.IsEnabled);
    }

    [Fact]
    public void OnlyWhatAModifierChangesIsListed()
    {
        var view = Open(new() { Modifiers = new Modifier { Attack = 1, WalkingSpeed = 0.9f, StarvationRate = 1.005f } });
        Assert.Equal(2, view.ContentContainer.Transform.ChildCount);

        // The check reads the first view again, so it relies on this call filling the same
        // instance.
        Open(new() { Title = "Stone", Modifiers = new Modifier() });
        Assert.False(view.ContentContainer.ActiveSelf);
    }

    /// <summary>Also if somebody clicks on and on.</summary>
    [Theory]
    [InlineData(1, 40)]
    [InlineData(3, 12)]
    public void OnlyATouchAfterTheDelayClosesIt(int tooEarly, int framesBetween)
    {
        var closed = _game.Record<TooltipClosed>();
        Open(new() { Title = "Stone", InputDelay = 0.5f });

        // Early taps must not restart the delay. In the second case they fall 1, 13 and 25 frames
        // after opening and the closing tap at 37, only 12 after the last.
        for (int tap = 0; tap < tooEarly; tap++)
            TapAndWait(framesBetween);
        Assert.True(_game.Shows(ScreenType.Tooltip));
        TapAndWait(frames: 1);

        Assert.False(_game.Shows(ScreenType.Tooltip));
        Assert.Single(closed);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(9)]
    public void WordsInAStageStayBelowTheBannersForObjectives(float height)
    {
        _game.Get<UiService>().Show(ScreenType.ObjectiveNotification);
        var camera = new GameObject("Camera").AddComponent<Camera>();
        var speaker = new GameObject("Speaker").Transform;
        speaker.Position = new Vector3(0, height, 20);

        var view = Open(new() { Description = "Ahoy", Target = speaker, TargetCamera = camera });

        var banner = _game.World.Scenes.FindComponents<ObjectiveNotification>()[0].RequireComponent<RectTransform>();
        Assert.True(view.Background.RectTransform.ScreenRect.YMax <= banner.ScreenRect.Y);
    }

    [Fact]
    public void WordsInTheWorldWaitBehindAPopup()
    {
        var view = Open(new() { Description = "Ahoy", Target = new GameObject("Speaker").Transform });
        _game.Open<PausePopupView>(ScreenType.Pause);
        _game.Step(2);
        // The tooltip is transparent but still counts as shown, and the tap that follows must not
        // close it.
        Assert.Equal(0, view.Group.Alpha);

        TapAndWait(frames: 2);
        _game.Get<UiService>().Hide(ScreenType.Pause);
        _game.Step(2);

        Assert.True(_game.Shows(ScreenType.Tooltip));
        Assert.Equal(1, view.Group.Alpha);
    }

    [Fact]
    public void AnOlderDelayDoesNotCloseANewerTooltipAndHidingIsNotAnnounced()
    {
        var closed = _game.Record<TooltipClosed>();
        Open(new() { Title = "Old", CloseDelay = 2 });
        _game.Step(60);
        Open(new() { Title = "New", CloseDelay = 2 });

        // After this step the old tooltip would be 152 frames old and the new one is 91. The new
        // one closes by 131, so an old delay still running would already have fired.
        _game.Step(90);
        Assert.Empty(closed);
        _game.Step(40);
        Assert.Single(closed);

        Open(new() { Title = "Last" });
        _game.Get<UiService>().Hide(ScreenType.Tooltip);
        Assert.Single(closed);
    }

    private TooltipView Open(TooltipViewData data)
    {
        var view = _game.Open<TooltipView>(ScreenType.Tooltip, data);
        _game.Step();
        return view;
    }

    private void TapAndWait(int frames)
    {
        _game.World.Input.Tap(Vector2.One);
        _game.Step(frames);
    }
}
