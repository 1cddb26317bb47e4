namespace _Game.Sources.NPC.Animations;

/// <summary>How walking reaches a creature's animator.</summary>
public interface IWalkingAnimation
{
    void Walk(Animator animator, float speed);
}

/// <summary>How an attack reaches a creature's animator.</summary>
public interface IAttackingAnimation
{
    void Attack(Animator animator, float distance);
}

/// <summary>How seeing and losing the player reach a creature's animator.</summary>
public interface ISpottingAnimation
{
    void SpotIn(Animator animator);

    void SpotOut(Animator animator);
}
