namespace SceneEngine;

/// <summary>
/// Where a control that the mouse has pressed gives way to something else under it, nobody can have meant what lies there
/// now: the place is deaf for a moment.
/// </summary>
internal sealed class DeafSpot(World world)
{
    private const float Seconds = 0.5f;

    /// <summary>Of the screen's height.</summary>
    private const float Radius = 0.05f;

    private GameObject? _control;
    private Vector2 _cursor;
    private Vector2 _place;
    private double _until;

    public bool Covers(Vector2 point) =>
        world.Clock.ExactRealTime < _until && Vector2.Distance(point, _place) < Radius * world.ScreenSize.Y;

    /// <summary>
    /// Looks again where the cursor was in the frame before, so that a mouse that moves away leaves nothing deaf.
    /// </summary>
    public void Watch(GameObject? pressed)
    {
        if (_control is not null && _control == pressed && Handlers.Find<Selectable>(world.Widgets.HitTest(_cursor)) != _control)
            (_place, _until, _control) = (_cursor, world.Clock.ExactRealTime + Seconds, null);
    }

    public void Clear() => _until = 0;

    /// <param name="control">What the mouse points at. A backdrop is no such thing, and leaves nothing deaf.</param>
    public void Follow(Vector2? cursor, GameObject? control) => (_cursor, _control) = (cursor ?? default, control);
}
