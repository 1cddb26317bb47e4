namespace UIAutomation.Engine3d;

/// <summary>
/// The agent's fingers. They enter where real ones do, so widgets and cameras cannot tell them apart.
/// Each gesture says whether it has begun: it does not while another holds the slot.
/// </summary>
public sealed class CustomInputModule : Component
{
    private const float ClosedPinchReach = 10;

    private CoroutineController Slot => RequireComponent<CoroutineController>();

    /// <summary>A tap, or a long press. Its seconds are real ones: a finger lifts even while the game stands still.</summary>
    public bool TouchElementByCoordinates(Vector2 point, float longPressTime = 0) =>
        Slot.TryStart(Perform([new CustomTouch(0, point, point)], Hold(longPressTime)), Wire.Touched);

    public bool DragElement(Vector2 from, Vector2 to) => Move([new CustomTouch(0, from, to)], Vector2.Distance(from, to));

    /// <summary>Two fingers spread to a distance on either side of the centre, or close from there if it is negative.</summary>
    public bool Pinch(Vector2 centre, float distance)
    {
        var open = ScrollHelper.ConvertUnitsToPixels(new Vector2(MathF.Abs(distance), 0));
        var closed = new Vector2(ClosedPinchReach, 0);
        var (from, to) = distance < 0 ? (open, closed) : (closed, open);
        return Move([new CustomTouch(0, centre - from, centre - to), new CustomTouch(1, centre + from, centre + to)], open.X);
    }

    private bool Move(CustomTouch[] touches, float distance) =>
        Slot.TryStart(Perform(touches, ProcessMove(touches, ScrollHelper.ExpectedNumberOfFrames(distance))), Wire.Ok);

    /// <summary>What is reported in one frame shows in the next.</summary>
    private IEnumerator<Wait> Perform(CustomTouch[] touches, IEnumerator<Wait> whileDown)
    {
        foreach (var touch in touches)
            World.Input.Press(touch.FingerId, touch.Position);
        yield return Wait.NextFrame;

        yield return Wait.For(whileDown);

        foreach (var touch in touches)
            World.Input.Release(touch.FingerId, touch.Position);
        yield return Wait.NextFrame;
    }

    private static IEnumerator<Wait> Hold(float seconds)
    {
        if (seconds > 0)
            yield return Wait.RealSeconds(seconds);
    }

    /// <summary>One equal step in each frame, and a frame of rest at the end.</summary>
    private IEnumerator<Wait> ProcessMove(CustomTouch[] touches, int steps)
    {
        for (int step = 1; step <= steps; step++)
        {
            foreach (var touch in touches)
                World.Input.Move(touch.FingerId, touch.Advance((float)step / steps));
            yield return Wait.NextFrame;
        }
        yield return Wait.NextFrame;
    }

    private sealed class CustomTouch(int fingerId, Vector2 start, Vector2 end)
    {
        private float _share;

        public int FingerId => fingerId;

        public Vector2 Position => Vector2.Lerp(start, end, _share);

        public Vector2 Advance(float share)
        {
            _share = share;
            return Position;
        }
    }
}
