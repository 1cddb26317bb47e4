/*
 * Pins down in which frame a routine goes on after a wait, and what becomes of it when it is
 * stopped, fails or loses its host. Routines made by Do write to the diary when their waits are
 * over and again when they are cleaned up, so a "finally" without a "done" means that one was cut
 * short. The tests start routines, move the world on with Step and compare the diary, where the
 * order of entries counts too.
 */
namespace SceneEngine.Tests;

public sealed class RoutineTests : EngineTest
{
    /// <summary>
    /// Each row holds the wait, the factor of the clock and the frame in which the wait must end.
    /// Frame 0 means that the routine goes on within Start, before any step; null means that it is
    /// still waiting after ten steps. At 0.02 seconds a frame, 0.1 seconds take 5 frames, at double
    /// speed 3, because two frames give only 0.08. Real seconds ignore the factor.
    /// </summary>
    public static TheoryData<string, float, int?> Waits => new()
    {
        { "frame", 0, 1 },
        { "end of frame", 0, 1 },
        { "0 seconds", 0, 1 },
        { "0.1 seconds", 1, 5 },
        { "0.1 seconds", 2, 3 },
        { "0.1 seconds", 0, null },
        { "0.1 real seconds", 0, 5 },
        { "frame 3", 1, 3 },
        { "what is so already", 1, 0 },
        { "breath", 1, 0 },
    };

    [Theory]
    [MemberData(nameof(Waits))]
    public void AWaitEndsInTheRightFrame(string what, float scale, int? frame)
    {
        World.Clock.SetFactor("test", scale);
        World.Routines.Start(Do("a", what switch
        {
            "frame" => Wait.NextFrame,
            "end of frame" => Wait.EndOfFrame,
            "0 seconds" => Wait.Seconds(0),
            "0.1 seconds" => Wait.Seconds(0.1f),
            "0.1 real seconds" => Wait.RealSeconds(0.1f),
            "breath" => Wait.Breath,
            "frame 3" => Wait.Until(() => World.Clock.Frame == 3),
            _ => Wait.Until(() => true),
        }));
        Step(10);
        AssertDiary(frame is null ? "" : $"a done in {frame}, a finally");
    }

    [Fact]
    public void NeitherNestingNorWaitingForAnotherLosesAFrame()
    {
        // The nested routine needs two frames, and all three must finish in the second. A frame
        // lost at each level would show as 3 or 4.
        var inner = World.Routines.Start(Do("inner", Wait.For(Do("nested", Wait.EndOfFrame, Wait.EndOfFrame))));
        World.Routines.Start(Do("waiter", Wait.For(inner)));
        Step(2);
        AssertDiary("nested done in 2, nested finally, inner done in 2, inner finally, waiter done in 2, waiter finally");
    }

    [Fact]
    public void StoppingEndsWhatIsNestedSparesWhatIsAwaitedAndFreesWhoWaits()
    {
        // This one was started on its own, so stopping a routine that waits for it leaves it
        // running. "nested" is handed over as a bare enumerator, belongs to "outer" and ends with
        // it, innermost first.
        var awaited = World.Routines.Start(Do("awaited", Wait.NextFrame));
        var stopped = World.Routines.Start(Do("outer", Wait.For(Do("nested", Wait.For(awaited)))));
        World.Routines.Start(Do("waiter", Wait.For(stopped)));

        stopped.Stop();
        AssertDiary("nested finally, outer finally, waiter done in 0, waiter finally");
        Step();
        // The comparison covers only what has been written since the one before.
        AssertDiary("awaited done in 1, awaited finally");
    }

    [Fact]
    public void AFailureIsLoggedOnceAndFailsAllWhoDependOnIt()
    {
        // Wait.For passes the failure on, so "outer" and "waiter" are cleaned up without getting
        // done, while Wait.UntilOver lets "catcher" go on as usual.
        var outer = World.Routines.Start(Do("outer", Wait.For(Fail())));
        var waiter = World.Routines.Start(Do("waiter", Wait.For(outer)));
        World.Routines.Start(Do("catcher", Wait.UntilOver(outer)));

        Step();
        // The awaited routine has failed already, so the latecomer fails at once, without another
        // step and without a second line in the log.
        World.Routines.Start(Do("latecomer", Wait.For(outer)));

        AssertDiary("outer finally, waiter finally, catcher done in 1, catcher finally, latecomer finally");
        Assert.Equal("boom", waiter.Error?.Message);
        Assert.Single(TakeErrors());
    }

    [Theory]
    [InlineData("disable", true)]
    [InlineData("switch off", false)]
    [InlineData("switch parent off and on", false)]
    [InlineData("destroy component", false)]
    public void AHostedRoutineLivesAsLongAsItsObjectIsOn(string deed, bool survives)
    {
        var parent = NewProbe("parent");
        var host = NewProbe("host", parent);
        host.StartRoutine(Do("a", Wait.NextFrame));
        // Only the line that matches the deed changes anything; the others set what is set
        // already. Disabling the component spares the routine, whereas switching off its object,
        // or a parent, ends it.
        host.IsEnabled = deed != "disable";
        host.GameObject.SetActive(deed != "switch off");
        parent.GameObject.SetActive(deed != "switch parent off and on");
        // Switching the parent on again must not revive a routine that ended when it went off.
        parent.GameObject.SetActive(true);
        if (deed == "destroy component")
            host.DestroyNow();

        Step();

        Assert.Equal(survives, Diary.Contains("a done in 1"));
        Assert.Contains("a finally", Diary);
    }

    [Fact]
    public void ARoutineThatSwitchesItsOwnHostOffFinishesTheStepAndNoMore()
    {
        var host = new GameObject().AddComponent<Probe>();
        host.StartRoutine(Steps());
        Step(2);
        AssertDiary("same step");

        IEnumerator<Wait> Steps()
        {
            // This stops the routine from inside its own step. The code runs on to the next yield,
            // since an enumerator cannot be broken off in between, and is then not resumed.
            host.GameObject.SetActive(false);
            Diary.Add("same step");
            yield return Wait.NextFrame;
            Diary.Add("next step");
        }
    }

    [Theory]
    [InlineData(1, "0, 5, 10")]
    [InlineData(2, "0, 5, 10, 5, 0")]
    public void ATweenLandsExactly(int legs, string values)
    {
        // Frames of 0.02 seconds cut a leg of 0.04 into halves, hence 0, 5, 10; a second leg runs
        // back to 0. Ten steps are more than needed, so that a value reported after the end would
        // show up.
        var tween = new Tween(0.04f) { Legs = legs };
        World.Routines.Start(tween.Play(0, 10, value => Diary.Add($"{value:0.###}")));
        Step(10);
        AssertDiary(values);
    }

    /// <summary>
    /// Nothing in here runs before the routine is first moved on. The finally block also runs when
    /// the routine is stopped or when something it waits for fails; the "done" line does not.
    /// </summary>
    private IEnumerator<Wait> Do(string name, params Wait[] waits)
    {
        try
        {
            foreach (var wait in waits)
                yield return wait;
            Diary.Add($"{name} done in {World.Clock.Frame}");
        }
        finally
        {
            Diary.Add($"{name} finally");
        }
    }

    private static IEnumerator<Wait> Fail()
    {
        // The wait puts the failure into frame 1, when the other routines are already waiting for
        // it.
        yield return Wait.NextFrame;
        throw new InvalidOperationException("boom");
    }
}
