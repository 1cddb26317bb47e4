namespace ORV.Combat;

/// <summary>A fighter's straight way across the arena, on game time. Holder and destination share a parent.</summary>
internal sealed class FighterWalk
{
    private const float MaxStopDistance = 4;

    /// <summary>A step that ends at the stop distance has arrived, whatever the rounding.</summary>
    private const float Tolerance = 0.001f;

    private Transform? _holder;
    private Transform? _destination;
    private CombatConfigurationModel _config = null!;
    private float _stopDistance;
    private float _untilDust;

    public bool HasArrived => WayLeft <= Tolerance;

    private float WayLeft => _holder.Exists() && _destination.Exists()
        ? Vector3.Distance(_holder.LocalPosition, _destination.LocalPosition) - _stopDistance
        : 0;

    public void Start(Transform holder, Transform? destination, float stopDistance, CombatConfigurationModel config)
    {
        (_holder, _destination, _config) = (holder, destination, config);
        _stopDistance = Math.Clamp(stopDistance, 0, MaxStopDistance);
        _untilDust = config.DustSpawnCooldown;
    }

    /// <returns>Whether it has come far enough for another puff of dust.</returns>
    public bool Step(bool jumps)
    {
        // Stopping short keeps the weapon's reach the same at every frame rate and speed.
        float step = MathF.Min(_config.Speed * TimeManager.DeltaTime, WayLeft);
        var goal = _destination!.LocalPosition;
        _holder!.LocalPosition = jumps ? goal : Maths.MoveTowards(_holder.LocalPosition, goal, step);
        if ((_untilDust -= step) >= 0)
            return false;

        _untilDust = _config.DustSpawnCooldown;
        return true;
    }
}
