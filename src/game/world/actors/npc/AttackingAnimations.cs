using _Game.Sources.NPC.Animations;

namespace AttackingAnimations;

/// <summary>The same attack at any distance.</summary>
public sealed class BoarAttack : IAttackingAnimation
{
    public void Attack(Animator animator, float distance) => animator.SetTrigger("attack");
}

/// <summary>Lets the graph choose between snapping and spitting.</summary>
public sealed class PlantAttack : IAttackingAnimation
{
    public void Attack(Animator animator, float distance)
    {
        animator.SetFloat("distance", distance);
        animator.SetTrigger("attack");
    }
}
