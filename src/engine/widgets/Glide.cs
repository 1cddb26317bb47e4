namespace SceneEngine;

/// <summary>A number on its way to a target, for widgets that move by themselves.</summary>
internal struct Glide
{
    private float _from;
    private float _seconds;
    private float _elapsed;
    private Ease _ease;

    public float Target { readonly get; private set; }

    public readonly bool IsMoving => _elapsed < _seconds;

    public readonly float Value => IsMoving ? float.Lerp(_from, Target, _ease.At(_elapsed / _seconds)) : Target;

    public void Jump(float value) => this = new Glide { Target = value };

    public void Start(float target, float seconds, Ease ease, float delay = 0)
    {
        if (target != Target)
            this = new Glide { _from = Value, Target = target, _seconds = seconds, _elapsed = -delay, _ease = ease };
    }

    /// <summary>Moves on in real time, since screens also show while the engine's clock stands still. False at rest.</summary>
    public bool Advance(World world)
    {
        if (!IsMoving)
            return false;

        _elapsed += world.Clock.RealDeltaTime;
        world.Widgets.ReportMotion();
        return true;
    }
}
