/*
 * Lets a spider show itself and hide by turns, each for one cooldown, and leap when the player is
 * in range before the opening while it is out. FixedUpdate runs the timer and starts the leap, and
 * Update flies the spider to the player and hides it again on landing. The trigger callbacks
 * supply the player's transform and the range flag, and Enter keeps the state, the timer and the
 * spider's visibility in step.
 */
using ORV.Combat;
using ORV.Controller;
using ORV.Hazards.Base;
using ORV.StageGenerator;

namespace ORV.Game.NPC;

/// <summary>A nest whose spider peeks out now and then, and leaps at a player who stands before the opening.</summary>
/// <remarks>The opening is at the nest's back, and the spider leaps with its own back first: its model is turned round.</remarks>
public sealed class SpidersBehaviour : Component, IEncounterDefinitionReceiver<HazardModel>
{
    private const float AttackAngle = 35;
    private const float LongestHeadStart = 2;
    private const float JumpSpeed = 10;
    private const float LandingDistance = 0.2f;

    public GameObject? TriggerParticles;
    public GameObject AOEWarning = null!;
    public GameObject Spider = null!;

    [Inject] private readonly Injuries _injuries = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    private bool _playerInRange;
    private Transform? _playerTransform;
    private Animator? _spiderAnimator;
    private (Vector3 Position, Quaternion Rotation) _origin;
    private SpiderBehaviourState _state;
    private float _stateChangeTime;

    public enum SpiderBehaviourState { Idle, Charging, Triggered }

    [Transient]
    public HazardModel? EncounterDefinition { get; set; }

    private float AttackCooldown => EncounterDefinition?.Definition.CoolDown ?? 0;

    /// <summary>
    /// The angle is measured from the nest's back and reaches 35 degrees to either side. A player
    /// right behind the nest is at 0 and can be attacked; one beside it is at 90 and can't.
    /// </summary>
    private bool IsPlayerAttackable => _state == SpiderBehaviourState.Charging && _playerInRange && _playerTransform.Exists()
        && Maths.Angle(-Transform.Forward, _playerTransform.Position - Transform.Position) < AttackAngle;

    protected override void Created()
    {
        // Hide puts the spider back into this pose after a leap, so it must be recorded before the
        // spider first moves.
        _origin = (Spider.Transform.LocalPosition, Spider.Transform.LocalRotation);
        _spiderAnimator = Spider.GetComponentInChildren<Animator>(includeInactive: true);
    }

    protected override void Started() => Transform.Rotate(Vector3.Up * RandomStream.Shared.Range(0f, 359f));

    protected override void Enabled()
    {
        Hide();
        // Must follow Hide, which sets the timer anew. With a cooldown of 4 the spider first
        // appears after 4 to 6 seconds.
        _stateChangeTime += RandomStream.Shared.Range(0, LongestHeadStart);
        SetPlayerInRange(false);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (!other.IsPlayer())
            return;

        _playerTransform = other.Transform;
        SetPlayerInRange(true);
    }

    protected override void TriggerExited(Collider other)
    {
        if (other.IsPlayer())
            SetPlayerInRange(false);
    }

    protected override void FixedUpdate()
    {
        if (IsPlayerAttackable)
            Jump();
        // A leap has no time limit; landing in Update is what ends it, so the timer must not hide
        // the spider in flight.
        if (TimeManager.Time < _stateChangeTime || _state == SpiderBehaviourState.Triggered)
            return;

        Enter(_state == SpiderBehaviourState.Idle ? SpiderBehaviourState.Charging : SpiderBehaviourState.Idle);
        _spiderAnimator?.SetFloat(CharacterAnimationStates.SpeedFloat, 0);
    }

    protected override void Update()
    {
        if (_state != SpiderBehaviourState.Triggered || !_playerTransform.Exists())
            return;

        var goal = _playerTransform.Position + Vector3.Up;
        var position = Spider.Transform.Position =
            Maths.MoveTowards(Spider.Transform.Position, goal, JumpSpeed * World.Clock.DeltaTime);
        // This point mirrors the goal across the spider, which turns its back to the player. At x
        // = 1 with the goal at x = 4, it looks at x = -2.
        Spider.Transform.LookAt(2 * position - goal);
        if (Vector3.Distance(position, goal) >= LandingDistance)
            return;

        // Hide moves the spider home, but the local position still holds the landing point for the
        // particles.
        Hide();
        _playerTransform.GetComponent<CharacterCustomizationController>()?.SetTrigger(CharacterAnimationStates.HazardAttack);
        if (TriggerParticles.Exists())
            _instantiationService.InstantiatePrefab(TriggerParticles, position, Quaternion.Identity);
    }

    /// <summary>
    /// The assignment inside the argument sets the flag and the warning to the same value.
    /// </summary>
    private void SetPlayerInRange(bool isInRange) => AOEWarning.SetActive(_playerInRange = isInRange);

    private void Jump()
    {
        // The injury falls at take-off, so running away during the leap doesn't avert it; only the
        // hit animation waits for the landing.
        if (EncounterDefinition is { } hazard)
            _injuries.Inflict(hazard);
        else
            LoggingService.LogError($"No HazardDefinition in poi {Name}");
        Enter(SpiderBehaviourState.Triggered);
        _spiderAnimator?.SetTrigger("Jump");
    }

    private void Hide()
    {
        (Spider.Transform.LocalPosition, Spider.Transform.LocalRotation) = _origin;
        Enter(SpiderBehaviourState.Idle);
    }

    private void Enter(SpiderBehaviourState state)
    {
        (_state, _stateChangeTime) = (state, TimeManager.Time + AttackCooldown);
        Spider.SetActive(state != SpiderBehaviourState.Idle);
    }
}
