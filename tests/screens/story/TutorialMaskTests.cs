/*
 * Checks the mask that darkens the screen around a tutorial's target, the restriction that blocks
 * other taps, and the hand or ring that points. Point opens the mask and the hint with the same
 * data, and ClickBoth then clicks both HUD buttons and returns the names of those that were
 * reached. Restriction and darkening are separate matters: a hidden mask can still restrict, and a
 * visible one need not. Positions are compared in screen pixels against the known rectangles of
 * the base class's buttons.
 */
using static ORV.Tests.Screens.StageSteps;

namespace ORV.Tests.Screens;

/// <summary>What a tutorial points at, and which taps it lets through.</summary>
public sealed class TutorialMaskTests : TutorialScreen
{
    [Theory]
    [InlineData(false, false, "other target")]
    [InlineData(true, false, "target")]
    [InlineData(true, true, "target")]
    public void OnlyARestrictionHoldsTapsBack(bool restricts, bool hidesMask, string clicked)
    {
        var (mask, _) = Point(new() { FollowTarget = Target, IsRestrictingInteraction = restricts, HideScreenMask = hidesMask });

        Assert.Equal(clicked, ClickBoth());
        Assert.Equal(!hidesMask, mask.MaskView.GameObject.ActiveSelf);
        Game.AssertFramesAllocateNothing();

        // Closing the mask's screen has to lift the restriction too, or the game would stay
        // blocked with nothing to be seen.
        Game.Get<UiService>().Hide(ScreenType.TutorialScreenMask);
        Assert.False(mask.MaskedGraphicRaycaster.HasRestriction());
    }

    [Fact]
    public void ATargetThatIsPartlyOffTheScreenIsClickableWhereItIsSeen()
    {
        // The button is 200 wide, so 50 pixels of it remain, from 0 to 50 across and 600 to 700
        // up. The point at 50 lies on the far edge and no longer counts, and the one at 200 would
        // pass only if the width were not cut.
        Target.Offset = new Vector2(-150, 600);

        var raycaster = RestrictToTarget().MaskedGraphicRaycaster;

        Assert.True(raycaster.IsClickable(new Vector2(10, 600)));
        Assert.False(raycaster.IsClickable(new Vector2(50, 650)));
        Assert.False(raycaster.IsClickable(new Vector2(200, 650)));
    }

    [Fact]
    public void TheRingLeapsWhenAPressLandsElsewhere()
    {
        var ring = RestrictToTarget().ArrowTransform;

        Game.Click(Target);
        Assert.Equal(1, ring.LocalScale.X);

        // A press that the restriction holds back still makes the ring grow, to lead the eye to
        // the target, and it shrinks to its normal size within 60 frames.
        Game.Click(Other);
        Assert.InRange(ring.LocalScale.X, 1.5f, 2);

        Game.Step(60);
        Assert.Equal(1, ring.LocalScale.X);
    }

    [Fact]
    public void WhileTheTargetIsGoneNothingIsShownOrHeldBack()
    {
        var (mask, hint) = Point(new() { FollowTarget = Target, IsRestrictingInteraction = true });

        // A target that is switched off suspends the restriction without ending it: switching it
        // on again brings back the mask, the pointer and the block.
        Target.GameObject.SetActive(false);
        Assert.Equal("other", ClickBoth());
        Assert.False(mask.MaskView.GameObject.ActiveSelf || hint.ArrowTransform.GameObject.ActiveSelf);

        Target.GameObject.SetActive(true);
        Assert.Equal("target", ClickBoth());
        Assert.True(mask.MaskView.GameObject.ActiveSelf && hint.ArrowTransform.GameObject.ActiveSelf);

        // Once destroyed the target cannot be clicked, so ClickBoth is of no use here and the last
        // recorded click is read instead.
        Target.GameObject.DestroyNow();
        Game.Click(Other);
        Assert.Equal("other", Clicks[^1]);
        Assert.False(mask.MaskView.GameObject.ActiveSelf || hint.ArrowTransform.GameObject.ActiveSelf);
    }

    [Fact]
    public void AScriptsAreaLastsUntilTheNextRestriction()
    {
        // Adds a second permitted area beside the target. The next restriction must drop it,
        // otherwise both buttons would still answer.
        RestrictToTarget().EnableScreenRestriction(Other);
        Assert.Equal("other target", ClickBoth());

        Point(new() { FollowTarget = Other, IsRestrictingInteraction = true });
        Assert.Equal("other", ClickBoth());
    }

    [Fact]
    public void APopupThatInterruptsTheTutorialCanBeAnswered()
    {
        RestrictToTarget();
        var pause = Game.Open<PausePopupView>(ScreenType.Pause);

        // The button is not the target, yet it has to work, or the player would be stuck behind
        // the popup. The restriction holds again as soon as the popup is gone.
        Game.Click(pause.CloseButton);

        Assert.False(Game.Get<UiService>().IsVisible(ScreenType.Pause));
        Assert.Equal("target", ClickBoth());
    }

    [Theory]
    [InlineData(true, "followTarget needs to be UIElement!")]
    [InlineData(false, "target Rock is missing a rect transform!")]
    public void OnlyAWidgetCanBeRestrictedTo(bool inWorld, string complaint)
    {
        var rock = new GameObject("Rock").Transform;
        // The rock has no rectangle on the screen. Either setting logs one error and restricts
        // nothing, which keeps the game playable.
        Point(new() { FollowTarget = rock, PositionInWorld = inWorld, IsRestrictingInteraction = true });

        Assert.Equal("other target", ClickBoth());
        Assert.Contains(complaint, Assert.Single(Game.TakeErrors()));
    }

    [Fact]
    public void TheHoleClosesInOnTheTargetAndFollowsIt()
    {
        var mask = Game.Open<TutorialScreenMaskView>(
            ScreenType.TutorialScreenMask, new TutorialClickHintView.ScreenData { FollowTarget = Target });
        var hole = mask.MaskView.RectTransform;
        Assert.InRange(hole.ScreenRect.Width, 2200, 2600);

        Game.Step(30);
        Assert.True(mask.MaskView.IsAnimating);
        Game.Step(10);
        // The target's rectangle with 30 pixels added on every side: 400 - 30 = 370 across, and
        // 200 + 2 * 30 = 260 wide.
        Assert.Equal(new Rect(370, 570, 260, 160), hole.ScreenRect);

        // Once the hole has closed in, it follows within a single frame and does not animate
        // again.
        Target.Offset += new Vector2(100, 0);
        Game.Step();
        Assert.Equal(new Rect(470, 570, 260, 160), hole.ScreenRect);
    }

    [Fact]
    public void TheFrameAroundAPopupCutsNothingOffItsCross()
    {
        const float line = 12;
        var popup = Game.Open<UIViewPopupConfirmation>(ScreenType.Confirmation);
        var (mask, _) = Point(new() { FollowTarget = popup.OkButton.Transform });
        Game.Step(60);

        var (frame, cross) = (mask.MaskView.RectTransform.ScreenRect, popup.CloseButton.RectTransform.ScreenRect);
        // The upper right corner of the cross must lie at least the line's 12 pixels inside the
        // frame in both directions, although the mask points at another button of the popup.
        Assert.Equal(cross.Max, Vector2.Min(cross.Max, frame.Max - new Vector2(line)));
    }

    /// <summary>
    /// A rotation of 270 turns the usual place, right and below, to left and below. In the last row
    /// that would put the hand at 120 - 136 = -16, off the screen, so it goes to the right instead.
    /// </summary>
    [Theory]
    [InlineData(400, 600, 0, 1, -1)]
    [InlineData(400, 600, 270, -1, -1)]
    [InlineData(1700, 20, 0, -1, 0)]
    [InlineData(20, 960, 270, 1, -1)]
    public void TheHandPointsAtTheTargetFromWhereThereIsRoom(float x, float y, float rotation, int sideX, int sideY)
    {
        Target.Offset = new Vector2(x, y);
        var side = new Vector2(sideX, sideY);

        var hand = Point(new() { FollowTarget = Target, Rotation = rotation }).Hint.PointerClickHint;

        // Half the button plus 36 pixels, 100 + 36 and 50 + 36, when the hand stands diagonally.
        // For the first row that is (500 + 136, 650 - 86) = (636, 564). Beside the target it
        // stands right at the edge.
        var reach = sideY == 0 ? new Vector2(100, 0) : new Vector2(136, 86);
        AssertNear(Target.ScreenRect.Center + side * reach, hand.Position.XY);
        AssertNear(-side.Normalized, hand.Up.XY);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HandOrRingFollowSomethingInTheWorld(bool useRing)
    {
        var player = Game.AddPlayer();
        var (mask, hint) = Point(
            new() { FollowTarget = player, Position = Vector3.UnitX, PositionInWorld = true, UseRingPointer = useRing });

        // The player walks after the pointer is set, so the pointer has to follow, and the offset
        // of one unit is added to the new position.
        Game.Walk(player, 2, 1);

        var pointer = Assert.Single([mask.RingClickHint, hint.PointerClickHint.GameObject], shown => shown.ActiveInHierarchy);
        Assert.Equal(useRing, pointer == mask.RingClickHint);
        AssertNear(new Vector2(1140, 600), pointer.Transform.Position.XY);
    }

    /// <summary>
    /// Clicks Other first, so two clicks that get through read "other target". Earlier clicks are
    /// cleared, and each result stands for itself.
    /// </summary>
    private string ClickBoth()
    {
        Clicks.Clear();
        Game.Click(Other);
        Game.Click(Target);
        return string.Join(' ', Clicks);
    }
}
