/*
 * Turns the animators' names into ids once, when the class is first used, so that triggers can be
 * set and reported states compared as plain numbers. The text must match the name in the animator,
 * or triggers and comparisons miss their state. As the ids are computed at run time they are no
 * constants, which is why the handlers compare them with == and not in case labels.
 */
namespace ORV.Combat;

/// <summary>The ids of the parameters and states of the figures' animators and of the battle camera's.</summary>
public static class CharacterAnimationStates
{
    /// <summary>
    /// Serves both as a trigger to set and as the id of the state that reports back, so parameter
    /// and state have to share this name. The same goes for Run, Idle and StrafeBack.
    /// </summary>
    public static readonly int MeleeAttack = Animator.IdOf("Combat_MeleeAttack");
    public static readonly int RangedAttack = Animator.IdOf("Combat_RangedAttack");
    public static readonly int ReceiveDamage = Animator.IdOf("Combat_ReceiveDamage");
    public static readonly int Die = Animator.IdOf("Combat_Die");
    public static readonly int Win = Animator.IdOf("Combat_Win");
    public static readonly int Run = Animator.IdOf("Combat_Run");
    public static readonly int Idle = Animator.IdOf("Combat_Idle");
    public static readonly int Block = Animator.IdOf("Combat_Block");
    public static readonly int Dodge = Animator.IdOf("Combat_Dodge");
    public static readonly int StrafeBack = Animator.IdOf("Combat_StrafeBack");
    /// <summary>
    /// A float, not a trigger: ParticipantAnimationStateHandler sets it to 1 when a fighter is set
    /// up.
    /// </summary>
    public static readonly int CombatMode = Animator.IdOf("CombatMode");
    public static readonly int AttackNumber = Animator.IdOf("AttackNumber");

    public static readonly int HazardAttack = Animator.IdOf("Hazard_DealDamage");
    public static readonly int HazardDodge = Animator.IdOf("Hazard_Dodge");
    public static readonly int HazardBlock = Animator.IdOf("Hazard_Block");

    public static readonly int CameraEntryAnimation = Animator.IdOf("Entry");
    /// <summary>
    /// The battle camera's rest, distinct from the fighters' Idle above. It is set as a trigger and
    /// also compared with the camera's current state.
    /// </summary>
    public static readonly int CameraIdleAnimation = Animator.IdOf("Idle");
    public static readonly int CameraEndAnimation = Animator.IdOf("End");
    public static readonly int CameraPartyAttackAnimation = Animator.IdOf("PartyAttack");
    public static readonly int CameraAttackAnimationBlend = Animator.IdOf("AttackAnimBlend");
    public static readonly int CameraDodgeQuicktime = Animator.IdOf("DodgeQuicktime");
    public static readonly int CameraCritQuicktime = Animator.IdOf("CritQuicktime");

    public static readonly int SleepingState = Animator.IdOf("Sleeping");
    public static readonly int WakeUp = Animator.IdOf("WakeUp");
    public static readonly int SpeedFloat = Animator.IdOf("Speed");
    public static readonly int Starving = Animator.IdOf("Starving");
    public static readonly int Hungry = Animator.IdOf("Hungry");
    public static readonly int Eat = Animator.IdOf("Eat");
    public static readonly int Sorry = Animator.IdOf("Sorry");
    public static readonly int Happy = Animator.IdOf("Happy");
}
