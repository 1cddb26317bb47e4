namespace SceneEngine;

/// <summary>Is told when a finger comes down on the widget or on a descendant that has no such handler.</summary>
public interface IPointerDownHandler
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>Is told when a press that the widget got is over, wherever the finger is by then.</summary>
public interface IPointerUpHandler
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Is told when a finger was pressed and released over the widget.</summary>
public interface IPointerClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Is told when a finger arrives over the widget or one of its descendants.</summary>
public interface IPointerEnterHandler
{
    void OnPointerEnter(PointerEvent pointer);
}

/// <summary>Is told when a finger has left the widget and all its descendants, or the screen.</summary>
public interface IPointerExitHandler
{
    void OnPointerExit(PointerEvent pointer);
}

/// <summary>Follows a finger that was pressed on the widget and has moved past the drag threshold.</summary>
public interface IDragHandler
{
    /// <summary>At the press, when it is still open whether a drag follows.</summary>
    void OnPotentialDrag(PointerEvent pointer)
    {
    }

    void OnBeginDrag(PointerEvent pointer)
    {
    }

    void OnDrag(PointerEvent pointer);

    void OnEndDrag(PointerEvent pointer)
    {
    }
}

/// <summary>Is told when a dragging finger is released over the widget.</summary>
public interface IDropHandler
{
    void OnDrop(PointerEvent pointer);
}

/// <summary>Takes the mouse wheel while the cursor is over the widget.</summary>
public interface IScrollHandler
{
    void OnScroll(float notches);
}

/// <summary>Is told when the widget becomes the selected one and when it stops being so.</summary>
public interface ISelectHandler
{
    void OnSelect();

    void OnDeselect();
}
