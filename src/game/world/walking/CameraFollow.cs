using ORV.Combat;

namespace ORV.Controller;

/// <summary>Keeps the main camera on an orbit around a figure; two fingers, or the wheel, change the distance.</summary>
public sealed class CameraFollow : Component
{
    private const float NearestDistance = 4;
    private const float FarthestDistance = 10;
    private const float FightOffset = 0.9f;
    private const float FightPitch = 10;
    private const float FightDistanceDivider = 10;

    /// <summary>The share of its distance that the camera leans towards a vista at most, or it would lose the player.</summary>
    private const float FarthestLean = 0.29f;

    public float Distance = 5;
    public float yOffset = 1;
    public bool ZoomEnabled = true;

    /// <summary>The base rate of all easing.</summary>
    public float ZoomSpeed = 5;

    /// <summary>In a fight: degrees off the figure's facing.</summary>
    public float ZoomAngle = 45;
    public bool FightMode;

    /// <summary>Yaw.</summary>
    public float XTarget = 45;

    /// <summary>Pitch.</summary>
    public float YTarget = 45;
    public float ZoomSpeedXMultiplyer = 2;
    public float ZoomSpeedYDivider = 3;

    /// <summary>The yaw follows the facing of this object instead of <see cref="XTarget"/>.</summary>
    public bool FollowCharacterY;

    /// <summary>A large thing that it also shows when near.</summary>
    [Transient]
    public Vista? Vista { get; set; }

    [Designer] private float _x = 45;
    [Designer] private float _y = 45;

    private GameObject? _objectToFollow;
    private Camera? _activeCamera;
    private bool _combatMode;
    private (AnimatorState? State, int Rounds) _reportedClip;

    [Transient]
    public Animator? CameraAnimator { get; private set; }

    public void SetObjectToFollow(GameObject? target) => _objectToFollow = target;

    /// <summary>Hands the camera to its animator, or takes it back.</summary>
    public void ToggleCombatMode()
    {
        _combatMode = !_combatMode;
        _reportedClip = default;
        CameraAnimator.OrNull()?.IsEnabled = _combatMode;
    }

    /// <summary>In combat mode it is called at the end of each of the camera's clips.</summary>
    public void SetAnimationCallback(Action? callback) =>
        CameraAnimator.OrNull()?.RequireComponent<AnimationClipCallbackHelper>().AnimationEndedCallback = callback;

    /// <summary>For scenes to wire up. The stage's camera holds still.</summary>
    public void Shake()
    {
    }

    public Camera? FindMainCamera() => World.Rendering.MainCamera;

    protected override void Started()
    {
        _activeCamera = FindMainCamera();
        _objectToFollow = GameObject;
        CameraAnimator = _activeCamera?.GetComponent<Animator>();
        CameraAnimator?.IsEnabled = false;
    }

    protected override void LateUpdate()
    {
        if (_combatMode)
        {
            ReportClipEnd();
            return;
        }

        // A stage may start while the island map's camera is still the main one. Those of arenas and cut-scenes are not ours.
        if (_activeCamera.OrNull() is not { GameObject.ActiveInHierarchy: true }
            && GetComponent<Combat.ParticipantBehaviour>()?.CombatCamera is not { IsActiveAndEnabled: true })
        {
            _activeCamera = FindMainCamera();
        }

        if (!_objectToFollow.Exists() || !_activeCamera.Exists())
            return;

        var followed = _objectToFollow.Transform.Position;
        var (aside, raised, farther) = Vista.OrNull()?.ViewFrom(followed) ?? default;
        var rotation = _activeCamera.Transform.Rotation = Quaternion.Euler(_y - raised, _x, 0);
        var middle = followed + Maths.MoveTowards(Vector3.Zero, aside, FarthestLean * (Distance + farther));
        _activeCamera.Transform.Position = middle + rotation.Rotate(new Vector3(0, yOffset, -Distance - farther));
        Ease(_objectToFollow.Transform, World.Clock.DeltaTime);
        Pinch(World.Input, World.Clock.DeltaTime);
    }

    private void Ease(Transform followed, float seconds)
    {
        float step = ZoomSpeed * seconds;
        var (yaw, pitch) = (FollowCharacterY ? Transform.EulerAngles.Y : XTarget, YTarget);
        if (FightMode)
        {
            (yaw, pitch, yOffset) = (followed.EulerAngles.Y - ZoomAngle, FightPitch, FightOffset);
            Distance = Maths.MoveTowards(Distance, NearestDistance, step / FightDistanceDivider);
        }

        _x = Maths.MoveTowards(_x, yaw, step * ZoomSpeedXMultiplyer);
        _y = Maths.MoveTowards(_y, pitch, step / ZoomSpeedYDivider);
    }

    private void Pinch(Input input, float seconds)
    {
        if (!ZoomEnabled || input.TouchCount != 2 || Distance is < NearestDistance or > FarthestDistance)
            return;

        var (one, other) = (input.GetTouch(0), input.GetTouch(1));
        float gapBefore = Vector2.Distance(one.Position - one.Delta, other.Position - other.Delta);
        float gap = Vector2.Distance(one.Position, other.Position);
        Distance = Maths.Clamp(Distance + (gapBefore - gap) * seconds, NearestDistance, FarthestDistance);
    }

    /// <summary>The graph is shared by all who play it, so the end is watched for here, not written into it.</summary>
    private void ReportClipEnd()
    {
        if (CameraAnimator.OrNull()?.GetCurrentState() is not { } state)
            return;

        int played = (int)CameraAnimator!.GetNormalizedTime();
        int rounds = state.Loop == true ? played : Math.Min(played, 1);
        bool hasEnded = rounds > (state == _reportedClip.State ? _reportedClip.Rounds : 0);
        _reportedClip = (state, rounds);
        if (hasEnded)
            CameraAnimator.GetComponent<AnimationClipCallbackHelper>()?.AnimationCompleted();
    }
}
