using ORV.Msgs.GameStateManager;
using ORV.Tools;

namespace ORV.Managers;

/// <summary>The game's clock: pause, battle speed, hit stop and slow motion, and the time of the server.</summary>
public class TimeManager : ITickable, IFixedTickable
{
    private const string HitStopFlag = "hit_stop";
    private const float HitStopScale = 0.001f;
    private const float HitStopSeconds = 0.1f;
    private const float TimescaleMinValue = 0.2f;
    private const float TimescaleSlowTimeDivider = 5f;

    /// <summary>What is too short to count yet, as each frame is once a game has been open for a week.</summary>
    private static float _uncounted;

    private readonly Clock _clock = World.Current.Clock;
    private readonly ServerCalendar _server = new();
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    private bool _hitStop;
    private SlowMotion _slowMotion;
    private double _slowUntil;

    public TimeManager()
    {
        IsPaused = false;
        DeltaTime = Time = FixedDeltaTime = _uncounted = 0f;
        _clock.EndAllFactors();
    }

    private enum SlowMotion
    {
        Off,
        Slowing,
        Resuming,
    }

    public static bool IsPaused { get; private set; }

    /// <summary>Engine delta times <see cref="TimeScale"/>: at double speed the game's time runs four times as fast.</summary>
    public static float DeltaTime { get; private set; }

    public static float FixedDeltaTime { get; private set; }

    public static float Time { get; private set; }

    /// <summary>What speed, hit stop and slow motion make of time. Each also scales the engine's time.</summary>
    public float TimeScale =>
        _clock.GetFactor(TimeFactors.Speed) * _clock.GetFactor(TimeFactors.HitStop) * _clock.GetFactor(TimeFactors.SlowMotion);

    /// <summary>Seconds that the device's clock is ahead of the server's, averaged over the last answers.</summary>
    public long ServerClientTimeDif => _server.Difference;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        messageBroker.Sub<StageLoadRequest>(OnNewStageStarted);
        messageBroker.Sub<TimeManagerStartPause>(PauseGame);
        messageBroker.Sub<TimeManagerStartUnpause>(UnpauseGame);
        messageBroker.Sub<TimeManagerHitStop>(HitStop);
    }

    public virtual void Tick()
    {
        StepSlowMotion();
        DeltaTime = IsPaused ? 0f : _clock.DeltaTime * TimeScale;
        _uncounted += DeltaTime;
        float time = Time + _uncounted;
        if (time != Time)
            (Time, _uncounted) = (time, 0f);
    }

    public virtual void FixedTick() => FixedDeltaTime = IsPaused ? 0f : Clock.FixedDeltaTime * TimeScale;

    /// <summary>Announced every time, also when the game is paused already.</summary>
    public void PauseGame(TimeManagerStartPause message = default)
    {
        IsPaused = true;
        _messageBroker.Pub(new TimeManagerPaused());
    }

    public void UnpauseGame(TimeManagerStartUnpause message = default)
    {
        if (!IsPaused)
            return;

        IsPaused = false;
        _messageBroker.Pub(new TimeManagerUnpaused());
    }

    public void SetSpeed(int speed) => _clock.SetFactor(TimeFactors.Speed, speed);

    public void HitStop(TimeManagerHitStop message = default)
    {
        if (!_hitStop && _featureFlagService.IsEnabled(HitStopFlag))
            _coroutineProvider.StartCoroutine(HoldHitStop());
    }

    /// <summary>Slows down frame by frame, and speeds up again after <paramref name="duration"/> real seconds.</summary>
    public void SlowTime(float duration)
    {
        _slowUntil = _clock.ExactRealTime + duration;
        _slowMotion = SlowMotion.Slowing;
    }

    public void ResumeTime() => _slowMotion = SlowMotion.Resuming;

    /// <summary>Takes the time of an answer, in Unix seconds, as one more sample of the server's clock.</summary>
    public void UpdateServerTime(long serverTime) => _server.Hear(serverTime);

    public virtual long GetCurrentServerTimeLong() => _server.Now();

    public virtual DateTime GetCurrentServerTime() => TimeUtils.FromUnixTime(GetCurrentServerTimeLong());

    /// <summary>The server's clock, shifted into the player's time zone.</summary>
    public virtual long GetCurrentClientTimeLong() => _server.Now(GetTimezone());

    public virtual DateTime GetCurrentClientTime() => TimeUtils.FromUnixTime(GetCurrentClientTimeLong());

    /// <summary>Hours ahead of UTC. Never kept: whoever asks before the login would fix it at 0.</summary>
    public int GetTimezone() => _modelCache.Get<CharacterModel>().Timezone;

    private void OnNewStageStarted(StageLoadRequest request) => UnpauseGame();

    private IEnumerator<Wait> HoldHitStop()
    {
        _hitStop = true;
        _clock.SetFactor(TimeFactors.HitStop, HitStopScale);
        yield return Wait.RealSeconds(HitStopSeconds);
        _clock.EndFactor(TimeFactors.HitStop);
        _hitStop = false;
    }

    private void StepSlowMotion()
    {
        if (_slowMotion == SlowMotion.Slowing)
            SlowDown();
        if (_slowMotion == SlowMotion.Resuming)
            SpeedUp();
    }

    private void SlowDown()
    {
        float factor = _clock.GetFactor(TimeFactors.SlowMotion);
        if (factor * _clock.GetFactor(TimeFactors.Speed) > TimescaleMinValue)
            _clock.SetFactor(TimeFactors.SlowMotion, factor - factor / TimescaleSlowTimeDivider);
        if (_clock.ExactRealTime >= _slowUntil)
            ResumeTime();
    }

    private void SpeedUp()
    {
        float factor = _clock.GetFactor(TimeFactors.SlowMotion) * 2f;
        if (factor < 1f)
        {
            _clock.SetFactor(TimeFactors.SlowMotion, factor);
            return;
        }

        _clock.EndFactor(TimeFactors.SlowMotion);
        _slowMotion = SlowMotion.Off;
    }
}
