/*
 * Starts a charge when the player enters or when ChargeMushroom is called, and bursts when the
 * charge runs out. After the burst has lasted EruptionTime, UpdateBehaviour charges again if the
 * player is in range, and otherwise goes back to Inactive. UpdateAnimation only reads the state
 * and its end time to set the markers, the particles and the animator.
 */
using ORV.Combat;
using ORV.Hazards.Base;

namespace ORV.Game.NPC;

/// <summary>Swells when the player steps in, bursts, and does so again for as long as they stay.</summary>
public sealed class MushroomBehaviour : BaseHazardBehaviour
{
    private static readonly int ChargeAnimation = Animator.IdOf("Charging");

    [Animates("Charging")]
    public Animator Animator = null!;

    /// <summary>The animator's speed over the charge.</summary>
    public Curve AnimationSpeed = Curve.Constant(1);
    public AudioClip? TriggerSfx;
    public float EruptionTime = 2;
    public GameObject? AOETrigger;

    private State _state;
    private float _stateChangeTime;

    private enum State { Inactive, Triggered, Charging }

    public void ChargeMushroom()
    {
        // A call during a charge or a burst is ignored, so it can't push back the running timer.
        if (_state == State.Inactive)
            Charge();
    }

    protected override void Init()
    {
        _state = State.Inactive;
        InitParticles();
    }

    protected override void OnPlayerEnter(Collider player) => ChargeMushroom();

    protected override void UpdateBehaviour(float distance)
    {
        if (_state == State.Inactive || TimeManager.Time < _stateChangeTime)
            return;

        // A charge always ends in a burst, even if the player has left. With a cooldown of 3 and
        // an EruptionTime of 2, a player who stays is hit about every 5 seconds.
        if (_state == State.Charging)
            Burst();
        else if (PlayerInRange)
            Charge();
        else
            _state = State.Inactive;
    }

    protected override void UpdateAnimation(float timePassed)
    {
        bool isCharging = _state == State.Charging;
        if (!PlayerInWarningRange || _state != State.Inactive)
        {
            AOEWarning?.SetActive(PlayerInWarningRange && isCharging);
            AOETrigger?.SetActive(PlayerInWarningRange && !isCharging);
        }

        Animator.SetBool(ChargeAnimation, isCharging);
        // Outside the charge the speed must go back to 1, or the other animations would keep the
        // curve's last value.
        Animator.Speed = isCharging ? AnimationSpeed.Evaluate(ChargeUntil(_stateChangeTime)) : 1;
        if (isCharging)
            UpdateParticles(ChargeUntil(_stateChangeTime));
    }

    private void Charge()
    {
        (_state, _stateChangeTime) = (State.Charging, TimeManager.Time + AttackCooldown);
        ResetParticles();
    }

    private void Burst()
    {
        (_state, _stateChangeTime) = (State.Triggered, TimeManager.Time + EruptionTime);
        AudioService.PlaySfx(TriggerSfx);
        if (PlayerInRange)
            DamagePlayer(CharacterAnimationStates.HazardAttack, CharacterAnimationStates.HazardBlock);
    }
}
