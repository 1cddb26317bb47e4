/*
 * Moves from Passive to PlayerSpotted when the player comes into range, and to Triggered once
 * TriggerDelay has passed. UpdateState then strikes at each cooldown, and every strike uses up one
 * load taken from the encounter definition. Losing the player returns it to Passive, but the loads
 * already spent stay spent.
 */
using ORV.Combat;
using ORV.Controller;
using ORV.Game.NPC.Behaviours;
using ORV.Hazards.Base;
using ORV.StageGenerator;

namespace ORV.Game.NPC;

/// <summary>
/// A rooted creature that injures a player who lingers in its sight, until its strikes are used up and it wilts.
/// </summary>
public sealed class HazardNpcBehaviour
    : NpcBehaviour<HazardNpcBehaviour.NpcBehaviourState>, IEncounterDefinitionReceiver<HazardModel>
{
    /// <summary>Seconds from spotting the player to the first strike.</summary>
    public float TriggerDelay = 3;
    public float SpottedSightModifier = 1.1f;

    [Inject] private readonly Injuries _injuries = null!;

    private float _attackCooldown;
    private int _loads;
    private float _playerSpotTime;
    private float _lastAttackTime;
    private Transform? _target;

    public enum NpcBehaviourState { Passive, PlayerSpotted, Triggered }

    [Transient]
    public HazardModel? EncounterDefinition
    {
        get;
        // A new definition refills the loads. Null leaves none, so the creature dies on its first
        // update in Triggered without striking.
        set
        {
            field = value;
            (_attackCooldown, _loads) = (value?.Definition.CoolDown ?? 0, value?.Definition.Load ?? 0);
        }
    }

    protected override NpcBehaviourState GetInitialState() => NpcBehaviourState.Passive;

    protected override void UpdateState(NpcBehaviourState state)
    {
        // Checked before the target, so the last strike is followed by death on the next update.
        // If the player leaves in between, it wilts only after it has spotted them again and
        // waited out TriggerDelay.
        if (state == NpcBehaviourState.Triggered && _loads < 1)
        {
            Kill();
            return;
        }
        if (!_target.Exists())
            return;

        LookAt(_target.Position);
        if (state == NpcBehaviourState.PlayerSpotted && TimeManager.Time - _playerSpotTime > TriggerDelay)
            State = NpcBehaviourState.Triggered;
        else if (state == NpcBehaviourState.Triggered && _lastAttackTime + _attackCooldown < TimeManager.Time)
            Strike(_target);
    }

    protected override void OnPlayerInRange(GameObject player)
    {
        // Acting only from Passive keeps a repeated call from restarting the delay or widening the
        // sight a second time.
        if (State != NpcBehaviourState.Passive)
            return;

        (_target, _playerSpotTime) = (player.Transform, TimeManager.Time);
        // The player must retreat farther than the distance at which they were spotted: a sight of
        // 10 becomes 11.
        SetSightDistance(SightDistance * SpottedSightModifier);
        State = NpcBehaviourState.PlayerSpotted;
        NpcAnimator?.PerformInRangeSpotting();
    }

    protected override void OnPlayerLeftRange()
    {
        NpcAnimator?.PerformOutOfRangeSpotting();
        (State, _target) = (NpcBehaviourState.Passive, null);
        ResetSightDistance();
    }

    /// <summary>While it is off, nothing would report that the player has gone.</summary>
    protected override void Disabled() => OnPlayerLeftRange();

    private void Strike(Transform target)
    {
        _lastAttackTime = TimeManager.Time;
        _loads--;
        NpcAnimator?.PerformAttack(Vector3.Distance(Transform.Position, target.Position));
        // The definition can't be null here, since a null one sets the loads to 0 and UpdateState
        // kills the creature before it can strike.
        _injuries.Inflict(EncounterDefinition!);
        target.GetComponent<CharacterCustomizationController>()?.SetTrigger(CharacterAnimationStates.HazardAttack);
    }
}
