/*
 * Checks how the game keeps time: callbacks at fixed intervals, pauses, speed changes, the server
 * clock and timed tasks. Each test works on its own TestGame, pushes it forward with Step and
 * compares what callbacks, messages or clocks then show. The first two tests need no game time and
 * tick an UpdateManager of their own. Where a callback throws, the logged error must be taken from
 * the game and counted.
 */
using ORV.Tools;

namespace ORV.Tests.Core;

public sealed class TimeTests : IDisposable
{
    private readonly TestGame _game = new();

    /// <summary>
    /// Inside this class the bare name means the game's manager, so the static readings have to be
    /// written as TimeManager.Time and the like.
    /// </summary>
    private TimeManager Time => _game.Get<TimeManager>();

    private Clock Clock => _game.World.Clock;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Subscribing the same callback twice counts once, or every expected list would be twice as
    /// long. With 0.15 a frame, the 200 ms interval is passed at 0.3 in frame 2 and the count
    /// restarts from 0, so the next call comes in frame 4. Were the spare 0.1 kept, it would come
    /// in frame 3.
    /// </summary>
    [Theory]
    [InlineData(TriggerType.OncePer200MsGameTime, 0.15f, 4, new[] { 0.3f, 0.3f })]
    [InlineData(TriggerType.OncePer200MsGameTime, 0.25f, 2, new[] { 0.25f, 0.25f })]
    [InlineData(TriggerType.OncePerSecondRealTime, 1.7f, 1, new[] { 1.7f })]
    [InlineData(TriggerType.OncePerSecondGameTime, 0.75f, 3, new[] { 1.5f })]
    [InlineData(TriggerType.OncePerFrameRealTime, 0f, 2, new[] { 0f, 0f })]
    public void CallbacksGetAllTheGatheredTimeAndNothingIsCarriedOver(TriggerType type, float delta, int frames, float[] expected)
    {
        var updates = new UpdateManager();
        List<float> calls = [];
        updates.Subscribe(calls.Add, type);
        updates.Subscribe(calls.Add, type);

        for (int frame = 0; frame < frames; frame++)
            updates.Tick(delta, delta);

        Assert.Equal(expected, calls);
    }

    /// <summary>
    /// The results fit a walk from the newest subscriber to the oldest. In the first tick Meddle
    /// runs first, so "removed" is gone before its turn, "new" has to wait, and "old" runs despite
    /// the exception. The second tick gives "new old".
    /// </summary>
    [Fact]
    public void AWalkBearsCallbacksThatThrowLeaveAndJoin()
    {
        const TriggerType Type = TriggerType.OncePerFrameGameTime;
        var updates = new UpdateManager();
        string calls = "";
        Action<float> removed = _ => calls += "removed ";
        updates.Subscribe(removed, Type);
        updates.Subscribe(_ => calls += "old ", Type);
        updates.Subscribe(Meddle, Type);

        updates.Tick(1f, 1f);
        updates.Tick(1f, 1f);

        Assert.Equal("old new old ", calls);
        Assert.Contains("at OncePerFrameGameTime", Assert.Single(_game.TakeErrors()));

        void Meddle(float elapsed)
        {
            updates.Unsubscribe(removed, Type);
            updates.Unsubscribe(Meddle, Type);
            updates.Subscribe(_ => calls += "new ", Type);
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void APauseStopsGameTimeButNotRealTime()
    {
        var paused = _game.Record<TimeManagerPaused>();
        var unpaused = _game.Record<TimeManagerUnpaused>();
        int gameCalls = 0, realCalls = 0;
        _game.Get<UpdateManager>().Subscribe(_ => gameCalls++, TriggerType.OncePerFrameGameTime);
        _game.Get<UpdateManager>().Subscribe(_ => realCalls++, TriggerType.OncePerFrameRealTime);
        float before = TimeManager.Time;

        Time.UnpauseGame();
        Time.PauseGame();
        _game.Broker.Pub(new TimeManagerStartPause());
        _game.Step(3);

        // Both pause requests are reported, but only one of the two unpause requests.
        Assert.Equal((0, 3, before, 0f), (gameCalls, realCalls, TimeManager.Time, TimeManager.FixedDeltaTime));
        _game.Broker.Pub(new TimeManagerStartUnpause());
        Assert.Equal((2, 1), (paused.Count, unpaused.Count));
    }

    /// <summary>
    /// Near 604800 seconds a float moves in steps of 0.0625, so adding 1/60 to it would change
    /// nothing. The 600 frames add up to 10 seconds, and the wide range leaves room for that coarse
    /// rounding.
    /// </summary>
    [Fact]
    public void AGameThatStaysOpenForAWeekGoesOn()
    {
        _game.Step(seconds: 7 * 24 * 3600);
        float before = TimeManager.Time;

        _game.Step(600, seconds: 1 / 60f);

        Assert.InRange(TimeManager.Time - before, 5, 20);
    }

    [Fact]
    public void DoubleSpeedRunsTheGameFourTimesAsFast()
    {
        Time.SetSpeed(2);
        _game.Step(seconds: 0.016f);

        // The argument 2 stands for a factor of 4: 0.016 times 4 is 0.064.
        Assert.Equal(0.064f, TimeManager.DeltaTime, 5);
    }

    [Fact]
    public void SlowMotionSinksByFifthsAndReturnsByDoubling()
    {
        Time.SlowTime(duration: 1f);
        _game.Step(20);
        // This is 0.8 to the eighth power, so the sinking has ended before the twentieth frame.
        Assert.Equal(0.16777216f, Time.TimeScale, 5);

        _game.Step(40);
        Assert.Equal(0.33554432f, Time.TimeScale, 5);
        // Two more doublings would give 1.34, so the scale is held at 1.
        _game.Step(2);
        Assert.Equal(1f, Clock.TimeScale);
    }

    [Fact]
    public void AHitStopNeedsItsFlagAndEndsNeitherAPauseNorInSlowMotion()
    {
        Time.HitStop();
        Assert.Equal(1f, Clock.TimeScale);

        _game.Models.Set(new FeatureFlagModel(0, [new("hit_stop", true)]));
        Time.HitStop();
        Assert.Equal(0.001f, Clock.TimeScale);
        Time.SlowTime(duration: 0.05f);
        Clock.SetFactor(TimeFactors.PausePopup, 0f);
        _game.Step(30);

        // The pause factor keeps the clock at 0, while the manager's own scale shows that both
        // effects ended during the pause.
        Assert.Equal((0f, 1f), (Clock.TimeScale, Time.TimeScale));
    }

    [Fact]
    public void TheServerClockAveragesTheLastFiveAnswers()
    {
        _game.Models.Get<CharacterModel>().Timezone = 2;
        foreach (int behind in (int[])[9000, 100, 100, 100, 200, 500])
            Time.UpdateServerTime(TimeUtils.GetUnixTimeStampNow() - behind);

        // The 9000 has dropped out, and the other five add up to 1000, which makes 200. The upper
        // bound allows for a second that turns over between two readings.
        Assert.InRange(Time.ServerClientTimeDif, 200, 201);
        Assert.InRange(Time.GetCurrentClientTimeLong() - Time.GetCurrentServerTimeLong(), 7199, 7200);
    }

    [Fact]
    public void EachDueTaskIsCalledOnceWhateverTheOthersDo()
    {
        var tasks = _game.Get<TimedTaskService>();
        var now = Time.GetCurrentServerTime();
        List<object?> called = [];
        var cancelled = new TimedTaskService.TimedTask { EndTime = now, Callback = Note, Data = "cancelled" };
        tasks.AddTask(now, now, Note, "first");
        tasks.AddTask(now, now, _ => throw new InvalidOperationException());
        // The task removed here is due in the same round and was added later, so it must lose its
        // turn even though the round has begun.
        tasks.AddTask(now, now, _ => tasks.RemoveTask(cancelled));
        tasks.AddTask(cancelled);
        tasks.AddTask(now, 3600f, Note, "later");
        tasks.AddTask(now, now, Note, "last");

        _game.Step(3, seconds: 1f);

        Assert.Equal(["first", "last"], called);
        Assert.Single(_game.TakeErrors());

        void Note(TimedTaskService.TimedTask task) => called.Add(task.Data);
    }
}
