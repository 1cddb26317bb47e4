/*
 * Reads the touches once a frame and raises events for them, some of which CameraDragger turns
 * into camera movement. One finger goes through Follow to Press, Move or Release; with more, Pinch
 * looks at the first two. Both ways share the last touch positions, from which the next movement
 * is measured, and a ring of recent pan movements gives the fling its force.
 */
namespace ORV.Common.Views.IslandMap;

/// <summary>Turns the touches of each frame into gestures. Positions and forces are screen pixels.</summary>
public class PointerInputController : Component
{
    public const float LongPressBufferTime = 0.2f;
    public const float LongPressEventBufferTime = 0.1f;
    public const float PanBufferDistance = 4.5f;
    public const int CollectedPanDeltas = 4;

    /// <summary>
    /// In pixels a frame; a release that is no faster raises no fling.
    /// </summary>
    private const float WeakestFling = 0.5f;

    private readonly Vector2[] _lastPanDeltas = new Vector2[CollectedPanDeltas];
    private int _panIndex;
    private bool _hasLeftStart;
    private float _longPressTime;
    private float _lastLongPressTime;
    private Vector2 _panStartPosition;
    private Vector2 _lastTouchPosition0;
    private Vector2 _lastTouchPosition1;

    public delegate void JustPressed(Vector2 position);

    public delegate void JustReleased(Vector2 position);

    public delegate void Held(Vector2 position, float seconds);

    public delegate void Panning(Vector2 lastPosition, Vector2 position, Vector2 delta);

    public delegate void Pinching(float distanceFactor, Vector2 center);

    /// <param name="force">The finger's way in one frame, averaged over its last few.</param>
    public delegate void Flinging(Vector2 force);

    public event JustPressed? OnJustPressed;

    public event JustReleased? OnJustReleased;

    public event Held? OnHeld;

    public event Panning? OnPanning;

    public event Pinching? OnPinching;

    public event Flinging? OnFlinging;

    /// <summary>
    /// Each axis is measured alone, so (4, 4) is no pan though it is longer than 4.5 pixels, while
    /// (5, 0) is one.
    /// </summary>
    public static bool IsPanning(Vector2 delta) =>
        MathF.Abs(delta.X) > PanBufferDistance || MathF.Abs(delta.Y) > PanBufferDistance;

    /// <summary>
    /// A finger pressed at 10 seconds counts as held after 10.2, then again once more than 0.1 has
    /// passed since the last report.
    /// </summary>
    public static bool IsHeld(float now, float pressTime, float lastHoldTime) =>
        now - pressTime > LongPressBufferTime && now - lastHoldTime > LongPressEventBufferTime;

    /// <summary>To be called once a frame.</summary>
    public void EvaluateInput()
    {
        // Each frame has one slot, emptied first, so a frame without movement counts as zero and a
        // finger that rests before lifting loses its fling.
        _lastPanDeltas[_panIndex] = Vector2.Zero;
        var input = World.Input;
        if (input.TouchCount == 1)
            Follow(input.GetTouch(0));
        else if (input.TouchCount > 1)
            Pinch(input.GetTouch(0), input.GetTouch(1));
        _panIndex = (_panIndex + 1) % CollectedPanDeltas;
    }

    private void Follow(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
            Press(touch.Position);
        else if (touch.Phase == TouchPhase.Moved)
            Move(touch.Position);
        else if (touch.Phase == TouchPhase.Ended)
            Release(touch.Position);
        // Must come after the calls above, which measure from the previous frame's position.
        _lastTouchPosition0 = touch.Position;
    }

    private void Press(Vector2 position)
    {
        _longPressTime = TimeManager.Time;
        _panStartPosition = position;
        _hasLeftStart = false;
        OnJustPressed?.Invoke(position);
    }

    private void Move(Vector2 position)
    {
        // A drag that comes back over its start stays a drag, or the map would slip under the finger.
        _hasLeftStart |= IsPanning(position - _panStartPosition);
        if (_hasLeftStart)
        {
            // Measured from the last frame, not the start: at 100, 103 and 106 the first pan is 3,
            // and the way within the buffer is not made up.
            var delta = _lastPanDeltas[_panIndex] = position - _lastTouchPosition0;
            OnPanning?.Invoke(_lastTouchPosition0, position, delta);
        }
        else if (_longPressTime > 0 && IsHeld(TimeManager.Time, _longPressTime, _lastLongPressTime))
        {
            _lastLongPressTime = TimeManager.Time;
            OnHeld?.Invoke(position, TimeManager.Time - _longPressTime);
        }
    }

    private void Release(Vector2 position)
    {
        OnJustReleased?.Invoke(position);
        _longPressTime = _lastLongPressTime = 0;
        _lastPanDeltas[_panIndex] = position - _lastTouchPosition0;

        // The sum is divided by four however short the swipe was: 8, 8, 8 and 0 give 6, while a
        // single 2 gives 0.5, which is too weak.
        var force = Vector2.Zero;
        foreach (var delta in _lastPanDeltas)
            force += delta / CollectedPanDeltas;
        if (force.Length() > WeakestFling)
            OnFlinging?.Invoke(force);
    }

    private void Pinch(Touch first, Touch second)
    {
        // A finger that has just landed starts from its own place, as a position left by an
        // earlier touch would distort the first factor.
        if (first.Phase == TouchPhase.Began)
            _lastTouchPosition0 = first.Position;
        if (second.Phase == TouchPhase.Began)
            _lastTouchPosition1 = second.Position;

        if (first.Phase == TouchPhase.Moved || second.Phase == TouchPhase.Moved)
        {
            // Fingers that spread from 100 to 120 pixels apart give a factor of 1.2; a distance of
            // zero before raises nothing, since it cannot divide.
            float before = Vector2.Distance(_lastTouchPosition0, _lastTouchPosition1);
            float now = Vector2.Distance(first.Position, second.Position);
            if (before > 0)
                OnPinching?.Invoke(now / before, (first.Position + second.Position) / 2);
            (_lastTouchPosition0, _lastTouchPosition1) = (first.Position, second.Position);
        }

        // The finger that stays goes on panning from where it is.
        if (first.IsLifted && !second.IsLifted)
            _lastTouchPosition0 = second.Position;
    }
}
