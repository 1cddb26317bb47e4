/*
 * Switches between Charging and Attacking by the time since _triggerTime, the start of the current
 * phase. UpdateBehaviour deals its damage only at the switch to Attacking, and UpdateAnimation
 * shows the warning while it charges.
 */
using ORV.Combat;
using ORV.Hazards.Base;

namespace ORV.Game.NPC;

/// <summary>Is harmless and dangerous by turns, and hits whoever stands in it when the danger begins.</summary>
public sealed class WaterpuddleBehaviour : BaseHazardBehaviour
{
    public AudioSource? AudioSource;
    public GameObject? DamageEffect;
    public float VisibleDamageTime;

    private State _state;
    private float _triggerTime;

    private enum State { Charging, Attacking }

    protected override void Init()
    {
        _state = State.Charging;
        // Without a definition both phases last VisibleDamageTime.
        AttackCooldown = EncounterDefinition?.Definition.CoolDown ?? VisibleDamageTime;
        DamageEffect?.SetActive(false);
        InitParticles();

        // Whoever has fought in it gets the time to step out.
        if (EncounterDefinition is not null)
            _triggerTime = TimeManager.Time;
    }

    protected override void UpdateBehaviour(float distance)
    {
        // True when the phase now ending is the charge, so the wait is AttackCooldown and the next
        // phase strikes. With a cooldown of 4 and a VisibleDamageTime of 1, strikes come about 5
        // seconds apart.
        bool strikes = _state == State.Charging;
        if (TimeManager.Time < _triggerTime + (strikes ? AttackCooldown : VisibleDamageTime))
            return;

        (_state, _triggerTime) = (strikes ? State.Attacking : State.Charging, TimeManager.Time);
        DamageEffect?.SetActive(strikes);
        ResetParticles();
        if (!strikes)
            return;

        PlayUnlessMuted(AudioSource);
        if (PlayerInRange)
            DamagePlayer(CharacterAnimationStates.HazardAttack, CharacterAnimationStates.HazardBlock);
    }

    protected override void UpdateAnimation(float timePassed)
    {
        bool warns = PlayerInWarningRange && _state == State.Charging;
        AOEWarning?.SetActive(warns);
        if (warns)
            UpdateParticles(ChargeUntil(_triggerTime + AttackCooldown));
    }
}
