namespace SceneEngine;

/// <summary>A control that a finger can press; it shows on its face whether it is pressed or disabled.</summary>
public abstract class Selectable : WidgetComponent,
    IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler, ISelectHandler, IPaintEffect
{
    private const float Highlight = 0.09f;

    private static readonly Color PressedTint = new(0.86f, 0.86f, 0.86f, 1);

    private bool _isDown;
    private bool _hasLeft;

    /// <summary>A control that is not interactable still catches fingers, and ignores them.</summary>
    public virtual bool Interactable { get; set => SetState(ref field, value); } = true;

    /// <summary>The image that shows the state; none for a control that shows no state.</summary>
    public Image? Face { get; set; }

    /// <summary>Without one, the pressed face darkens.</summary>
    public Sprite? PressedSprite { get; set; }

    /// <summary>Without one, the disabled face turns grey.</summary>
    public Sprite? DisabledSprite { get; set; }

    public bool IsPressed => _isDown && !_hasLeft && Interactable;

    /// <summary>True if it is switched on and interactable, and no group around it says otherwise.</summary>
    public bool IsUsable => IsActiveAndEnabled && Interactable && GroupsAllowUse();

    /// <summary>True while the mouse is over it and could use it.</summary>
    public bool IsHighlighted { get; internal set; }

    /// <summary>A backdrop that closes a popup is a control too, but nothing that the player aims at.</summary>
    internal bool InvitesCursor => IsUsable && !Fills(share: 0.6f);

    // A picture on a large face would wash out.
    void IPaintEffect.Apply(ref PaintState state) =>
        state.Brightening = IsHighlighted && !IsPressed && !Fills(share: 0.5f) ? Highlight : state.Brightening;

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (IsUsable)
        {
            _hasLeft = false;
            SetState(ref _isDown, true);
            World.Events.Select(GameObject);
        }
    }

    public virtual void OnPointerUp(PointerEvent pointer) => SetState(ref _isDown, false);

    public virtual void OnPointerEnter(PointerEvent pointer) => SetState(ref _hasLeft, false);

    public virtual void OnPointerExit(PointerEvent pointer) => SetState(ref _hasLeft, true);

    public virtual void OnSelect()
    {
    }

    public virtual void OnDeselect()
    {
    }

    protected override void Enabled() => ShowState();

    protected override void Disabled()
    {
        SetState(ref _isDown, false);
        if (World.Events.Selected == GameObject)
            World.Events.Select(null);
    }

    protected virtual void ShowState()
    {
        if (Face.Exists())
        {
            Face.StateSprite = !Interactable ? DisabledSprite : IsPressed ? PressedSprite : null;
            Face.StateTint = IsPressed && !PressedSprite.Exists() ? PressedTint : Color.White;
            Face.IsStateGrey = !Interactable && !DisabledSprite.Exists();
        }
    }

    private void SetState(ref bool storage, bool value)
    {
        storage = value;
        ShowState();
    }

    private bool GroupsAllowUse()
    {
        for (var place = Transform; place is not null; place = place.Parent)
        {
            if (place.GetComponent<CanvasGroup>() is { IsEnabled: true, Interactable: false })
                return false;
        }

        return true;
    }

    private bool Fills(float share)
    {
        var part = RectTransform.ScreenRect.Size / World.ScreenSize;
        return MathF.Min(part.X, part.Y) > share;
    }
}
