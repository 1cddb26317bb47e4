namespace ORV.Combat;

/// <summary>Stands between the battle camera and its guide, and goes as near as those who fight leave room for.</summary>
/// <remarks>Its own parent is the guide, which jumps for a close shot; there the camera needs no help.</remarks>
public sealed class StepsCloser : Component
{
    /// <summary>
    /// At the height around which the picture grows, so that heads stay below the queue and feet above the buttons.
    /// </summary>
    private const float PivotHeight = 1.2f;

    /// <summary>Half a fighter's length, with some air, for one of ordinary size.</summary>
    private const float HalfLength = 1.1f;

    /// <summary>What an enemy winds up for, over its health.</summary>
    private const float SignHeight = 0.35f;

    private const float Tolerance = 0.001f;

    /// <summary>How long those who have fallen keep their place: the blow must land, and their last numbers rise.</summary>
    private const float Farewell = 3;

    /// <summary>The parts of the picture's half width and half height that the HUD leaves to fighters.</summary>
    private static readonly Vector2 Room = new(0.9f, 0.6f);

    public Camera Camera = null!;

    /// <summary>The share of its usual distance from which it shows two fighters.</summary>
    public float Nearest = 2 / 3f;

    /// <summary>About how long it takes to find a new place when somebody has come or fallen.</summary>
    public float Seconds = 0.8f;

    [Inject] private readonly ModelCache _modelCache = null!;

    private readonly Vector3[] _edges = new Vector3[3];
    private Vector3 _usualPlace;
    private Vector3 _forward;
    private Vector3 _way;
    private bool _isPlaced;
    private float _secondsWithRoom;

    private CombatModel Combat => _modelCache.Get<CombatModel>();

    protected override void Created()
    {
        var view = Camera.Transform;
        _usualPlace = view.LocalPosition;
        _forward = Vector3.Transform(Vector3.UnitZ, view.LocalRotation);
        var up = Vector3.Transform(Vector3.UnitY, view.LocalRotation);
        var reach = MathF.Tan(float.DegreesToRadians(Camera.FieldOfView) / 2) * Room
            * new Vector2(Canvas.ReferenceSize.X / Canvas.ReferenceSize.Y, 1);
        (_edges[0], _edges[1], _edges[2]) =
            (reach.X * _forward - Vector3.UnitX, reach.X * _forward + Vector3.UnitX, reach.Y * _forward - up);
    }

    protected override void Update()
    {
        var goal = Combat.BattleEnded ? Vector3.Zero : FindWay();
        bool hasRoom = goal.Length() > _way.Length() + Tolerance;
        _secondsWithRoom = hasRoom ? _secondsWithRoom + World.Clock.DeltaTime : 0;
        if (_isPlaced && hasRoom && _secondsWithRoom < Farewell)
            goal = _way;

        bool hasArrived = !_isPlaced || Vector3.Distance(_way, goal) < Tolerance;
        _way = hasArrived ? goal : Vector3.Lerp(_way, goal, 1 - MathF.Exp(-3 * World.Clock.RealDeltaTime / Seconds));
        _isPlaced = true;
        bool isCloseShot = !Combat.BattleEnded && Transform.Parent!.LocalPosition.Length() > Tolerance;
        MoveTo(isCloseShot ? Vector3.Zero : _way);
    }

    private static bool Fights(CombatParticipant fighter) =>
        fighter is { IsAliveAndParticipating: true, ParticipantBehaviour.BattleLocation: not null };

    /// <summary>The fog, which is measured from the camera, stays where it hangs.</summary>
    private void MoveTo(Vector3 place)
    {
        var fog = World.Rendering.Fog;
        float nearer = Vector3.Dot(place - Transform.LocalPosition, _forward);
        (fog.Start, fog.End) = (fog.Start - nearer, fog.End - nearer);
        Transform.LocalPosition = place;
    }

    /// <summary>From the usual place towards the middle of those who fight.</summary>
    private Vector3 FindWay()
    {
        float left = float.MaxValue;
        float right = float.MinValue;
        foreach (var fighter in Combat.Participants)
        {
            if (!Fights(fighter))
                continue;

            float at = fighter.ParticipantBehaviour.BattleLocation!.LocalPosition.X;
            (left, right) = (MathF.Min(left, at), MathF.Max(right, at));
        }

        if (left > right)
            return Vector3.Zero;

        Vector3 pivot = new((left + right) / 2, PivotHeight, 0);
        float share = Nearest;
        foreach (var fighter in Combat.Participants)
        {
            if (Fights(fighter))
                share = MathF.Max(share, ShareFor(fighter.ParticipantBehaviour, pivot));
        }

        return (pivot - _usualPlace) * (1 - MathF.Min(share, 1));
    }

    /// <summary>The share of the usual distance at which a fighter just touches an edge of the room that it has.</summary>
    private float ShareFor(ParticipantBehaviour fighter, Vector3 pivot)
    {
        float height = fighter.StatusViewYOffset + (fighter.IsPlayerParty ? 0 : SignHeight);
        var head = fighter.BattleLocation!.LocalPosition + height * Vector3.UnitY - pivot;
        var half = HalfLength * fighter.Transform.LocalScale.X * Vector3.UnitX;
        return MathF.Max(
            Touch(_edges[2], head),
            MathF.Max(Touch(_edges[0], head + half), Touch(_edges[1], head - half)));

        float Touch(Vector3 edge, Vector3 point) => -Vector3.Dot(edge, point) / Vector3.Dot(edge, pivot - _usualPlace);
    }
}
