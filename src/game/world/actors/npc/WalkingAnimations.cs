/*
 * Passes the speed to the animator for a boar and ignores it for a plant, so NpcAnimator need not
 * tell them apart.
 */
using _Game.Sources.NPC.Animations;
using ORV.Combat;

namespace WalkingAnimations;

/// <summary>Legs follow the speed.</summary>
public sealed class BoarWalk : IWalkingAnimation
{
    public void Walk(Animator animator, float speed) => animator.SetFloat(CharacterAnimationStates.SpeedFloat, speed);
}

/// <summary>Roots do not.</summary>
public sealed class PlantWalk : IWalkingAnimation
{
    public void Walk(Animator animator, float speed)
    {
    }
}
