namespace SceneEngine;

/// <summary>Turns the touches of a frame into presses, clicks, drags and hovering on the widgets under them.</summary>
public sealed class EventSystem(World world)
{
    /// <summary>Within as many real seconds, the next press counts as the second half of a double-click.</summary>
    public const float MultiClickSeconds = 0.3f;

    private readonly Dictionary<int, PointerEvent> _pointers = [];
    private readonly DeafSpot _deafSpot = new(world);
    private Selectable? _highlighted;

    /// <summary>A widget is about to get a press.</summary>
    public event Action<GameObject>? Pressed;

    /// <summary>While false, no widget is pressed; fingers that are down already end without a click.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>While it is set, only this widget and those inside it feel a pointer.</summary>
    public GameObject? OnlyFor { get; set; }

    /// <summary>Pixels that a finger must move before it drags.</summary>
    public float DragThreshold { get; set; } = 10;

    /// <summary>The control that was pressed last, until a press lands elsewhere.</summary>
    public GameObject? Selected { get; private set; }

    /// <summary>The front-most widget under the mouse, pressed or not.</summary>
    public GameObject? UnderCursor { get; private set; }

    /// <summary>The widgets choose it anew in each frame; whoever knows of the world behind them may change it after.</summary>
    public CursorShape Cursor { get; set; }

    /// <summary>The latest record of a finger; none before its first touch.</summary>
    public PointerEvent? GetPointer(int pointerId) => _pointers.GetValueOrDefault(pointerId);

    public void Select(GameObject? widget)
    {
        var before = Selected;
        if (widget != before)
        {
            Selected = widget;
            Handlers.Send(before, 0, static (ISelectHandler handler, int _) => handler.OnDeselect());
            Handlers.Send(widget, 0, static (ISelectHandler handler, int _) => handler.OnSelect());
        }
    }

    /// <summary>The next press stands for itself, for a finger that never clicks twice by accident.</summary>
    public void ForgetClicks(int pointerId)
    {
        GetPointer(pointerId)?.ForgetClicks();
        _deafSpot.Clear();
    }

    /// <summary>Lets the widgets feel one touch. The world does so for its input; others may add their own.</summary>
    public void Process(Touch touch)
    {
        if (!_pointers.TryGetValue(touch.FingerId, out var pointer))
            pointer = _pointers[touch.FingerId] = new PointerEvent(touch.FingerId);

        pointer.Delta = touch.Phase == TouchPhase.Began ? Vector2.Zero : touch.Position - pointer.Position;
        pointer.Position = touch.Position;
        pointer.Hit = IsEnabled && touch.Phase != TouchPhase.Canceled ? HitTest(touch.Position) : null;

        if (touch.Phase == TouchPhase.Began)
        {
            Press(pointer);
        }
        else if (touch.IsLifted)
        {
            Release(pointer);
        }
        else
        {
            Hover(pointer, pointer.Hit);
            Drag(pointer);
        }
    }

    internal void ProcessInput()
    {
        var input = world.Input;
        _deafSpot.Watch(GetPointer(Input.MouseFinger)?.LastPressTarget);
        for (int i = 0; i < input.TouchCount && !input.IsWheelPinch; i++)
            Process(input.GetTouch(i));

        // A button may have gone by its own click.
        _deafSpot.Watch(GetPointer(Input.MouseFinger)?.LastPressTarget);

        if (input.Wheel != 0)
        {
            GetPointer(Input.MouseFinger)?.ForgetClicks();
            Scroll(input);
        }

        if (input.WasPressed(Key.Escape) && input.TouchCount == 0 && !(Selected?.GetComponent<InputField>()).Exists())
            PressWayOut();

        FollowCursor(input.Cursor);
    }

    private GameObject? HitTest(Vector2 point) =>
        world.Widgets.HitTest(point) is { } hit && (!OnlyFor.Exists() || hit.Transform.IsChildOf(OnlyFor.Transform)) ? hit : null;

    private void FollowCursor(Vector2? cursor)
    {
        UnderCursor = IsEnabled && cursor is { } point ? HitTest(point) : null;
        var mouse = GetPointer(Input.MouseFinger);
        var control = mouse is { IsDragging: true } ? null : Handlers.Find<Selectable>(UnderCursor)?.GetComponent<Selectable>();
        control = control is { InvitesCursor: true } ? control : null;
        _deafSpot.Follow(cursor, control?.GameObject);
        Highlight(control);
        Cursor = control switch
        {
            null => IsDraggingWidget(mouse) ? CursorShape.Drag : CursorShape.Arrow,
            InputField => CursorShape.Text,
            Slider or Scrollbar => CursorShape.Grab,
            _ => CursorShape.Point,
        };
    }

    /// <summary>A pointer trigger passes drags on to the world, which decides for itself what they mean.</summary>
    private static bool IsDraggingWidget(PointerEvent? mouse) =>
        mouse is { IsDragging: true, DragTarget: { IsDestroyed: false } dragged }
        && !dragged.GetComponent<PointerTrigger>().Exists()
        && dragged.GetComponent<ScrollArea>() is not { CanScroll: false };

    private void Highlight(Selectable? control)
    {
        if (control == _highlighted)
            return;

        _highlighted?.IsHighlighted = false;
        _highlighted = control;
        control?.IsHighlighted = true;
    }

    private void Scroll(Input input)
    {
        var scroller = IsEnabled ? Handlers.Find<IScrollHandler>(HitTest(input.WheelPosition)) : null;
        if (scroller.Exists())
        {
            Handlers.Send(scroller, input.Wheel, static (IScrollHandler handler, float notches) => handler.OnScroll(notches));
        }
        else
        {
            input.PinchByWheel();
        }
    }

    private void PressWayOut()
    {
        var canvases = world.Widgets.Canvases;
        for (int i = canvases.Count - 1; i >= 0; i--)
        {
            var buttons = canvases[i].GetComponentsInChildren<Button>();
            for (int j = buttons.Count - 1; j >= 0; j--)
            {
                var middle = buttons[j].RectTransform.ScreenRect.Center;
                if (buttons[j] is { IsWayOut: true, IsUsable: true }
                    && Handlers.Find<IPointerClickHandler>(HitTest(middle)) == buttons[j].GameObject)
                {
                    // Nobody presses a key twice by accident, and the next way out often lies where the last one was.
                    ForgetClicks(Input.MouseFinger);
                    world.Input.Tap(middle);
                    return;
                }
            }
        }
    }

    private void Press(PointerEvent pointer)
    {
        // Only a finger that is pressed twice without a release still holds something here.
        EndPress(pointer);
        EndDrag(pointer);

        var target = TakePress(pointer);
        pointer.EligibleForClick = true;
        pointer.UseDragThreshold = true;
        pointer.PressPosition = pointer.Position;
        if (Handlers.Find<ISelectHandler>(pointer.Hit) != Selected)
            Select(null);

        Hover(pointer, pointer.Hit);
        pointer.PressTarget = target;
        if (pointer.PressTarget.Exists())
            Pressed?.Invoke(pointer.PressTarget);

        Send<IPointerDownHandler>(pointer.PressTarget, pointer, static (handler, p) => handler.OnPointerDown(p));

        pointer.DragTarget = Handlers.Find<IDragHandler>(pointer.Hit);
        Send<IDragHandler>(pointer.DragTarget, pointer, static (handler, p) => handler.OnPotentialDrag(p));
    }

    /// <summary>Finds who gets the press: nobody, if the player cannot have meant what lies there.</summary>
    private GameObject? TakePress(PointerEvent pointer)
    {
        var target = Handlers.Find<IPointerDownHandler>(pointer.Hit) ?? Handlers.Find<IPointerClickHandler>(pointer.Hit);
        double lastPress = pointer.PressTime;
        CountClick(pointer, target);

        // Only a press that counted has a second half, so whoever keeps clicking is heard again and again.
        pointer.IsSecondHalf = pointer.ClickCount > 1 && pointer.PressTime - pointer.TakenTime < MultiClickSeconds;
        if (_deafSpot.Covers(pointer.Position, target, pointer.LastPressTarget)
            || _deafSpot.IsInterruption(target, pointer.TakenTime, lastPress)
            || (pointer.IsSecondHalf && target != pointer.LastPressTarget))
        {
            pointer.Hit = null;
            return null;
        }

        pointer.LastPressTarget = target;
        if (pointer.IsSecondHalf
            && target?.GetComponent<Selectable>() is { IsEnabled: true } and (Button { Repeats: false } or Toggle or Dropdown))
        {
            return null;
        }

        pointer.TakenTime = pointer.PressTime;
        return target;
    }

    /// <summary>Clicks on one spot belong together, even if the first has put something else there.</summary>
    private void CountClick(PointerEvent pointer, GameObject? target)
    {
        double now = world.Clock.ExactRealTime;
        bool isSameSpot = target == pointer.LastPressTarget
            || Vector2.Distance(pointer.PressPosition, pointer.Position) < DragThreshold;
        pointer.ClickCount = isSameSpot && now - pointer.PressTime < MultiClickSeconds ? pointer.ClickCount + 1 : 1;
        pointer.PressTime = now;
    }

    private void Drag(PointerEvent pointer)
    {
        if (pointer.Delta == Vector2.Zero || !pointer.DragTarget.Exists())
            return;

        if (!pointer.IsDragging)
        {
            if (pointer.UseDragThreshold && Vector2.Distance(pointer.PressPosition, pointer.Position) < DragThreshold)
                return;

            pointer.ForgetClicks();
            Send<IDragHandler>(pointer.DragTarget, pointer, static (handler, p) => handler.OnBeginDrag(p));
            pointer.IsDragging = true;
        }

        if (pointer.PressTarget != pointer.DragTarget)
            EndPress(pointer);

        Send<IDragHandler>(pointer.DragTarget, pointer, static (handler, p) => handler.OnDrag(p));
    }

    private static void Release(PointerEvent pointer)
    {
        var pressed = pointer.PressTarget;
        Send<IPointerUpHandler>(pressed, pointer, static (handler, p) => handler.OnPointerUp(p));
        if (pointer.EligibleForClick && pressed.Exists() && pressed == Handlers.Find<IPointerClickHandler>(pointer.Hit))
        {
            Send<IPointerClickHandler>(pressed, pointer, static (handler, p) => handler.OnPointerClick(p));
        }
        else if (pointer.IsDragging)
        {
            Send<IDropHandler>(Handlers.Find<IDropHandler>(pointer.Hit), pointer, static (handler, p) => handler.OnDrop(p));
        }

        pointer.PressTarget = null;
        EndPress(pointer);
        EndDrag(pointer);
        Hover(pointer, null);
    }

    private static void EndPress(PointerEvent pointer)
    {
        Send<IPointerUpHandler>(pointer.PressTarget, pointer, static (handler, p) => handler.OnPointerUp(p));
        pointer.EligibleForClick = false;
        pointer.PressTarget = null;
    }

    private static void EndDrag(PointerEvent pointer)
    {
        if (pointer.IsDragging)
            Send<IDragHandler>(pointer.DragTarget, pointer, static (handler, p) => handler.OnEndDrag(p));

        pointer.IsDragging = false;
        pointer.DragTarget = null;
    }

    private static void Hover(PointerEvent pointer, GameObject? hit)
    {
        var hovered = pointer.Hovered;
        while (hovered.Count > 0 && !Contains(hovered[0], hit))
        {
            var left = hovered[0];
            hovered.RemoveAt(0);
            Send<IPointerExitHandler>(left, pointer, static (handler, p) => handler.OnPointerExit(p));
        }

        var commonRoot = hovered.FirstOrDefault();
        int depth = 0;
        for (var entered = hit; entered.Exists() && entered != commonRoot; entered = entered.Transform.Parent?.GameObject)
        {
            hovered.Insert(depth++, entered);
            Send<IPointerEnterHandler>(entered, pointer, static (handler, p) => handler.OnPointerEnter(p));
        }
    }

    private static bool Contains(GameObject outer, GameObject? inner) =>
        outer.Exists() && inner.Exists() && inner.Transform.IsChildOf(outer.Transform);

    private static void Send<THandler>(GameObject? target, PointerEvent pointer, Action<THandler, PointerEvent> call) =>
        Handlers.Send(target, pointer, call);
}
