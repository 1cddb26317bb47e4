namespace ORV.Combat;

/// <summary>
/// Reports the start and the end of its state to the <see cref="AnimationClipCallbackHelper"/> beside the animator.
/// </summary>
public sealed class StatePublisher : StateBehaviour
{
    public override void Entered(Animator animator, AnimatorState state) =>
        animator.GetComponent<AnimationClipCallbackHelper>()?.AnimationStateStarted(state.Id);

    public override void Left(Animator animator, AnimatorState state) =>
        animator.GetComponent<AnimationClipCallbackHelper>()?.AnimationStateEnded(state.Id);
}
