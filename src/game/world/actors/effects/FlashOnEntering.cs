namespace ORV.Fx;

/// <summary>Marks a state as the one of being hit, for the <see cref="HitFlash"/> on or above the animator.</summary>
public sealed class FlashOnEntering : StateBehaviour
{
    public override void Entered(Animator animator, AnimatorState state) => animator.GetComponentInParent<HitFlash>()?.Flash();
}
