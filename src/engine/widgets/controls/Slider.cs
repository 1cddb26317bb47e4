namespace SceneEngine;

/// <summary>A number between two limits, shown as a bar; while it is interactable, a finger can set it.</summary>
public class Slider : Selectable, IDragHandler
{
    private const float GlideSeconds = 0.3f;
    private const float TrailDelay = 0.25f;
    private const float TrailSeconds = 0.4f;

    /// <summary>About a pixel. A bar that creeps by less in each frame would otherwise be on its way for ever.</summary>
    private const float LeastGlide = 0.002f;

    [Designer]
    private float _value;
    private Glide _shown;
    private Glide _trail;
    private bool _wasShown;
    private bool _isStale = true;

    public float MinValue { get; set => SetLimit(ref field, value); }

    public float MaxValue { get; set => SetLimit(ref field, value); } = 1;

    public bool WholeNumbers { get; set; }

    public float Value
    {
        get => _value;
        set
        {
            float before = _value;
            SetWithoutNotify(value);
            if (_value != before)
                OnValueChanged.Invoke(_value);
        }
    }

    public float NormalizedValue
    {
        get => MaxValue > MinValue ? (Value - MinValue) / (MaxValue - MinValue) : 0;
        set => Value = float.Lerp(MinValue, MaxValue, value);
    }

    public Signal<float> OnValueChanged { get; } = new();

    /// <summary>Lies over the whole way; the slider sets its fill amount.</summary>
    public Image? Fill { get; set; }

    /// <summary>Like <see cref="Fill"/>, but lingers after a loss.</summary>
    public Image? Trail { get; set; }

    /// <summary>Rides from the left edge of its parent to the right one.</summary>
    public RectTransform? Handle { get; set; }

    /// <summary>The bar eases to a new value instead of jumping there.</summary>
    public bool Glides { get; set; }

    public void SetWithoutNotify(float value)
    {
        value = float.IsNaN(value) ? MinValue : WholeNumbers ? MathF.Round(value, MidpointRounding.AwayFromZero) : value;
        _value = MathF.Max(MinValue, MathF.Min(value, MaxValue));
        _isStale = true;
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        OnDrag(pointer);
    }

    public void OnPotentialDrag(PointerEvent pointer) => pointer.UseDragThreshold = false;

    public void OnDrag(PointerEvent pointer)
    {
        if (IsUsable)
        {
            var way = Handle?.Parent as RectTransform ?? Fill?.RectTransform ?? RectTransform;
            NormalizedValue = (way.ScreenToLocal(pointer.Position).X - way.Rect.X) / way.Rect.Width;
        }
    }

    protected override void Enabled()
    {
        base.Enabled();
        _wasShown = false;
        _isStale = true;
    }

    protected override void LateUpdate()
    {
        bool changed = _isStale;
        if (_isStale)
            Aim(NormalizedValue);

        if (_shown.Advance(World) | _trail.Advance(World) || changed)
            Show();
    }

    private void SetLimit(ref float limit, float value)
    {
        limit = value;
        Value = _value;
    }

    private void Aim(float share)
    {
        if (Glides && _wasShown && !IsPressed && MathF.Abs(share - _shown.Value) > LeastGlide)
        {
            _shown.Start(share, GlideSeconds, Ease.OutCubic);
        }
        else
        {
            _shown.Jump(share);
        }

        if (_wasShown && Trail.Exists() && Trail.IsActiveAndEnabled && share < _trail.Value - LeastGlide)
        {
            _trail.Start(share, TrailSeconds, Ease.OutCubic, TrailDelay);
        }
        else
        {
            _trail.Jump(share);
        }

        (_wasShown, _isStale) = (true, false);
    }

    private void Show()
    {
        Fill?.FillAmount = _shown.Value;
        Trail?.FillAmount = _trail.IsMoving ? _trail.Value : 0;
        Handle?.Anchor = Handle.Anchor.Pin(0, _shown.Value);
    }
}
