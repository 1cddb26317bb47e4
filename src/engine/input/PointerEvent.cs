namespace SceneEngine;

/// <summary>What is known about one finger, in screen pixels; the record is reused, so copy what you keep.</summary>
public sealed class PointerEvent(int pointerId)
{
    public int PointerId { get; } = pointerId;

    public Vector2 Position { get; internal set; }

    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The front-most widget under the finger.</summary>
    public GameObject? Hit { get; internal set; }

    /// <summary>Who took the press: the hit widget or one of its ancestors.</summary>
    public GameObject? PressTarget { get; internal set; }

    public GameObject? DragTarget { get; internal set; }

    public int ClickCount { get; internal set; }

    /// <summary>The press follows so soon on one that counted that the player has meant a single click.</summary>
    public bool IsSecondHalf { get; internal set; }

    /// <summary>A handler may switch this off to keep the release from becoming a click.</summary>
    public bool EligibleForClick { get; set; }

    /// <summary>A handler may switch this off at the press to be dragged from the first pixel on.</summary>
    public bool UseDragThreshold { get; set; }

    public bool IsDragging { get; internal set; }

    internal GameObject? LastPressTarget { get; set; }

    internal double PressTime { get; set; }

    /// <summary>When a press last counted.</summary>
    internal double TakenTime { get; set; }

    /// <summary>The hit widget and its ancestors, innermost first.</summary>
    internal List<GameObject> Hovered { get; } = [];

    /// <summary>
    /// For drag and wheel: what they move away from under the mouse has not gone, and the next press is a new one.
    /// </summary>
    internal void ForgetClicks() => (LastPressTarget, ClickCount) = (null, 0);
}
