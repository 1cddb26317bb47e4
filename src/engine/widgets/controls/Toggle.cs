/*
 * Keeps an on/off state in step with a fading checkmark and an optional group. Taps, the property
 * and the silent setter all end in Set, which stores the state, starts the fade and lets the group
 * act before listeners are told. LateUpdate then carries the fade on.
 */
namespace SceneEngine;

/// <summary>A switch that a tap turns on and off; its checkmark fades and stays active.</summary>
public class Toggle : Selectable, IPointerClickHandler
{
    private const float FadeSeconds = 0.1f;

    [Designer]
    private bool _isOn;
    private Glide _opacity;

    public bool IsOn
    {
        get => _isOn;
        set => Set(value, notify: true);
    }

    public Signal<bool> OnValueChanged { get; } = new();

    public Graphic? Checkmark { get; set; }

    public ToggleGroup? Group
    {
        get;
        set
        {
            // Leaves the old group first; an inactive toggle joins the new one only in Enabled,
            // which keeps it from being listed twice.
            field?.Remove(this);
            field = value;
            if (IsActiveAndEnabled)
                field?.Add(this);
        }
    }

    public void SetWithoutNotify(bool isOn) => Set(isOn, notify: false);

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        bool mustStayOn = IsOn && Group.Exists() && !Group.AllowSwitchOff;
        if (IsUsable && !mustStayOn)
            IsOn = !IsOn;
    }

    protected override void Enabled()
    {
        base.Enabled();
        Group?.Add(this);
        // Jumping skips the fade when the toggle appears, so the checkmark has to be shown here.
        _opacity.Jump(IsOn ? 1 : 0);
        ShowCheckmark();
    }

    protected override void Disabled()
    {
        base.Disabled();
        Group?.Remove(this);
    }

    protected override void LateUpdate()
    {
        if (_opacity.Advance(World))
            ShowCheckmark();
    }

    private void Set(bool isOn, bool notify)
    {
        if (_isOn == isOn)
            return;

        // Stored before the group acts, so listeners of the toggles being switched off already see
        // this one on.
        _isOn = isOn;
        _opacity.Start(isOn ? 1 : 0, FadeSeconds, Ease.OutCubic);
        if (isOn && IsActiveAndEnabled)
            Group?.SwitchOffAllBut(this, notify);

        if (notify)
            OnValueChanged.Invoke(isOn);
    }

    private void ShowCheckmark()
    {
        if (Checkmark.Exists())
            Checkmark.StateTint = Color.White with { A = _opacity.Value };
    }
}
