/*
 * Turns the pointer callbacks that a widget receives into signals, so that other code can listen
 * without implementing the handler interfaces. Each handler hands its event on unchanged to the
 * matching signal, with no filter and no state in between. The handlers are implemented explicitly
 * and so are reachable only through their interfaces, while listeners use the public signals.
 */
namespace SceneEngine;

/// <summary>Raises an event for each thing that a finger does on the widget; it takes all of them from its ancestors.</summary>
public class PointerTrigger : Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler,
    IPointerEnterHandler, IPointerExitHandler, IDragHandler, IDropHandler
{
    public Signal<PointerEvent> OnDown { get; } = new();

    public Signal<PointerEvent> OnUp { get; } = new();

    public Signal<PointerEvent> OnClick { get; } = new();

    public Signal<PointerEvent> OnEnter { get; } = new();

    public Signal<PointerEvent> OnExit { get; } = new();

    public Signal<PointerEvent> OnBeginDrag { get; } = new();

    public Signal<PointerEvent> OnDrag { get; } = new();

    public Signal<PointerEvent> OnEndDrag { get; } = new();

    public Signal<PointerEvent> OnDrop { get; } = new();

    void IPointerDownHandler.OnPointerDown(PointerEvent pointer) => OnDown.Invoke(pointer);

    void IPointerUpHandler.OnPointerUp(PointerEvent pointer) => OnUp.Invoke(pointer);

    void IPointerClickHandler.OnPointerClick(PointerEvent pointer) => OnClick.Invoke(pointer);

    void IPointerEnterHandler.OnPointerEnter(PointerEvent pointer) => OnEnter.Invoke(pointer);

    void IPointerExitHandler.OnPointerExit(PointerEvent pointer) => OnExit.Invoke(pointer);

    /// <summary>
    /// The potential-drag callback, which other drag handlers use to drop the drag threshold, is
    /// not forwarded; listeners first hear of a drag here.
    /// </summary>
    void IDragHandler.OnBeginDrag(PointerEvent pointer) => OnBeginDrag.Invoke(pointer);

    void IDragHandler.OnDrag(PointerEvent pointer) => OnDrag.Invoke(pointer);

    void IDragHandler.OnEndDrag(PointerEvent pointer) => OnEndDrag.Invoke(pointer);

    void IDropHandler.OnDrop(PointerEvent pointer) => OnDrop.Invoke(pointer);
}
