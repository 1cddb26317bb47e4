/*
 * Tests what happens within a frame and in which order: posted work, fixed steps, starts, updates,
 * routines, drawing and destruction, as well as the clock and the log. Probes write each callback
 * into the diary, and hooks in On let a test act in the middle of one. Most tests set the scene,
 * run frames with Step and compare the diary.
 */
namespace SceneEngine.Tests;

public sealed class FrameTests : EngineTest
{
    [Fact]
    public void AFrameRunsItsStepsInThePromisedOrder()
    {
        var container = new Container();
        container.BindInstance(new Ticker(Diary));
        container.Build();
        var probe = NewProbe("a");
        Step();
        // The later wait is started first, so the diary shows that the kind of wait decides the
        // order, not the order of starting.
        probe.StartRoutine(NoteAfter(Wait.EndOfFrame, "end of frame"));
        probe.StartRoutine(NoteAfter(Wait.NextFrame, "routine"));
        World.Presenting += () => Diary.Add("drawn");
        World.Post(() => Diary.Add("answer"));
        // Destroyed before its first frame, b still starts, updates and runs its late update, and
        // goes only when the frame ends. It misses the fixed step, which comes before its start.
        NewProbe("b").GameObject.Destroy();
        Diary.Clear();

        Step();

        AssertDiary("answer, a fixed, b started, tick, a update, b update, routine, a late, b late, drawn, end of frame, "
            + "b disabled, b destroyed");
    }

    [Fact]
    public void WhoIsSwitchedOnDuringAFrameStartsInItAndUpdatesFromTheNext()
    {
        var sleeper = NewProbe("b");
        sleeper.GameObject.SetActive(false);
        NewProbe("a").On["update"] = () => sleeper.GameObject.SetActive(true);
        Diary.Clear();

        // With no time passing there is no fixed step, which keeps the lists short.
        Step(delta: 0);
        // b gets its late update but no update in this frame. It was made first, so from then on
        // it comes before a.
        AssertDiary("a started, a update, b enabled, b started, b late, a late");
        Step(delta: 0);
        AssertDiary("b update, a update, b late, a late");
    }

    [Fact]
    public void ALowerOrderComesFirstWheneverItWasMade()
    {
        NewProbe("usual");
        new GameObject("early").AddComponent(new EarlyProbe { Diary = Diary });
        Step();
        Assert.Equal(["early update", "usual update"], Diary.Where(entry => entry.EndsWith("update")));
    }

    [Fact]
    public void ACallbackThatThrowsIsLoggedWithItsOwnerAndEndsOnlyItself()
    {
        NewProbe("a").On["update"] = () => throw new InvalidOperationException("boom");
        NewProbe("b");
        Step();
        Assert.Contains("b update", Diary);
        Assert.Contains("boom (in Probe on 'a')", Assert.Single(TakeErrors()));
    }

    /// <summary>
    /// A fixed step lasts 0.02 of engine time: 5 frames of 0.016 make 0.08 and so 4 steps, and 3
    /// frames of 0.02 at double speed make 0.12 and so 6. At a scale of 0 there are none.
    /// </summary>
    [Theory]
    [InlineData(0.016f, 1f, 5, 4)]
    [InlineData(0.1f, 1f, 1, 5)]
    [InlineData(0.02f, 2f, 3, 6)]
    [InlineData(0.5f, 0f, 3, 0)]
    public void FixedStepsFollowEngineTime(float delta, float scale, int frames, int expected)
    {
        NewProbe("a");
        // Fixed steps come before starts within a frame, so the probe has to be started beforehand
        // to hear those of the first counted frame.
        Step(delta: 0);
        World.Clock.SetFactor("test", scale);
        Step(frames, delta);
        Assert.Equal(expected, Diary.Count(entry => entry == "a fixed"));
    }

    [Fact]
    public void TimeFactorsEndOneByOneInAnyOrder()
    {
        World.Clock.SetFactor("speed", 2);
        World.Clock.SetFactor("hit stop", 0.25f);
        World.Clock.SetFactor("pause", 0);
        World.Clock.EndFactor("hit stop");
        // The pause still holds the scale at 0 after another factor has ended; once it goes too,
        // the 2 set at the beginning is back.
        Assert.Equal(0, World.Clock.TimeScale);
        World.Clock.EndFactor("pause");
        Assert.Equal(2, World.Clock.TimeScale);
    }

    [Fact]
    public void ALineLoggedOnAnotherThreadIsHeardInTheNextFrame()
    {
        Step();
        var writer = new Thread(() => Log.Error("from afar"));
        writer.Start();
        // The line has surely been written by now, so an empty list means that it waits for the
        // next frame.
        writer.Join();
        Assert.Empty(TakeErrors());
        Step();
        Assert.Equal(["from afar"], TakeErrors());
    }

    private IEnumerator<Wait> NoteAfter(Wait wait, string what)
    {
        yield return wait;
        Diary.Add(what);
    }

    [Order(-1)]
    private sealed class EarlyProbe : Probe;

    private sealed class Ticker(List<string> diary) : ITickable
    {
        public void Tick() => diary.Add("tick");
    }
}
