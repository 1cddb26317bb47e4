namespace SceneEngine;

/// <summary>A number on its way to a target, for widgets that move by themselves.</summary>
internal struct Glide
{
    private float _from;
    private float _seconds;
    private float _elapsed;
    private Func<float, float>? _easing;

    public float Target { readonly get; private set; }

    public readonly bool IsMoving => _elapsed < _seconds;

    public readonly float Value => IsMoving ? float.Lerp(_from, Target, _easing!(MathF.Max(0, _elapsed) / _seconds)) : Target;

    public static float EaseIn(float t) => t * t;

    public static float EaseOut(float t) => 1 - MathF.Pow(1 - t, 3);

    public static float BackOut(float t) => 1 + 2.70158f * MathF.Pow(t - 1, 3) + 1.70158f * MathF.Pow(t - 1, 2);

    public void Jump(float value) => this = new Glide { Target = value };

    public void Start(float target, float seconds, Func<float, float> easing, float delay = 0)
    {
        if (target != Target)
        {
            this = new Glide { _from = Value, Target = target, _seconds = seconds, _elapsed = -delay, _easing = easing };
        }
    }

    /// <summary>Moves on in real time, since screens also show while the engine's clock stands still. False at rest.</summary>
    public bool Advance(World world)
    {
        if (!IsMoving)
        {
            return false;
        }

        _elapsed += world.Clock.RealDeltaTime;
        world.Widgets.ReportMotion();
        return true;
    }
}
