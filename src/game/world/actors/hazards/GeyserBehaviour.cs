/*
 * Alternates between Charging and Triggered on a timer, whether or not a player is near.
 * UpdateBehaviour makes the switch and deals the damage at the moment of eruption, while
 * UpdateAnimation shows the matching area marker. Both rely on Enter, which sets the state, its
 * end time and the eruption effects together.
 */
using ORV.Combat;
using ORV.Hazards.Base;

namespace ORV.Game.NPC;

/// <summary>Erupts again and again, and hits whoever stands on it as it begins. Who walks into it later goes free.</summary>
public sealed class GeyserBehaviour : BaseHazardBehaviour
{
    private const float LongestHeadStart = 2;

    public GameObject[] TriggerParticles = [];
    public float EruptionTime = 3;

    [Animates("Trigger")]
    public Animator? RockAnimation;
    public GameObject? AOETrigger;
    public AudioSource? AudioSource;

    private State _state;
    private float _stateChangeTime;

    private enum State { Charging, Triggered }

    protected override void Init()
    {
        // The random extra of up to 2 seconds is added to the first charge only, so geysers with
        // equal cooldowns start out of step.
        Enter(State.Charging, AttackCooldown + RandomStream.Shared.Range(0, LongestHeadStart));
        InitParticles();
    }

    protected override void UpdateBehaviour(float distance)
    {
        if (TimeManager.Time < _stateChangeTime)
            return;

        if (_state == State.Triggered)
        {
            Enter(State.Charging, AttackCooldown);
            ResetParticles();
            return;
        }

        // With a cooldown of 5 and an EruptionTime of 3, eruptions begin about 8 seconds apart.
        Enter(State.Triggered, EruptionTime);
        if (PlayerInRange)
            DamagePlayer(CharacterAnimationStates.HazardAttack, CharacterAnimationStates.HazardBlock);
        RockAnimation?.SetTrigger("Trigger");
        PlayUnlessMuted(AudioSource);
    }

    protected override void UpdateAnimation(float timePassed)
    {
        bool warns = PlayerInWarningRange && _state == State.Charging;
        AOEWarning?.SetActive(warns);
        AOETrigger?.SetActive(PlayerInWarningRange && _state == State.Triggered);
        if (warns)
            UpdateParticles(ChargeUntil(_stateChangeTime));
    }

    private void Enter(State state, float seconds)
    {
        (_state, _stateChangeTime) = (state, TimeManager.Time + seconds);
        foreach (var effect in TriggerParticles)
            effect.SetActive(state == State.Triggered);
    }
}
