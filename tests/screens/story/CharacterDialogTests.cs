/*
 * Drives the character dialog with simulated fingers, clicks and frames, and checks when it pages,
 * when it closes and whether time stands still meanwhile. A test opens the dialog through Open,
 * sends input to a button or to Nowhere, and then reads two counters: _closings, raised by the
 * close callback, and the inherited Clicks, filled by the HUD buttons. Comparing the two shows
 * whether a tap was kept by the dialog or also reached the game. Raw presses are followed by a
 * step, because they take effect as frames run.
 */
using static ORV.Views.CharacterDialogView;

namespace ORV.Tests.Screens;

/// <summary>Which taps page and close a dialog, and what it does to the game meanwhile.</summary>
public sealed class CharacterDialogTests : TutorialScreen
{
    /// <summary>
    /// Clear of both buttons, which span 400 to 600 and 1400 to 1600 across at heights 600 to 700,
    /// so a tap here clicks neither.
    /// </summary>
    private static readonly Vector2 Nowhere = new(1000, 900);

    private int _closings;

    /// <summary>
    /// Built anew on each read, yet a copy made using "with" keeps the callback and raises the same
    /// counter, unless it sets a CloseCallback of its own.
    /// </summary>
    private CharacterDialogData OnePage => new(null, ["Minimap.Exit"], Texture.White, CloseCallback: () => _closings++);

    private CharacterDialogData TwoPages => OnePage with { Messages = ["Minimap.Find", "Minimap.Exit"] };

    private Input Input => Game.World.Input;

    private UiService Ui => Game.Get<UiService>();

    [Fact]
    public void ADialogWithoutMessagesSaysSoOnceAndCloses()
    {
        // Not opened through Open, since there is no message to wait for: the dialog goes away
        // without a tap, and its callback still has to run.
        Ui.Show(ScreenType.CharacterDialog, OnePage with { Messages = [] });
        Game.Step(10);

        Assert.Single(Game.TakeErrors());
        Assert.Equal((false, 1), (Ui.IsVisible(ScreenType.CharacterDialog), _closings));
    }

    [Fact]
    public void EachTapBringsAMessageAndOnlyTheLastReachesTheGame()
    {
        var view = Open(TwoPages);
        Assert.Equal("Discovery", view.MessageText.Value);

        // The tap lands on a button, but while a further message waits it only pages: the button
        // counts nothing and the callback stays silent.
        Game.Click(Other);
        Assert.Equal(("Exit", 0, 0), (view.MessageText.Value, Clicks.Count, _closings));
        Game.AssertFramesAllocateNothing();
        Assert.Equal(Vector3.One, view.SpeechBubbleTransform.LocalScale);

        // On the last message the same tap does both things at once, closing the dialog and
        // clicking the button beneath it.
        Game.Click(Other);
        Assert.Equal((1, 1), (Clicks.Count, _closings));
        Assert.False(Ui.IsVisible(ScreenType.CharacterDialog));
    }

    [Fact]
    public void ADragACancelledTouchAndTheWheelDoNotClose()
    {
        Open(OnePage);

        // The finger strays 40 pixels each way and returns to where it began, so comparing only
        // the press and release positions would mistake this drag for a tap.
        Input.Press(0, Nowhere);
        Input.Move(0, Nowhere + new Vector2(40));
        Game.Step(3);
        Input.Release(0, Nowhere);
        Input.Press(1, Nowhere);
        Input.Cancel(1, Nowhere);
        Game.Step(3);
        Input.TurnWheel(1, Nowhere);
        Game.Step(30);

        Assert.Equal(0, _closings);
    }

    [Fact]
    public void AFingerThatSlidesOnAButtonClicksItAndCloses()
    {
        Open(OnePage);
        var middle = Target.ScreenRect.Center;

        // The finger moves from 500 to 530 across, still on the button that ends at 600, so this
        // counts as a click despite the movement.
        Input.Press(0, middle);
        Input.Move(0, middle + new Vector2(30, 0));
        Game.Step(3);
        Input.Release(0, middle + new Vector2(30, 0));
        Game.Step();

        Assert.Equal((1, 1), (Clicks.Count, _closings));
    }

    [Fact]
    public void TwoFingersCloseOneDialogAndNotTheNext()
    {
        // The first dialog's callback opens the second instead of counting, so _closings speaks
        // for the second one alone.
        Open(OnePage with { CloseCallback = () => Ui.Show(ScreenType.CharacterDialog, OnePage) });

        // Both taps are queued before a frame runs. The first closes the first dialog, and the
        // second must not fall through to the one that has just appeared.
        Input.Tap(Nowhere, finger: 0);
        Input.Tap(Nowhere, finger: 1);
        Game.Step(5);
        Assert.Equal(0, _closings);

        Game.Step(20);
        Game.TapAt(Nowhere);
        Assert.Equal(1, _closings);
    }

    [Fact]
    public void DuringTheInputDelayTapsReachNothing()
    {
        Open(OnePage with { InputDelay = 0.3f });
        // Replaces the dialog that is still open. Its own delay of 0.3 seconds is over after the
        // 20 frames in Open, so what blocks the next click is the new delay, and being replaced
        // does not run the old callback.
        Open(OnePage with { InputDelay = 1 });

        // With the 20 frames in Open this makes 50 of the 60 that a delay of one second takes at
        // 60 frames a second; the 10 further down complete it.
        Game.Step(30);
        Game.Click(Other);
        Assert.Equal((0, 0), (Clicks.Count, _closings));

        Game.Step(10);
        Game.Click(Other);
        Assert.Equal((1, 1), (Clicks.Count, _closings));
    }

    [Fact]
    public void ADialogThatComesOverThePausePopupKeepsNobodyFromGoingOn()
    {
        var pause = Game.Open<PausePopupView>(ScreenType.Pause);
        // The delay is 48 frames, and 80 pass before the click, so a single click on the popup's
        // button is enough to close both.
        Open(OnePage with { InputDelay = 0.8f });
        Game.Step(60);

        Game.Click(pause.CloseButton);

        Assert.Equal((1, false), (_closings, Ui.IsVisible(ScreenType.Pause)));
    }

    [Fact]
    public void APopupInFrontOfItTakesNoWordsAwayAndLeavesTheGamePaused()
    {
        Open(OnePage);
        var question = Game.Open<UIViewPopupConfirmation>(
            ScreenType.Confirmation, new UiDataPopupConfirmation { HoldsTime = true });
        // Answering the popup must leave the dialog with its message and its pause. The dialog
        // itself does not count as an open screen or popup, hence the false while it is still
        // showing.
        Game.Click(question.CancelButton);
        Assert.Equal((false, 0, true), (Ui.IsAnyScreenOrPopupOpen(), _closings, TimeManager.IsPaused));

        Game.Click(Game.Open<ErrorPopupView>(ScreenType.Error).CloseButton);
        Assert.Equal((false, 0, true), (Ui.IsAnyScreenOrPopupOpen(), _closings, TimeManager.IsPaused));

        Game.TapAt(Nowhere);
        Assert.Equal((1, false), (_closings, TimeManager.IsPaused));
    }

    [Fact]
    public void UnderARestrictionAnyTapPagesButOnlyTheTargetCloses()
    {
        RestrictToTarget();
        var view = Open(TwoPages);

        Game.Click(Other);
        Game.Click(Other);
        // A press on the target that is released elsewhere is no click on it, so it must not close
        // the dialog either.
        Input.Press(0, Target.ScreenRect.Center);
        Input.Release(0, Nowhere);
        Game.Step(2);
        Assert.Equal(("Exit", 0), (view.MessageText.Value, _closings));

        Game.Click(Target);
        Assert.Equal(["target"], Clicks);
        Assert.Equal(1, _closings);
    }

    /// <summary>
    /// The finger is never lifted here. Without either condition the dialog goes on waiting for the
    /// release, so nothing has closed yet.
    /// </summary>
    [Theory]
    [InlineData(false, false, 0)]
    [InlineData(true, false, 1)]
    [InlineData(false, true, 1)]
    public void ThePressIsEnoughIfAskedForOrUnderAnOpenMask(bool closeOnDown, bool hasMask, int closings)
    {
        if (hasMask)
            Point(new() { FollowTarget = Target });
        Open(OnePage with { CloseOnMouseDown = closeOnDown });

        Input.Press(0, Nowhere);
        Game.Step();

        Assert.Equal(closings, _closings);
    }

    [Fact]
    public void ItEndsOnlyAPauseOfItsOwn()
    {
        // Two unpaused rounds show that time resumes after each showing. The paused round comes
        // last because nothing in the loop lifts a pause made by PauseGame.
        foreach (bool wasPaused in (bool[])[false, false, true])
        {
            if (wasPaused)
                Game.Get<TimeManager>().PauseGame();
            Open(OnePage);
            Assert.True(TimeManager.IsPaused);

            Game.TapAt(Nowhere);
            Assert.Equal(wasPaused, TimeManager.IsPaused);
        }
    }

    [Fact]
    public void APopupThatTheClosingTapOpensKeepsTheGamePaused()
    {
        Ui.LoadScreen(ScreenType.Pause);
        // The button's listener opens the popup during the very tap that closes the dialog, so the
        // dialog's end must not release a pause that the popup now needs.
        Target.RequireComponent<Button>().OnClick.AddListener(() => Ui.Show(ScreenType.Pause));
        Open(OnePage);

        Game.Click(Target);

        Assert.Equal((1, true), (_closings, TimeManager.IsPaused));
    }

    /// <summary>
    /// Positions are fractions of the screen: 0.2 and 0.2 put the middle of the character at (468,
    /// 216) on 2340 by 1080. The last row asks for a bubble in the far corner, which has to be kept
    /// wholly on the screen.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 0.2f, 0.2f, 0.65f, "below")]
    [InlineData(0.9f, 0.2f, 0.5f, 0.2f, "right")]
    [InlineData(0.2f, 0.8f, 1, 1, "left")]
    public void AScriptPlacesItForOneShowing(float x, float y, float bubbleX, float bubbleY, string pin)
    {
        var view = Open(OnePage);
        Game.Step(60);
        var usual = Looks();

        Open(new("Minimap.Find", ["Minimap.Exit"], Texture.White, true, true, new(x, y), true, new(bubbleX, bubbleY)));
        // Changed after opening, so the placement has to follow the new size and not merely be
        // worked out once.
        Game.World.ScreenSize = new Vector2(2340, 1080);
        Game.Step(60);
        var placed = Looks();
        StageSteps.AssertNear(new Vector2(x * 2340, y * 1080), placed.Character.Center);
        Assert.Equal(placed.Bubble, placed.Bubble.Intersect(new Rect(0, 0, 2340, 1080)));
        Assert.Equal((pin, -1, true), (placed.Pin, placed.Mirror, placed.HasHeadline));

        Game.World.ScreenSize /= 2;
        Game.Step(60);
        StageSteps.AssertNear(placed.Character.Center / 2, Looks().Character.Center);
        StageSteps.AssertNear(placed.Bubble.Center / 2, Looks().Bubble.Center);
        Game.World.ScreenSize *= 2;

        // A showing without a placement must look as it did before, or a script's position,
        // mirroring or headline would leak into later dialogs.
        Open(OnePage);
        Game.Step(60);
        Assert.Equal(usual, Looks());

        (Rect Character, Rect Bubble, string Pin, float Mirror, bool HasHeadline) Looks() => (
            view.CharacterImage.RectTransform.ScreenRect,
            view.SpeechBubbleTransform.ScreenRect,
            Assert.Single(view.PinsParent.GetComponentsInChildren<Image>()).Name,
            view.CharacterImage.Transform.LocalScale.X,
            view.HeadlineTag.ActiveSelf);
    }

    /// <summary>And gives it the time in which no tap takes a message away.</summary>
    private CharacterDialogView Open(CharacterDialogData data)
    {
        var view = Game.Open<CharacterDialogView>(ScreenType.CharacterDialog, data);
        Game.Step(20);
        return view;
    }
}
