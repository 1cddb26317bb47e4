namespace ORV.Game.NPC;

/// <summary>Shows what a creature of a stage is doing.</summary>
public interface INpcAnimator
{
    void PerformWalk(float speed);

    void PerformAttack(float distance);

    void PerformInRangeSpotting();

    void PerformOutOfRangeSpotting();

    void Hit();

    void Die();

    void Idle();
}
