using ORV.Extensions;
using ORV.Msgs.Ui;

namespace ORV.Game.Pathfinding;

/// <summary>Walks a figure of a stage along a path, on the ground and by the game's clock.</summary>
public class PathfindingAgent : Component
{
    private const float ArrivalDistance = 0.01f;
    private const float ApproachDistance = 1;
    private const float ApproachSpeedShare = 0.5f;
    private const float LargestSpeedChangePerFrame = 0.25f;

    public float HungerSpeedModificator = 1;

    /// <summary>The player's is the walking speed of their attributes.</summary>
    public float MovementSpeed = 4;
    public float Accleration = 6;
    public float TurnSpeed = 5;
    public bool IsPlayer;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly PathfindingService? _pathfindingService = null;

    /// <summary>The points after the next, nearest first.</summary>
    private readonly List<Vector3> _path = [];
    private Action<List<Vector3>>? _pathFound;
    private Vector3 _nextTargetPosition;
    private bool _hasTarget;
    private bool _lastNodeApproaching;

    [Transient]
    public float CurrentMovementSpeed { get; private set; }

    [Inject]
    public void AfterInject() => UpdatePlayerPosition();

    /// <summary>Where it was last sent.</summary>
    [Transient]
    public Vector2 Destination { get; private set; }

    /// <summary>Something has held it up since it was last sent anywhere.</summary>
    [Transient]
    public bool WasStopped { get; private set; }

    /// <summary>On a way with corners, before its last stretch.</summary>
    public bool IsGoingRound => _hasTarget && _path.Count > 0;

    public bool HasTarget() => _hasTarget;

    public bool IsCollision(float x, float z) => _pathfindingService?.IsCollision(new Vector2(x, z)) ?? false;

    /// <summary>Where there is no way, it only finishes the stretch that it is on.</summary>
    public void GotoPosition(float x, float z)
    {
        _lastNodeApproaching = false;
        WasStopped = false;
        Destination = new Vector2(x, z);
        if (_pathfindingService?.IsInitialized() != true)
            return;

        _path.Clear();
        _pathfindingService.FindPathAsync(Transform.Position.XZ, Destination, _path, _pathFound ??= PathFound);
    }

    /// <summary>For a walk that is under way while something new is put in its way.</summary>
    public void FindWayAnew()
    {
        if (!_hasTarget)
            return;

        _hasTarget = false;
        GotoPosition(Destination.X, Destination.Y);
    }

    /// <summary>Straight there, also into a blocked cell: the last step up to a thing.</summary>
    public void StepTo(Vector2 spot)
    {
        WasStopped = false;
        Destination = spot;
        _path.Clear();
        _path.Add(new Vector3(spot.X, _pathfindingService?.GetTerrainHeight(spot.X, spot.Y) ?? Transform.Position.Y, spot.Y));
        GotoNextPathNode();
    }

    /// <summary>For the player it also lifts the finger, which would otherwise send them on at once.</summary>
    public virtual void StopMovement()
    {
        if (IsPlayer)
            _messageBroker.Pub(new UiPointerEvent(UiPointerEvent.EventType.Up));
        _hasTarget = false;
        WasStopped = true;
        UpdatePlayerPosition();
    }

    protected override void Update()
    {
        if (!TimeManager.IsPaused && _hasTarget && DistanceToNextPoint() < ArrivalDistance)
        {
            _hasTarget = false;
            GotoNextPathNode();
        }

        if (TimeManager.IsPaused || !_hasTarget)
        {
            CurrentMovementSpeed = 0;
            return;
        }

        ChangeSpeed(TimeManager.DeltaTime);
        Transform.TurnTowards(_nextTargetPosition, TimeManager.DeltaTime * TurnSpeed);
        Move(TimeManager.DeltaTime);
    }

    /// <summary>Or whoever animates the figure would have it run on the spot.</summary>
    protected override void Disabled() => CurrentMovementSpeed = 0;

    private void PathFound(List<Vector3> path)
    {
        if (path.Count > 1)
            path.RemoveAt(0);
        GotoNextPathNode();
    }

    private void GotoNextPathNode()
    {
        if (_path.Count > 0)
        {
            (_nextTargetPosition, _hasTarget, _lastNodeApproaching) = (_path[0], true, _path.Count == 1);
            _path.RemoveAt(0);
        }

        UpdatePlayerPosition();
    }

    private void UpdatePlayerPosition()
    {
        if (!IsPlayer)
            return;

        var stage = _modelCache.Get<ActiveStageModel>();
        stage.CharacterPosition = Transform.Position;
        _messageBroker.Pub(stage);
        MovementSpeed = _modelCache.Get<CharacterModel>().AttributeCurrent.WalkingSpeed;
    }

    private float DistanceToNextPoint() => Vector3.Distance(Transform.Position, _nextTargetPosition);

    private void ChangeSpeed(float seconds)
    {
        var (speed, top) = (CurrentMovementSpeed, MovementSpeed * HungerSpeedModificator);
        CurrentMovementSpeed = _lastNodeApproaching && DistanceToNextPoint() < ApproachDistance
            ? Maths.MoveTowards(speed, MovementSpeed * ApproachSpeedShare, Accleration * seconds)
            : Maths.MoveTowards(speed, MathF.Min(speed + Accleration * seconds, top), LargestSpeedChangePerFrame);
    }

    private void Move(float seconds)
    {
        var position = Maths.MoveTowards(Transform.Position, _nextTargetPosition, CurrentMovementSpeed * seconds);
        Transform.Position = position with { Y = _pathfindingService!.GetTerrainHeight(position.X, position.Z) };
    }
}
