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

    /// <summary>One that has moved less than this share since the last aim only trembles; a slow drag moves it on.</summary>
    private const float RestingHand = 0.01f;

    private const string AnimatorParamName = "Speed";

    /// <summary>In seconds; whoever holds on steers.</summary>
    private const float LongestClick = 0.3f;

    /// <summary>In metres; whoever is nearer to a spot is there.</summary>
    private const float Nearby = 0.8f;

    /// <summary>In metres; nearer spots count as reached when a way is looked for.</summary>
    private const float ShortestWay = 0.3f;

    /// <summary>In metres; more than she walks until the next aim.</summary>
    private const float Stride = 2.4f;

    /// <summary>In metres, from where she stands to the middle of a thing.</summary>
    private const float ArmsLength = 2;

    private static readonly LayerMask TerrainLayer = LayerMask.Of("Terrain");
    private static readonly LayerMask CustomInteractionPointLayer = LayerMask.Of("CustomInteractionPoint");

    [Designer] private GameObject _tapIndicator = null!;
    [Designer] private GameObject _tapBlockIndicator = null!;

    [Inject] private readonly PathfindingService _pathfindingService = null!;
    [Inject] private readonly PoolingService? _poolingService = null;

    private CharacterCustomizationController? _customizationController;
    private PathfindingAgent _pathfinder = null!;
    private Errand? _errand;
    private Sightseer? _sightseer;
    private Handiwork? _hands;
    private Vector2 _pointerPosition;
    private Vector2 _aimedFrom;
    private Vector3 _target;
    private Vector3 _markedSpot;

    /// <summary>On the level of her feet: on a slope, the ground under the finger changes sides as she moves.</summary>
    private Vector3 _pointedAt;

    /// <summary>That of a finger since it came to rest. Beside a wonder, the leaning camera would turn it.</summary>
    private Vector2 _direction;

    private float _pressedAt;
    private float _currentTime;
    private float _cachedSpeed;
    private bool _isPointerDown;
    private bool _aimsAtThing;
    private bool _isSteering;
    private bool _movementStarted;
    private bool _isStopped;

    private float MovedShare => Vector2.Distance(_pointerPosition, _aimedFrom) / World.ScreenSize.Y;

    private bool IsHeld => World.Clock.Time - _pressedAt > LongestClick;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        _customizationController = GetComponent<CharacterCustomizationController>();
        messageBroker.Sub<UiPointerEvent>(OnPointerEvent);
    }

    protected override void Started()
    {
        _pathfinder = RequireComponent<PathfindingAgent>();
        _errand = GetComponent<Errand>();
        _sightseer = GetComponent<Sightseer>();
        _hands = GetComponent<Handiwork>();
    }

    protected override void Update()
    {
        _currentTime += CountPerFrame;
        if (!_movementStarted || !_isPointerDown)
        {
            Movement();
        }
        else if (_currentTime > Interval && !KeepsToHerGoal())
        {
            _currentTime = 0;
            Movement();
        }

        if (TimeManager.IsPaused && _isStopped)
            return;

        float speed = _pathfinder.CurrentMovementSpeed;
        if (MathF.Abs(_cachedSpeed - speed) > SpeedTolerance)
            ShowSpeed(Maths.MoveTowards(_cachedSpeed, speed, TimeManager.DeltaTime * _pathfinder.Accleration));
    }

    /// <summary>She comes back from a battle standing.</summary>
    protected override void Disabled() => ShowSpeed(0);

    protected override void Destroyed() => _poolingService?.ReleasePools(this);

    private void OnPointerEvent(UiPointerEvent pointer)
    {
        if (pointer.Type == UiPointerEvent.EventType.Down)
            _pressedAt = World.Clock.Time;
        _isPointerDown = pointer.Type is UiPointerEvent.EventType.Down or UiPointerEvent.EventType.Drag;
        _pointerPosition = pointer.Position.XY;
        _direction = default;
    }

    /// <summary>
    /// Where the held finger points moves along with her. Aimed anew at each step, she would run past the thing that it was put
    /// on, and turn back half-way around a wall, so she finishes both ways, as she does after a click. The way that the press
    /// itself has sent her may be far longer than somebody who steers means.
    /// </summary>
    private bool KeepsToHerGoal() =>
        MovedShare < SteadyHand && (_aimsAtThing || (_isSteering && _pathfinder.IsGoingRound));

    private void Movement()
    {
        if (_isPointerDown && GetMovementTarget())
        {
            _aimedFrom = _pointerPosition;
            if (!_movementStarted)
            {
                // Or work that waits for somebody to finish speaking would call her back.
                _hands?.LeaveOff();
                SpawnTapParticle();
            }

            _isSteering = IsHeld;
            GoTo(FindGoal());
            _movementStarted = true;
        }
        else if (!_isPointerDown && _movementStarted)
        {
            _movementStarted = false;
            SpawnTapParticle();
        }
    }

    /// <summary>There is no way to where she is already, and she would run on.</summary>
    private void GoTo(Vector2 goal)
    {
        if (Vector2.Distance(goal, Transform.Position.XZ) < ShortestWay)
            _pathfinder.StepTo(goal);
        else
            _pathfinder.GotoPosition(goal.X, goal.Y);
    }

    /// <summary>Where she cannot get to, a click means the near side, and a finger that is held shows a direction.</summary>
    private Vector2 FindGoal()
    {
        var (here, spot) = (Transform.Position.XZ, _target.XZ);
        if (_aimsAtThing || (!IsHeld && !_pathfindingService.IsCollision(spot)))
            return spot;

        var nearSide = _pathfindingService.FindNearSide(here, spot);
        return IsHeld && nearSide != spot ? Steer(here) : nearSide;
    }

    /// <summary>As long as the finger rests she keeps the direction, until she has come as far as it points.</summary>
    private Vector2 Steer(Vector2 here)
    {
        var way = _pointedAt.XZ - here;
        if (_direction == default && way.Length() > ShortestWay)
            _direction = Vector2.Normalize(way);

        float ahead = MathF.Min(Vector2.Dot(way, _direction), Stride);
        return ahead < ShortestWay ? here : _pathfindingService.FindWayOn(here, _direction * ahead);
    }

    private bool GetMovementTarget()
    {
        if (World.Rendering.MainCamera is not { } camera)
            return false;

        var ray = camera.ScreenPointToRay(_pointerPosition);
        if (FindThing(ray) is { } spot)
        {
            _target = _markedSpot = spot;
            _aimsAtThing = true;
            return true;
        }

        _aimsAtThing = false;

        // Above the horizon, a finger points ahead, too.
        _pointedAt = ray.GetPoint(MathF.Abs((Transform.Position.Y - ray.Origin.Y) / ray.Direction.Y));
        if (!World.Physics.Raycast(ray, out var hit, layers: TerrainLayer))
        {
            // A click where there is no ground at all means nothing, but a finger that is held shows a direction.
            _target = _markedSpot = _pointedAt;
            return IsHeld && ray.Direction.Y < 0;
        }

        // A tap on the sea meets its bed; the marker belongs on the surface, under the finger.
        _target = hit.Point;
        _markedSpot = _target.Y < 0 && ray.Origin.Y > 0 ? ray.GetPoint(-ray.Origin.Y / ray.Direction.Y) : _target;
        return true;
    }

    /// <summary>
    /// Where to stand for the thing that the finger was put on, by a press, which also uses it, or by a drag. What comes under a
    /// finger that rests while she runs would call her back.
    /// </summary>
    private Vector3? FindThing(Ray ray)
    {
        if (_movementStarted && MovedShare < RestingHand)
            return null;

        var thing = World.Physics.Raycast(ray, out var hit, layers: CustomInteractionPointLayer) ? hit.Collider : null;
        var place = _movementStarted ? null : _errand?.Begin(thing?.Transform);
        return thing?.GetComponent<CustomInteractionPoint>()?.InteractionPoint.OrNull()?.Position ?? place?.Transform.Position
            ?? (_movementStarted ? null : _sightseer?.FindSpot(ray));
    }

    /// <summary>A chest stands in its own way, but she goes up to it.</summary>
    private void SpawnTapParticle()
    {
        bool isOutOfReach = (!_aimsAtThing && _pathfindingService.IsCollision(_target.XZ))
            || !_pathfindingService.CanReach(Transform.Position.XZ, _target.XZ, within: _aimsAtThing ? ArmsLength : Nearby);
        var template = isOutOfReach ? _tapBlockIndicator : _tapIndicator;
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
