using ORV.ActionButton;
using ORV.Combat;
using ORV.Common;
using ORV.Game.Pathfinding;
using ORV.Msgs.Ui;

namespace ORV.Controller;

/// <summary>Sends the player to where a finger touches the ground, and keeps their legs in step with their speed.</summary>
[Order(BeforeTheWalkers)]
public sealed class CharacterInputController : Component
{
    private const int BeforeTheWalkers = -1;

    /// <summary>A held finger aims anew every so many frames.</summary>
    private const int FramesBetweenAims = 13;
    private const float SpeedTolerance = 0.1f;

    /// <summary>A finger that has moved less than this share of the screen's height still means the same spot.</summary>
    private const float SteadyHand = 0.04f;

    /// <summary>One that has moved less than this share since the last aim only trembles; a slow drag moves it on.</summary>
    private const float RestingHand = 0.01f;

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
    private float _pressedAt;
    private bool _isPointerDown;

    /// <summary>The finger that is down has sent her somewhere.</summary>
    private bool _hasSentHer;

    /// <summary>What it meant when it last did.</summary>
    private Aim _aim;

    /// <summary>A press does not begin it anew, so whoever drags at once is followed at once.</summary>
    private int _framesSinceAim;

    /// <summary>That of a finger since it came to rest. Beside a wonder, the leaning camera would turn it.</summary>
    private Vector2 _direction;
    private float _shownSpeed;

    private bool IsHeld => World.Clock.Time - _pressedAt > LongestClick;

    private float MovedShare => Vector2.Distance(_pointerPosition, _aim.Pixel) / World.ScreenSize.Y;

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
        _framesSinceAim++;
        if (!_isPointerDown)
            LetGo();
        else if (!_hasSentHer)
            Press();
        else if (_framesSinceAim >= FramesBetweenAims && !KeepsToHerGoal())
            HoldOn();

        float speed = _pathfinder.CurrentMovementSpeed;
        if (MathF.Abs(_shownSpeed - speed) > SpeedTolerance)
            ShowSpeed(Maths.MoveTowards(_shownSpeed, speed, TimeManager.DeltaTime * _pathfinder.Accleration));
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

    private void Press()
    {
        if (TakeAim() is not { } aim)
            return;

        // Or work that waits for somebody to finish speaking would call her back.
        _hands?.LeaveOff();
        _hasSentHer = true;
        _aim = aim;
        SpawnTapParticle();
        GoTo(FindGoal());
    }

    private void HoldOn()
    {
        _framesSinceAim = 0;
        if (TakeAim() is not { } aim)
            return;

        _aim = aim;
        GoTo(FindGoal());
    }

    private void LetGo()
    {
        if (_hasSentHer)
            SpawnTapParticle();
        _hasSentHer = false;
    }

    /// <summary>
    /// Where the held finger points moves along with her. Aimed anew at each step, she would run past the thing that it was put
    /// on, and turn back half-way around a wall, so she finishes both ways, as she does after a click. The way that the press
    /// itself has sent her may be far longer than somebody who steers means.
    /// </summary>
    private bool KeepsToHerGoal() =>
        MovedShare < SteadyHand && (_aim.IsThing || (_aim.IsSteering && _pathfinder.IsGoingRound));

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
        var (here, spot) = (Transform.Position.XZ, _aim.Spot.XZ);
        if (_aim.IsThing || (!_aim.IsSteering && !_pathfindingService.IsCollision(spot)))
            return spot;

        var nearSide = _pathfindingService.FindNearSide(here, spot);
        return _aim.IsSteering && nearSide != spot ? Steer(here) : nearSide;
    }

    /// <summary>As long as the finger rests she keeps the direction, until she has come as far as it points.</summary>
    private Vector2 Steer(Vector2 here)
    {
        var way = _aim.Ahead.XZ - here;
        if (_direction == default && way.Length() > ShortestWay)
            _direction = Vector2.Normalize(way);

        float ahead = MathF.Min(Vector2.Dot(way, _direction), Stride);
        return ahead < ShortestWay ? here : _pathfindingService.FindWayOn(here, _direction * ahead);
    }

    private Aim? TakeAim()
    {
        if (World.Rendering.MainCamera is not { } camera)
            return null;

        var ray = camera.ScreenPointToRay(_pointerPosition);
        if (FindThing(ray) is { } front)
            return new Aim(_pointerPosition, front, Mark: front, Ahead: front, IsThing: true, IsSteering: IsHeld);

        // Above the horizon, a finger points ahead, too.
        var ahead = ray.GetPoint(MathF.Abs((Transform.Position.Y - ray.Origin.Y) / ray.Direction.Y));
        if (World.Physics.Raycast(ray, out var hit, layers: TerrainLayer))
        {
            // A tap on the sea meets its bed; the marker belongs on the surface, under the finger.
            bool isUnderWater = hit.Point.Y < 0 && ray.Origin.Y > 0;
            var mark = isUnderWater ? ray.GetPoint(-ray.Origin.Y / ray.Direction.Y) : hit.Point;
            return new Aim(_pointerPosition, hit.Point, mark, ahead, IsThing: false, IsSteering: IsHeld);
        }

        // A click where there is no ground at all means nothing, but a finger that is held shows a direction.
        return IsHeld && ray.Direction.Y < 0
            ? new Aim(_pointerPosition, ahead, Mark: ahead, ahead, IsThing: false, IsSteering: true)
            : null;
    }

    /// <summary>
    /// Where to stand for the thing that the finger was put on, by a press, which also uses it, or by a drag. What comes under a
    /// finger that rests while she runs would call her back. Through what is spent, it means what lies behind.
    /// </summary>
    private Vector3? FindThing(Ray ray)
    {
        if (_hasSentHer && MovedShare < RestingHand)
            return null;

        var thing = World.Physics.RaycastAll(ray, layers: CustomInteractionPointLayer)
            .Find(hit => hit.Collider.GetComponentInParent<IWornPlace>() is not { IsSpent: true }).Collider;
        var front = thing?.GetComponent<CustomInteractionPoint>()?.InteractionPoint.OrNull()?.Position;
        if (_hasSentHer)
            return front;

        var place = _errand?.Begin(thing?.Transform);
        return front ?? place?.Transform.Position ?? _sightseer?.FindSpot(ray);
    }

    /// <summary>A chest stands in its own way, but she goes up to it.</summary>
    private void SpawnTapParticle()
    {
        bool isOutOfReach = (!_aim.IsThing && _pathfindingService.IsCollision(_aim.Spot.XZ))
            || !_pathfindingService.CanReach(Transform.Position.XZ, _aim.Spot.XZ, within: _aim.IsThing ? ArmsLength : Nearby);
        var template = isOutOfReach ? _tapBlockIndicator : _tapIndicator;
        var marker = _poolingService!.GetOrCreate(template, _aim.Mark, template.Transform.Rotation, this);
        marker.RequireComponent<DestroyAfterTime>().SetOverrideDestroyAction(() => marker.SetActive(false));
    }

    private void ShowSpeed(float speed)
    {
        _shownSpeed = speed;
        foreach (var animator in _customizationController.OrNull()?.BodyPartAnimators ?? [])
        {
            if (animator.Exists() && animator.IsInitialised)
                animator.SetFloat(CharacterAnimationStates.SpeedFloat, TimeManager.IsPaused ? 0 : speed);
        }
    }

    /// <summary>What a finger means at one moment.</summary>
    /// <param name="Spot">The front of a thing, or the ground, be it at the bottom of the sea.</param>
    /// <param name="Ahead">
    /// On the level of her feet: on a slope, the ground under the finger changes sides as she moves.
    /// </param>
    private readonly record struct Aim(Vector2 Pixel, Vector3 Spot, Vector3 Mark, Vector3 Ahead, bool IsThing, bool IsSteering);
}
