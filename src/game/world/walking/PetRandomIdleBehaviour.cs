namespace ORV.Controller;

/// <summary>Picks one of a pet's ways to sit whenever its state is entered.</summary>
public sealed class PetRandomIdleBehaviour : StateBehaviour
{
    private const int MaxIdleAnimations = 3;

    public override void Entered(Animator animator, AnimatorState state) =>
        animator.SetFloat("SitIdleNumber", RandomStream.Shared.Range(0, MaxIdleAnimations));
}
