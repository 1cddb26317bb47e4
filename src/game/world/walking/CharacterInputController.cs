using ORV.Common;
using ORV.Game.Pathfinding;
using ORV.Msgs.Ui;

namespace ORV.Controller;

/// <summary>Sends the player to where a finger touches the ground, and keeps their legs in step with their speed.</summary>
[Order(BeforeTheWalkers)]
public sealed class CharacterInputController : Component
{
    private const int BeforeTheWalkers = -1;

    /// <summary>A held finger aims anew when the counter of frames has passed this: every thirteenth frame.</summary>
    private const float Interval = 0.25f;
    private const float CountPerFrame = 0.02f;
    private const float SpeedTolerance = 0.1f;

    /// <summary>A finger that has moved less than this share of the screen's height still means the same spot.</summary>
    private const float SteadyHand = 0.04f;
    private const string AnimatorParamName = "Speed";

    private static readonly LayerMask TerrainLayer = LayerMask.Of("Terrain");
    private static readonly LayerMask CustomInteractionPointLayer = LayerMask.Of("CustomInteractionPoint");

    [Designer] private GameObject _tapIndicator = null!;
    [Designer] private GameObject _tapBlockIndicator = null!;

    [Inject] private readonly PathfindingService _pathfindingService = null!;
    [Inject] private readonly PoolingService? _poolingService = null;

    private ORVMessageBroker? _messageBroker;
    private CharacterCustomizationController? _customizationController;
    private PathfindingAgent _pathfinder = null!;
    private Vector2 _pointerPosition;
    private Vector2 _aimedFrom;
    private Vector3 _target;
    private Vector3 _markedSpot;
    private float _currentTime;
    private float _cachedSpeed;
    private bool _isPointerDown;
    private bool _movementStarted;
    private bool _isStopped;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        _messageBroker = messageBroker;
        _customizationController = GetComponent<CharacterCustomizationController>();
        messageBroker.Sub<UiPointerEvent>(OnPointerEvent);
    }

    protected override void Started() => _pathfinder = RequireComponent<PathfindingAgent>();

    protected override void Update()
    {
        if (TimeManager.IsPaused && _isStopped)
            return;

        _currentTime += CountPerFrame;
        if (!_movementStarted || !_isPointerDown)
        {
            Movement();
        }
        else if (_currentTime > Interval && !IsOnTheWayRound())
        {
            _currentTime = 0;
            Movement();
        }

        float speed = _pathfinder.CurrentMovementSpeed;
        if (MathF.Abs(_cachedSpeed - speed) > SpeedTolerance)
            ShowSpeed(Maths.MoveTowards(_cachedSpeed, speed, TimeManager.DeltaTime * _pathfinder.Accleration));
    }

    /// <summary>She comes back from a battle standing.</summary>
    protected override void Disabled() => ShowSpeed(0);

    protected override void Destroyed()
    {
        _messageBroker?.Unsubscribe<UiPointerEvent>(OnPointerEvent);
        _poolingService?.ReleasePools(this);
    }

    private void OnPointerEvent(UiPointerEvent pointer)
    {
        _isPointerDown = pointer.Type is UiPointerEvent.EventType.Down or UiPointerEvent.EventType.Drag;
        _pointerPosition = pointer.Position.XY;
    }

    /// <summary>
    /// Where the held finger points moves along with her. Aimed anew at each step, a way around a wall would turn back half-way,
    /// so she finishes it, as she does after a click.
    /// </summary>
    private bool IsOnTheWayRound() => _pathfinder.IsGoingRound
        && Vector2.Distance(_pointerPosition, _aimedFrom) < SteadyHand * World.ScreenSize.Y;

    private void Movement()
    {
        if (_isPointerDown && GetMovementTarget())
        {
            _aimedFrom = _pointerPosition;
            if (!_movementStarted)
                SpawnTapParticle();
            _pathfinder.GotoPosition(_target.X, _target.Z);
            _movementStarted = true;
        }
        else if (!_isPointerDown && _movementStarted)
        {
            _movementStarted = false;
            SpawnTapParticle();
        }
    }

    private bool GetMovementTarget()
    {
        if (World.Rendering.MainCamera is not { } camera)
            return false;

        var ray = camera.ScreenPointToRay(_pointerPosition);
        if (World.Physics.Raycast(ray, out var hit, layers: CustomInteractionPointLayer)
            && hit.Collider.GetComponent<CustomInteractionPoint>()?.InteractionPoint.OrNull() is { } point)
        {
            _target = _markedSpot = point.Position;
            return true;
        }

        if (!World.Physics.Raycast(ray, out hit, layers: TerrainLayer))
            return false;

        // A tap on the sea meets its bed; the marker belongs on the surface, under the finger.
        _target = hit.Point;
        _markedSpot = _target.Y < 0 && ray.Origin.Y > 0 ? ray.GetPoint(-ray.Origin.Y / ray.Direction.Y) : _target;
        return true;
    }

    private void SpawnTapParticle()
    {
        var template = _pathfindingService.IsCollision(_target.XZ) ? _tapBlockIndicator : _tapIndicator;
        var marker = _poolingService!.GetOrCreate(template, _markedSpot, template.Transform.Rotation, this);
        marker.RequireComponent<DestroyAfterTime>().SetOverrideDestroyAction(() => marker.SetActive(false));
    }

    private void ShowSpeed(float speed)
    {
        _cachedSpeed = speed;
        if (!_customizationController.Exists())
            return;

        foreach (var animator in _customizationController.BodyPartAnimators)
        {
            if (!animator.Exists() || !animator.IsInitialised)
                continue;

            _isStopped = TimeManager.IsPaused;
            animator.SetFloat(AnimatorParamName, _isStopped ? 0 : _cachedSpeed);
        }
    }
}
