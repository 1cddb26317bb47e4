/*
 * Sends walking, attacking and spotting on to animation objects that a derived class sets in its
 * constructor. Hits and death set the model's parameters directly. NpcBehaviour drives it, with
 * PerformWalk on each update while the creature lives and has a pathfinder, and with Die when it
 * is killed or a dead one is enabled again.
 */
using _Game.Sources.NPC.Animations;

namespace ORV.Game.NPC.Animators;

/// <summary>
/// Turns what a creature does into parameters of its model's animator; nothing happens while that is not ready.
/// </summary>
public abstract class NpcAnimator : Component, INpcAnimator
{
    private static readonly int HitTrigger = Animator.IdOf("hit");
    private static readonly int Life = Animator.IdOf("life");

    [Animates("hit", "life")]
    public Animator? ModelAnimator;

    protected IWalkingAnimation? WalkingAnimation { get; init; }

    protected IAttackingAnimation? AttackingAnimation { get; init; }

    protected ISpottingAnimation? SpottingAnimation { get; init; }

    /// <summary>
    /// Checked anew at each call, so a call that comes too early is dropped, not kept for later.
    /// </summary>
    private Animator? Ready => ModelAnimator.Exists() && ModelAnimator.IsInitialised ? ModelAnimator : null;

    public virtual void PerformWalk(float speed)
    {
        if (Ready is { } animator)
            WalkingAnimation?.Walk(animator, speed);
    }

    public virtual void PerformAttack(float distance)
    {
        if (Ready is { } animator)
            AttackingAnimation?.Attack(animator, distance);
    }

    public virtual void PerformInRangeSpotting()
    {
        if (Ready is { } animator)
            SpottingAnimation?.SpotIn(animator);
    }

    public virtual void PerformOutOfRangeSpotting()
    {
        if (Ready is { } animator)
            SpottingAnimation?.SpotOut(animator);
    }

    public virtual void Hit() => Ready?.SetTrigger(HitTrigger);

    public virtual void Die()
    {
        Ready?.SetInteger(Life, -1);
        // Layers count from zero, so this takes the second one out of the pose.
        Ready?.SetLayerWeight(1, 0);
    }

    public virtual void Idle()
    {
    }
}
