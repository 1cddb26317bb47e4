namespace ORV.Combat;

/// <summary>
/// A fighter's way across the arena, on game time: straight, but around whoever stands in between. It takes as long as the
/// straight one. Holder and destination share a parent.
/// </summary>
internal sealed class FighterWalk
{
    private const float MaxStopDistance = 4;

    /// <summary>A step that ends at the stop distance has arrived, whatever the rounding.</summary>
    private const float Tolerance = 0.001f;

    /// <summary>Between the middles of two who pass each other.</summary>
    private const float RoomToPass = 1.1f;

    private Transform? _holder;
    private Transform? _destination;
    private CombatConfigurationModel _config = null!;
    private float _stopDistance;
    private float _untilDust;
    private float _length;
    private Vector3 _straight;
    private Vector3 _bend;

    public bool HasArrived => WayLeft <= Tolerance;

    private float WayLeft => _holder.Exists() && _destination.Exists()
        ? Vector3.Distance(_straight, _destination.LocalPosition) - _stopDistance
        : 0;

    /// <param name="bystanders">Where the others stand, beside the holder.</param>
    public void Start(
        Transform holder,
        Transform? destination,
        float stopDistance,
        CombatConfigurationModel config,
        IEnumerable<Vector3> bystanders)
    {
        (_holder, _destination, _config) = (holder, destination, config);
        _stopDistance = Math.Clamp(stopDistance, 0, MaxStopDistance);
        _untilDust = config.DustSpawnCooldown;
        _straight = holder.LocalPosition;
        _length = MathF.Max(WayLeft, Tolerance);
        _bend = HasArrived ? Vector3.Zero : FindBend(bystanders);
    }

    /// <returns>Whether it has come far enough for another puff of dust.</returns>
    public bool Step(bool jumps)
    {
        // Stopping short keeps the weapon's reach the same at every frame rate and speed.
        float step = MathF.Min(_config.Speed * TimeManager.DeltaTime, WayLeft);
        var goal = _destination!.LocalPosition;
        _straight = jumps ? goal : Maths.MoveTowards(_straight, goal, step);
        _holder!.LocalPosition = _straight + _bend * MathF.Sin(MathF.PI * Math.Clamp(WayLeft / _length, 0, 1));
        if ((_untilDust -= step) >= 0)
            return false;

        _untilDust = _config.DustSpawnCooldown;
        return true;
    }

    /// <summary>How far from the straight way its middle must lie: no farther than it takes to touch nobody.</summary>
    private Vector3 FindBend(IEnumerable<Vector3> bystanders)
    {
        var way = Vector3.Normalize(_destination!.LocalPosition - _straight);
        var side = new Vector3(-way.Z, 0, way.X);
        List<(float From, float To)> taken = [];
        foreach (var bystander in bystanders.Select(bystander => bystander - _straight))
        {
            float along = Vector3.Dot(bystander, way) / _length;
            if (along is <= 0.15f or >= 0.85f)
                continue;

            float beside = Vector3.Dot(bystander, side);
            float share = MathF.Sin(MathF.PI * along);
            taken.Add(((beside - RoomToPass) / share, (beside + RoomToPass) / share));
        }

        var bends = taken.SelectMany(gap => new[] { gap.From, gap.To }).Append(0);
        return side * bends.Where(bend => taken.TrueForAll(gap => bend <= gap.From || bend >= gap.To)).MinBy(MathF.Abs);
    }
}
