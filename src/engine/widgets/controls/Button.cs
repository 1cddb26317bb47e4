namespace SceneEngine;

/// <summary>Raises an event when tapped; what stands on it sinks while pressed and turns grey while disabled.</summary>
public class Button : Selectable, IPointerClickHandler, IPaintEffect
{
    private const float PressSeconds = 0.08f;
    private const float ReleaseSeconds = 0.16f;
    private const float DisabledIconOpacity = 0.35f;

    private Glide _depth;

    public Signal OnClick { get; } = new();

    /// <summary>Takes every click of a quick series. For all other buttons, a double-click is one click.</summary>
    public bool Repeats { get; set; }

    /// <summary>It closes what it stands on, or leads back from there. Escape presses the front-most of these.</summary>
    public bool IsWayOut { get; set; }

    /// <summary>It has a price or takes something away. Where it has just come under the hand, it waits until it can be read.</summary>
    public bool IsToBeRead { get; set; }

    /// <summary>How far the children sink under a finger.</summary>
    public float PressDepth { get; set; }

    /// <summary>Fades while the button is disabled.</summary>
    public Graphic? Icon { get; set; }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable)
            OnClick.Invoke();
    }

    void IPaintEffect.ApplyToChildren(ref PaintState state)
    {
        state.ToScreen = Matrix3x2.CreateTranslation(0, -_depth.Value) * state.ToScreen;
        state.Greyscale = Interactable || !Face.Exists() ? state.Greyscale : 1;
    }

    protected override void LateUpdate() => _depth.Advance(World);

    protected override void Disabled()
    {
        base.Disabled();
        _depth.Jump(0);
    }

    protected override void ShowState()
    {
        base.ShowState();
        if (IsPressed)
        {
            _depth.Start(PressDepth, PressSeconds, Ease.OutCubic);
        }
        else
        {
            _depth.Start(0, ReleaseSeconds, Ease.OutBack);
        }

        if (Icon.Exists())
            Icon.StateTint = Color.White with { A = Interactable ? 1 : DisabledIconOpacity };
    }
}
