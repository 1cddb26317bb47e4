/*
 * Checks that a player who goes on clicking while a battle ends does not click its last screen
 * away unseen. The points to click are taken from the action buttons during the battle, and
 * KeepsClicking then taps them in a steady rhythm until a condition holds. Each screen must first
 * withstand this for a number of frames, and a victory or a new level must later give way to the
 * same clicks. One further test pauses at the last blow and checks where the player stands
 * afterwards.
 */
namespace ORV.Tests.Battle;

/// <summary>The end of a battle finds a hand that is still fighting.</summary>
public sealed class EndingTests : BattleTest
{
    private const int FramesBetweenClicks = 20;

    /// <param name="wins">Else the player falls.</param>
    /// <param name="move">Where it lies, the button of a victory comes up. Those of a defeat lie above.</param>
    /// <param name="framesToSee">How long that screen must stay, from its opening.</param>
    [Theory]
    [InlineData(true, "Volley", 120)]
    [InlineData(false, "AimedShot", 85)]
    [InlineData(false, "AimedShot", 85, true)]
    public void WhoeverKeepsClickingOnHerMovesSeesHowTheBattleHasEnded(
        bool wins, string move, int framesToSee, bool onlyThere = false)
    {
        EnterAmbush("enemy_crab");
        // Clicks alternate between two buttons, or with onlyThere all fall on one, which is then
        // hit twice as often.
        Vector2[] hand = onlyThere ? [UpperEdgeOf(move)] : [UpperEdgeOf("Snap"), UpperEdgeOf(move)];
        var end = wins ? ScreenType.BattleEnd : ScreenType.GameOver;
        (wins ? Rig.Combat().AliveEnemies[0] : Rig.Combat().PlayerParticipant!).Health = 0;

        // The clicking starts before the screen opens, so its rhythm is already under way when the
        // screen appears.
        KeepsClicking(hand, () => Rig.Shows(end));
        int frames = 0;
        // The comparison comes before the increment, so with 85 the condition first holds at the
        // 86th check.
        KeepsClicking(hand, () => frames++ == framesToSee);

        Assert.True(Rig.Shows(end));
        if (wins)
            KeepsClicking(hand, () => !Rig.Shows(end));
        else
            Rig.Taps(InAStage.EndJourney);
    }

    [Fact]
    public void WhoeverKeepsClickingSeesTheNewLevel()
    {
        EnterAmbush("enemy_crab");
        Rig.Combat().AliveEnemies[0].Health = 0;
        Rig.PlayUntil(() => Rig.Shows(ScreenType.BattleEnd));
        Vector2[] hand = [new(Rig.World.ScreenSize.X / 2, 96)];
        int frames = 0;

        Rig.Get<UiService>().Show(ScreenType.LevelUp);
        KeepsClicking(hand, () => frames++ == 85);

        // The same point must close the screen later, which shows that the clicks did reach it and
        // were only held off at first.
        Assert.True(Rig.Shows(ScreenType.LevelUp));
        KeepsClicking(hand, () => !Rig.Shows(ScreenType.LevelUp));
    }

    [Fact]
    public void WhoeverPausesAsTheLastBlowLandsSeesHerInHerPlaceAfterIt()
    {
        EnterAmbush("enemy_crab");
        var crab = Rig.Combat().AliveEnemies[0];
        crab.Health = 1;
        Rig.HasAct(Rig.Combat().PlayerParticipant!, "Thrust", crab);
        Rig.PlayUntil(() => crab.ParticipantBehaviour.IsDead);

        // The pause falls right at the crab's death, when she may not yet be back from her strike.
        Rig.Clicks(Hud.PauseButton);
        Rig.Taps(Element.Widget("Pause", "resume_btn"));
        Rig.PlayUntil(() => Rig.Shows(ScreenType.BattleEnd));

        var she = Rig.Combat().PlayerParticipant!.ParticipantBehaviour;
        Assert.Equal(0, Vector3.Distance(she.Holder.Position, she.BattleLocation!.Position), tolerance: 0.5f);
    }

    private Vector2 UpperEdgeOf(string move)
    {
        var slot = Rig.ActionSlots().Single(slot => slot.ViewModel.Definition.Type == move).Button.RectTransform.ScreenRect;
        // Twenty inside the upper edge, so that the point is still on the button.
        return new(slot.Center.X, slot.YMax - 20);
    }

    private void KeepsClicking(Vector2[] points, Func<bool> condition) => Rig.PlayUntil(() =>
    {
        // For example, with two points, frame 40 gives turn 2 and wait 0, a tap on the first
        // point. Frames 41 to 59 only hover there, and frame 60 taps the second.
        var (turn, wait) = Math.DivRem(Rig.World.Clock.Frame, FramesBetweenClicks);
        var point = points[turn % points.Length];
        Rig.World.Input.Hover(point);
        if (wait == 0)
            Rig.World.Input.Tap(point);
        return condition();
    });
}
