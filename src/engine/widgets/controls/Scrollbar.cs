namespace SceneEngine;

/// <summary>Shows which part of a scroll area is in view, and moves it when dragged.</summary>
public class Scrollbar : Selectable, IDragHandler
{
    private const float ShortestHandle = 48;

    private float _value;
    private float _grip;

    /// <summary>From 0 at the bottom or left to 1 at the top or right.</summary>
    public float Value
    {
        get => _value;
        set
        {
            float before = _value;
            Show(value, Size);
            if (_value != before)
                OnValueChanged.Invoke(_value);
        }
    }

    /// <summary>The share of the content that is in view.</summary>
    public float Size { get; private set; } = 1;

    public bool IsHorizontal { get; set; }

    /// <summary>A stretched child; the bar sets its anchors.</summary>
    public RectTransform? Handle { get; set; }

    public Signal<float> OnValueChanged { get; } = new();

    private int Axis => IsHorizontal ? 0 : 1;

    private float Length => MathF.Max(1, RectTransform.Rect.Size[Axis]);

    private float HandleShare => MathF.Min(1, MathF.Max(Size, ShortestHandle / Length));

    private float HandleStart => Value * (1 - HandleShare);

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        float grip = ShareAt(pointer) - HandleStart;
        _grip = grip >= 0 && grip <= HandleShare ? grip : HandleShare / 2;
        OnDrag(pointer);
    }

    public void OnPotentialDrag(PointerEvent pointer) => pointer.UseDragThreshold = false;

    public void OnDrag(PointerEvent pointer)
    {
        if (IsUsable && HandleShare < 1)
            Value = (ShareAt(pointer) - _grip) / (1 - HandleShare);
    }

    /// <summary>Moves and sizes the handle without raising the event.</summary>
    public void Show(float value, float size)
    {
        (_value, Size) = (Math.Clamp(value, 0, 1), size);
        Handle?.Anchor = new Anchor(
            Vector2.Zero.WithElement(Axis, HandleStart), Vector2.One.WithElement(Axis, HandleStart + HandleShare));
    }

    private float ShareAt(PointerEvent pointer) =>
        (RectTransform.ScreenToLocal(pointer.Position) - RectTransform.Rect.Min)[Axis] / Length;
}
