using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>The surface under all other UI: it tells the world what fingers do on the empty screen.</summary>
public sealed class UiViewPlayerControls : Component
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private readonly Dictionary<int, UiPointerEvent> _pointerEventPool = [];
    private bool _dragging;

    /// <summary>Where the mouse is while no other UI lies between it and the world.</summary>
    public static Vector2? CursorOver(World world) =>
        world.Events.UnderCursor.OrNull()?.GetComponentInParent<UiViewPlayerControls>().Exists() == true
            ? world.Input.Cursor
            : null;

    public void OnPointerDown(PointerEvent pointer)
    {
        _dragging = false;
        PublishPointerEvent(pointer, UiPointerEvent.EventType.Down);
    }

    public void OnPointerDrag(PointerEvent pointer)
    {
        _dragging = true;
        PublishPointerEvent(pointer, UiPointerEvent.EventType.Drag);
    }

    public void OnPointerUp(PointerEvent pointer) => PublishPointerEvent(pointer, UiPointerEvent.EventType.Up);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!_dragging)
            PublishPointerEvent(pointer, UiPointerEvent.EventType.Click);
    }

    /// <summary>A script may take the controls from under a finger, whose lifting then never comes here.</summary>
    protected override void Disabled()
    {
        foreach (var finger in _pointerEventPool.Values)
        {
            if (finger.Type is not (UiPointerEvent.EventType.Down or UiPointerEvent.EventType.Drag))
                continue;

            finger.Type = UiPointerEvent.EventType.Up;
            _messageBroker.Pub(finger);
        }
    }

    private void PublishPointerEvent(PointerEvent pointer, UiPointerEvent.EventType type)
    {
        if (!_pointerEventPool.TryGetValue(pointer.PointerId, out var message))
            _pointerEventPool[pointer.PointerId] = message = new UiPointerEvent(type) { TouchId = pointer.PointerId };

        message.Type = type;
        message.Position = new Vector3(pointer.Position, 0);
        _messageBroker.Pub(message);
    }
}
