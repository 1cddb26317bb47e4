namespace ORV.Combat;

/// <summary>Flies in an arc to where its target stood, on game time, and is gone.</summary>
public sealed class ProjectileBehaviour : Component
{
    public float Duration = 0.3f;

    /// <summary>The share of the way at which it ends.</summary>
    public float TerminalDistance = 1;

    /// <summary>The height above its start, over the share of the way.</summary>
    public Curve BallisticHeightCurve = Curve.Constant(0);

    [Inject] private readonly UpdateManager _updateManager = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    private Vector3 _start;
    private Vector3 _target;
    private float? _startTime;

    /// <param name="hitEffect">Not shown by the flight: the target shows it, with the number.</param>
    public void Init(GameObject? hitEffect, Vector3 target)
    {
        (_start, _target, _startTime) = (Transform.Position, target, TimeManager.Time);
        Transform.LookAt(target);
        _updateManager.Subscribe(Fly, TriggerType.OncePerFrameGameTime);
        Fly(0);
    }

    protected override void Disabled()
    {
        if (_startTime is not null)
            _updateManager.Unsubscribe(Fly, TriggerType.OncePerFrameGameTime);
    }

    private void Fly(float delta)
    {
        float progress = (TimeManager.Time - _startTime!.Value) / Duration;
        Transform.Position =
            Maths.Lerp(_start, _target, progress) with { Y = _start.Y + BallisticHeightCurve.Evaluate(progress) };
        if (progress >= TerminalDistance)
            _instantiationService.DestroyInstance(GameObject);
    }
}
