/*
 * Init arms the trap, the first accepted entry springs it through KnockDownPlayer, and _state then
 * stays Triggered, which shuts out both further entries and the base update until Init runs again.
 */
using ORV.Hazards.Base;

namespace ORV.Game.NPC;

/// <summary>Springs once when the player steps on it, and is set again after a battle.</summary>
public sealed class BearTrapBehaviour : KnockDownHazardBehaviour
{
    [Animates("Trigger")]
    public Animator? BearTrapAnimator;
    public GameObject? TrappedParticleGO;
    public AudioClip? TriggerSFX;

    private State _state;

    private enum State { Idle, Triggered }

    protected override void Init()
    {
        _state = State.Idle;
        TrappedParticleGO?.SetActive(false);
    }

    protected override void UpdateBehaviour(float distance)
    {
        if (_state == State.Idle)
            base.UpdateBehaviour(distance);
    }

    protected override void OnPlayerEnter(Collider player)
    {
        // Returning before anything has changed leaves an idle trap armed, so a player who is
        // merely back from a battle doesn't use it up.
        if (_state == State.Triggered || IsPlayerBackFromBattle)
            return;

        BearTrapAnimator?.SetTrigger("Trigger");
        TrappedParticleGO?.SetActive(true);
        AudioService.PlaySfx(TriggerSFX);
        _state = State.Triggered;
        AOEWarning?.SetActive(false);
        KnockDownPlayer();
    }
}
