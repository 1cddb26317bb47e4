namespace SceneEngine;

/// <summary>
/// Where a control that the mouse has pressed gives way to something else under it, nobody can have meant what lies there
/// now: the place is deaf for a moment. So is a window that has come up by itself under the hand.
/// </summary>
internal sealed class DeafSpot(World world)
{
    private const float Seconds = 0.5f;

    /// <summary>As long as a hand that clicks on and on leaves a window unread. Then it is heard all the same.</summary>
    private const float LongestSeconds = 1.5f;

    /// <summary>More, for what has a price or takes something away.</summary>
    private const float SecondsToRead = 1;

    /// <summary>Of the screen's height.</summary>
    private const float Radius = 0.05f;

    /// <summary>A window that opens so soon after a press is the answer to it.</summary>
    private const float SecondsToAnswer = 0.25f;

    private GameObject? _control;
    private Vector2 _cursor;
    private Vector2 _place;
    private double _until;
    private double _clearedAt = double.NegativeInfinity;

    /// <param name="lastTarget">It was read before it was pressed, so a spinner may have covered it since.</param>
    public bool Covers(Vector2 point, GameObject? target, GameObject? lastTarget)
    {
        var button = target.OrNull()?.GetComponent<Button>();
        if (target == lastTarget && button is { Repeats: true })
            return false;

        bool isToBeRead = target != lastTarget && button is { IsToBeRead: true };
        return world.Clock.ExactRealTime < _until + (isToBeRead ? SecondsToRead : 0)
            && Vector2.Distance(point, _place) < Radius * world.ScreenSize.Y;
    }

    /// <summary>A window lies there that no press has called, and that nobody can have seen yet.</summary>
    /// <param name="lastTaken">When a press of the mouse last counted.</param>
    /// <param name="lastPress">When the mouse was last pressed before, also if nobody heard it.</param>
    public bool IsInterruption(GameObject? target, double lastTaken, double lastPress)
    {
        double now = world.Clock.ExactRealTime;
        for (var place = target.OrNull()?.Transform; world.Input.Cursor is not null && place is not null; place = place.Parent)
        {
            if (place.GetComponent<OpenMotion>() is { Interrupts: not Interruption.Never } window)
            {
                double calledAt = window.Interrupts == Interruption.Always ? _clearedAt : Math.Max(lastTaken, _clearedAt);
                double deafUntil = Math.Min(Math.Max(window.SeenAt, lastPress) + Seconds, window.SeenAt + LongestSeconds);
                return now < deafUntil && window.OpenedAt - calledAt > SecondsToAnswer;
            }
        }
        return false;
    }

    /// <summary>
    /// Looks again where the cursor was in the frame before, so that a mouse that moves away leaves nothing deaf.
    /// </summary>
    public void Watch(GameObject? pressed)
    {
        if (_control is not null && _control == pressed && Handlers.Find<Selectable>(world.Widgets.HitTest(_cursor)) != _control)
            (_place, _until, _control) = (_cursor, world.Clock.ExactRealTime + Seconds, null);
    }

    public void Clear() => (_until, _clearedAt) = (0, world.Clock.ExactRealTime);

    /// <param name="control">What the mouse points at. A backdrop is no such thing, and leaves nothing deaf.</param>
    public void Follow(Vector2? cursor, GameObject? control) => (_cursor, _control) = (cursor ?? default, control);
}
