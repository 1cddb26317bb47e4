namespace ORV.Msgs.Ui;

/// <summary>A finger on the world behind the HUD. One object serves all events of a finger: copy what you keep.</summary>
public sealed class UiPointerEvent(UiPointerEvent.EventType type)
{
    public int TouchId;
    public EventType Type = type;

    /// <summary>In screen pixels.</summary>
    public Vector3 Position = World.Current.Input.Touches is [var touch, ..] ? new(touch.Position, 0f) : default;

    /// <summary>What the finger did.</summary>
    public enum EventType
    {
        None,
        Down,
        Up,
        Click,
        Drag,
    }
}
