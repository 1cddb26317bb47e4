namespace ORV.Game.NPC;

/// <summary>
/// A generator with a blinking lamp. It starts when the player touches it, and a little later opens the fence's gate.
/// </summary>
public sealed class GeneratorControls : Component
{
    [ShaderInput] private const string BrightnessName = "_Multiplier";

    public bool IsOn;
    public float TimeToOpenGate = 3;

    /// <summary>The lamp's brightness; it repeats.</summary>
    public Curve LightCurve = Curve.Constant(1);
    public Renderer? Rend;
    public float Speed = 0.2f;

    private float _blink;
    private Animator? _animator;
    private Animator? _fenceAnimator;
    private GameObject? _gateCollider;

    public void SwitchOn()
    {
        if (IsOn)
            return;

        _animator?.SetBool("On", true);
        IsOn = true;
        StartRoutine(OpenGateDelayed());
    }

    protected override void Started()
    {
        _fenceAnimator = GameObject.Find("Fence_Gate")?.GetComponent<Animator>();
        _gateCollider = GameObject.Find("Gate_Collider");
        _animator = GetComponentInChildren<Animator>();
    }

    /// <summary>A battle cancels the wait and resets both animators; the gate must be open after it all the same.</summary>
    protected override void Enabled()
    {
        if (!IsOn || !_animator.Exists())
            return;

        _animator.SetBool("On", true);
        OpenGate();
    }

    protected override void LateUpdate()
    {
        if (!Rend.Exists() || !Rend.IsEnabled)
            return;

        _blink += World.Clock.DeltaTime * Speed;
        if (LightCurve.Duration > 0)
            _blink %= LightCurve.Duration;
        Rend.OwnMaterial.SetFloat(BrightnessName, LightCurve.Evaluate(_blink));
    }

    protected override void TriggerStayed(Collider other)
    {
        if (other.IsPlayer())
            SwitchOn();
    }

    private IEnumerator<Wait> OpenGateDelayed()
    {
        yield return Wait.Seconds(TimeToOpenGate);
        OpenGate();
    }

    private void OpenGate()
    {
        _fenceAnimator.OrNull()?.SetTrigger("Open");
        _gateCollider.OrNull()?.SetActive(false);
    }
}
