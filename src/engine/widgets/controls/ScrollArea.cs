namespace SceneEngine;

/// <summary>Moves content that is larger than its viewport: by dragging, with inertia and soft ends, and by the wheel.</summary>
public class ScrollArea : WidgetComponent, IDragHandler, IScrollHandler, IContentSize
{
    private const float SpeedKeptPerSecond = 0.1f;
    private const float RestSpeed = 8;
    private const float SpringRate = 14;
    private const float OverscrollGive = 0.4f;
    private const float VelocitySmoothing = 20;
    private const float UnitsPerNotch = 120;
    private const float WheelRate = 20;

    private bool _isDragged;
    private Vector2 _gripToOffset;
    private Vector2 _wheelWay;
    private (Vector2 Offset, Vector2 Slack)? _reported;

    /// <summary>What is moved; a child of the viewport.</summary>
    public RectTransform? Content { get; set; }

    /// <summary>The window on the content, usually with a <see cref="ClipArea"/>; none stands for this widget.</summary>
    public RectTransform? Viewport { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Follows the vertical axis unless it is horizontal itself; hidden while everything is in view.</summary>
    public Scrollbar? Scrollbar { get; set; }

    /// <summary>Carries <see cref="NormalizedPosition"/>; raised late in a frame if the content moved or changed size.</summary>
    public Signal<Vector2> OnValueChanged { get; } = new();

    /// <summary>Of the content, in canvas units a second.</summary>
    [Transient]
    public Vector2 Velocity { get; set; }

    /// <summary>From 0 at the left and the bottom to 1 at the right and the top.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            (var lowest, var slack) = Range();
            var share = Vector2.One - ((Content?.Offset ?? lowest) - lowest) / slack;
            return new Vector2(slack.X > 0 ? share.X : 0, slack.Y > 0 ? share.Y : 1);
        }
        set
        {
            (var lowest, var slack) = Range();
            StopMovement();
            MoveTo(lowest + (Vector2.One - value) * slack);
        }
    }

    public float HorizontalPosition
    {
        get => NormalizedPosition.X;
        set => NormalizedPosition = NormalizedPosition with { X = value };
    }

    /// <summary>1 is the top.</summary>
    public float VerticalPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    /// <summary>Content that fits stays put under the finger, and does not look as if it could be moved.</summary>
    public bool CanScroll => Range().Slack * FreeAxes != Vector2.Zero;

    public float PreferredWidth => Content?.WantedWidth ?? 0;

    private RectTransform View => Viewport ?? RectTransform;

    private Vector2 FreeAxes => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    public float PreferredHeight(float width) => Content?.WantedHeight(width) ?? 0;

    public void StopMovement() => Velocity = _wheelWay = Vector2.Zero;

    public void OnPotentialDrag(PointerEvent pointer) => StopMovement();

    public void OnBeginDrag(PointerEvent pointer)
    {
        _isDragged = true;
        _gripToOffset = (Content?.Offset ?? Vector2.Zero) - View.ScreenToLocal(pointer.Position - pointer.Delta);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!CanScroll)
            return;

        var wanted = View.ScreenToLocal(pointer.Position) + _gripToOffset;
        MoveTo(Vector2.Lerp(Clamp(wanted), wanted, OverscrollGive));
    }

    public void OnEndDrag(PointerEvent pointer) => _isDragged = false;

    public void OnScroll(float notches)
    {
        Velocity = Vector2.Zero;
        _wheelWay += (Vertical ? -Vector2.UnitY : Vector2.UnitX) * notches * UnitsPerNotch;
    }

    protected override void Enabled() => Scrollbar?.OnValueChanged.AddListener(FollowScrollbar);

    protected override void Disabled()
    {
        Scrollbar?.OnValueChanged.RemoveListener(FollowScrollbar);
        _isDragged = false;
        StopMovement();
    }

    protected override void LateUpdate()
    {
        if (!Content.Exists())
            return;

        float seconds = World.Clock.RealDeltaTime;
        if (!_isDragged)
        {
            Coast(Content.Offset, seconds);
        }
        else if (seconds > 0 && _reported is { } last)
        {
            Velocity = Vector2.Lerp(Velocity, (Content.Offset - last.Offset) / seconds, Share(VelocitySmoothing, seconds));
        }

        Report((Content.Offset, Range().Slack));
    }

    /// <summary>The share of the remaining way that is covered in this time at this rate.</summary>
    private static float Share(float rate, float seconds) => 1 - MathF.Exp(-rate * seconds);

    private void Coast(Vector2 offset, float seconds)
    {
        var wheelStep = _wheelWay.Length() < 1 ? _wheelWay : _wheelWay * Share(WheelRate, seconds);
        _wheelWay -= wheelStep;
        offset = wheelStep == Vector2.Zero ? offset + Velocity * seconds : Clamp(offset + wheelStep);

        var overshoot = (offset - Clamp(offset)) * FreeAxes;
        float spring = overshoot == Vector2.Zero ? 0 : Share(SpringRate, seconds);
        Velocity *= MathF.Pow(SpeedKeptPerSecond, seconds) * (1 - spring) * (1 - spring);
        if (Velocity.Length() < RestSpeed)
            Velocity = Vector2.Zero;

        MoveTo(overshoot.Length() < 0.5f ? Clamp(offset) : offset - overshoot * spring);
    }

    private void Report((Vector2 Offset, Vector2 Slack) now)
    {
        if (_reported == now)
            return;

        _reported = now;
        World.Widgets.ReportMotion();
        if (Scrollbar.Exists())
        {
            int axis = Scrollbar.IsHorizontal ? 0 : 1;
            float length = View.Rect.Size[axis];
            Scrollbar.GameObject.SetActive(now.Slack[axis] > 0.5f);
            Scrollbar.Show(NormalizedPosition[axis], length / (length + now.Slack[axis]));
        }

        OnValueChanged.Invoke(NormalizedPosition);
    }

    private void FollowScrollbar(float value) =>
        NormalizedPosition = NormalizedPosition.WithElement(Scrollbar!.IsHorizontal ? 0 : 1, value);

    private void MoveTo(Vector2 offset) =>
        Content?.Offset = new Vector2(Horizontal ? offset.X : Content.Offset.X, Vertical ? offset.Y : Content.Offset.Y);

    private Vector2 Clamp(Vector2 offset)
    {
        (var lowest, var slack) = Range();
        return Vector2.Clamp(offset, lowest, lowest + slack);
    }

    /// <summary>The lowest offset that the content may rest at, and how much higher it may be.</summary>
    private (Vector2 Lowest, Vector2 Slack) Range()
    {
        if (!Content.Exists())
            return default;

        Content.RebuildLayout();
        var view = View.Rect;
        var content = Content.Rect.Bounding(
            Matrix3x2.CreateScale(Content.LocalScale.AsVector2()) * Matrix3x2.CreateTranslation(Content.AnchorPoint));

        // Content that is smaller than the viewport rests where its pivot says.
        var spare = Vector2.Max(view.Size - content.Size, Vector2.Zero);
        var lowest = view.Max - spare * (Vector2.One - Content.Pivot) - content.Max;
        return (lowest, Vector2.Max(content.Size - view.Size, Vector2.Zero));
    }
}
