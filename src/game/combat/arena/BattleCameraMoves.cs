namespace ORV.Combat;

/// <summary>What the rig below which the battle camera hangs does on top of the camera's own animation.</summary>
internal sealed class BattleCameraMoves
{
    private const string ShakeFlag = "cam_shake";
    private const string FocusFlag = "cam_focus_zoom";
    private const float FocusDistance = 2;

    [Inject] private readonly FeatureFlagService _featureFlagService = null!;

    private CombatManager _manager = null!;
    private Transform _rig = null!;
    private (Vector3 Position, Quaternion Rotation) _rest;
    private Routine? _move;

    /// <summary>
    /// Every move starts from and returns to the one pose noted here, so that moves which overlap leave no trace.
    /// </summary>
    public void Setup(CombatManager manager)
    {
        _manager = manager;
        _rig = manager.CombatCamera.Transform.Parent!;
        _rest = (_rig.LocalPosition, _rig.LocalRotation);
    }

    public void Shake() => Play(ShakeFlag, Shaking(_manager.CombatModel.CurrentAction is { HasCrit: true } ? 2 : 1));

    public void FocusOn(Transform actor) => Play(FocusFlag, Focusing(actor));

    private void Play(string flag, IEnumerator<Wait> move)
    {
        if (!_featureFlagService.IsEnabled(flag))
            return;

        _move?.Stop();
        Rest();
        _move = _manager.StartRoutine(move);
    }

    /// <summary>At full strength for three quarters of its real time, then fading.</summary>
    private IEnumerator<Wait> Shaking(float strength)
    {
        float duration = _manager.CameraShakeDuration * strength;
        for (float elapsed = 0; elapsed < duration;)
        {
            elapsed += _manager.World.Clock.RealDeltaTime;
            float reach = (1 - Maths.Clamp01(4 * elapsed / duration - 3)) * _manager.CameraShakeMagnitude * strength;
            _rig.LocalPosition = _rest.Position + reach * new Vector3(Jitter(), Jitter(), Jitter());
            yield return Wait.NextFrame;
        }

        Rest();

        static float Jitter() => 2 * RandomStream.Shared.NextValue() - 1;
    }

    private IEnumerator<Wait> Focusing(Transform actor)
    {
        _rig.LookAt(actor.Position);
        if (Vector3.Distance(_rig.Position, actor.Position) > FocusDistance)
            _rig.Position = Vector3.Lerp(_rig.Position, actor.Position - Vector3.UnitZ * FocusDistance, 0.5f);

        yield return Wait.NextFrame;
        Rest();
    }

    private void Rest() => (_rig.LocalPosition, _rig.LocalRotation) = _rest;
}
