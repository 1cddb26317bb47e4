namespace SceneEngine.Window;

/// <summary>
/// Hears the clicks that Raylib loses: it only keeps a button's latest state, so a press and its release within one picture
/// (a tap on a touchpad, any click on a slow machine) leave no trace there.
/// </summary>
internal interface ILostClicks : IDisposable
{
    /// <summary>
    /// Where in the window each click was since the last call, anywhere on the desktop, during which no picture saw the
    /// button down.
    /// </summary>
    IReadOnlyList<Vector2> TakeLost(bool isSeenDown);

    /// <summary>
    /// Where in the window the button was let go that pictures have seen down; none if the system does not tell. The mouse may
    /// have moved on before the next picture.
    /// </summary>
    Vector2? TakeRelease() => null;
}
