namespace ORV.Managers;

/// <summary>How often, and by which clock, the <see cref="UpdateManager"/> calls.</summary>
public enum TriggerType
{
    OncePerFrameGameTime,
    OncePerSecondGameTime,
    OncePer200MsGameTime,
    OncePerFrameRealTime,
    OncePerSecondRealTime,
}

/// <summary>Calls periodic work with the seconds that have passed, so that nobody needs a timer of their own.</summary>
/// <remarks>"Real time" is the engine's time here: it goes on while the game is paused, but not at time scale 0.</remarks>
public class UpdateManager : ITickable
{
    private const float DelayOncePerSecond = 1f;
    private const float DelayOncePer200Ms = 0.2f;

    private readonly Schedule _perFrame = new(TriggerType.OncePerFrameGameTime, period: 0f);
    private readonly Schedule _perSecond = new(TriggerType.OncePerSecondGameTime, DelayOncePerSecond);
    private readonly Schedule _per200Ms = new(TriggerType.OncePer200MsGameTime, DelayOncePer200Ms);
    private readonly Schedule _perFrameRealTime = new(TriggerType.OncePerFrameRealTime, period: 0f);
    private readonly Schedule _perSecondRealTime = new(TriggerType.OncePerSecondRealTime, DelayOncePerSecond);

    /// <summary>Of all trigger types together: a figure that must not grow from stage to stage.</summary>
    public int SubscriptionCount => Enum.GetValues<TriggerType>().Sum(type => ScheduleOf(type).Count);

    /// <summary>
    /// The newest callback is called first; subscribing an equal one again changes nothing.
    /// A method of a component is called until that is destroyed.
    /// </summary>
    public virtual void Subscribe(Action<float> callback, TriggerType type) => ScheduleOf(type).Add(callback);

    public void Unsubscribe(Action<float> callback, TriggerType type) => ScheduleOf(type).Remove(callback);

    public virtual void Tick() => Tick(World.Current.Clock.DeltaTime, TimeManager.DeltaTime);

    public void Tick(float realDelta, float gameDelta)
    {
        _perSecondRealTime.Advance(realDelta);
        _perFrameRealTime.Advance(realDelta);
        if (TimeManager.IsPaused)
            return;

        _perFrame.Advance(gameDelta);
        _per200Ms.Advance(gameDelta);
        _perSecond.Advance(gameDelta);
    }

    private Schedule ScheduleOf(TriggerType type) => type switch
    {
        TriggerType.OncePerFrameGameTime => _perFrame,
        TriggerType.OncePerSecondGameTime => _perSecond,
        TriggerType.OncePer200MsGameTime => _per200Ms,
        TriggerType.OncePerFrameRealTime => _perFrameRealTime,
        TriggerType.OncePerSecondRealTime => _perSecondRealTime,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    /// <summary>The callbacks of one trigger type and the time gathered towards their next run.</summary>
    private sealed class Schedule(TriggerType type, float period)
    {
        private readonly List<Action<float>> _callbacks = new(64);
        private float _gathered;

        // While a run walks down the list, this many callbacks at its start have not been called yet.
        private int _waiting;

        public int Count => _callbacks.Count(callback => !callback.HasOutlivedOwner);

        public void Add(Action<float> callback)
        {
            if (!_callbacks.Contains(callback))
                _callbacks.Add(callback);
        }

        public void Remove(Action<float> callback)
        {
            int index = _callbacks.IndexOf(callback);
            if (index < 0)
                return;

            _callbacks.RemoveAt(index);
            if (index < _waiting)
                _waiting--;
        }

        public void Advance(float delta)
        {
            _gathered += delta;
            if (_gathered < period)
                return;

            _waiting = _callbacks.Count;
            while (_waiting > 0)
            {
                if (_callbacks[--_waiting].HasOutlivedOwner)
                    _callbacks.RemoveAt(_waiting);
                else
                    Call(_callbacks[_waiting]);
            }
            _gathered = 0f;
        }

        private void Call(Action<float> callback)
        {
            try
            {
                callback(_gathered);
            }
            catch (Exception exception)
            {
                LoggingService.LogError(
                    $"Failed to execute {callback.Target}::{callback.Method.Name} at {type}.\nException is: {exception}");
            }
        }
    }
}
