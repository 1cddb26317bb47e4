using ORV.Combat;
using ORV.Hazards.Base;

namespace ORV.Game.NPC;

/// <summary>Erupts again and again, and hits whoever stands on it or walks into it meanwhile, once each time.</summary>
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
    private bool _hasStruck;

    private enum State { Charging, Triggered }

    protected override void Init()
    {
        Enter(State.Charging, AttackCooldown + RandomStream.Shared.Range(0, LongestHeadStart));
        InitParticles();
    }

    protected override void UpdateBehaviour(float distance)
    {
        if (_state == State.Triggered)
            StrikeOnce();
        if (TimeManager.Time < _stateChangeTime)
            return;

        if (_state == State.Triggered)
        {
            Enter(State.Charging, AttackCooldown);
            ResetParticles();
            return;
        }

        Enter(State.Triggered, EruptionTime);
        _hasStruck = false;
        StrikeOnce();
        RockAnimation?.SetTrigger("Trigger");
        PlayUnlessMuted(AudioSource);
    }

    protected override void UpdateAnimation(float timePassed)
    {
        AOEWarning?.SetActive(PlayerInWarningRange);
        AOETrigger?.SetActive(PlayerInWarningRange && _state == State.Triggered);
        if (PlayerInWarningRange && _state == State.Charging)
            UpdateParticles(ChargeUntil(_stateChangeTime));
    }

    /// <summary>In each eruption, also whoever walks into it later.</summary>
    private void StrikeOnce()
    {
        if (_hasStruck || !PlayerInRange)
            return;

        _hasStruck = true;
        DamagePlayer(CharacterAnimationStates.HazardAttack, CharacterAnimationStates.HazardBlock);
    }

    private void Enter(State state, float seconds)
    {
        (_state, _stateChangeTime) = (state, TimeManager.Time + seconds);
        foreach (var effect in TriggerParticles)
            effect.SetActive(state == State.Triggered);
    }
}
