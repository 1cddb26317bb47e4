/*
 * Each frame moves the object towards its target and then turns it, steered by public fields that
 * callers may change at any time. SetTargetPosition starts a flight, and Fly ends it by clearing
 * HasTarget.
 */
using ORV.Extensions;

namespace ORV.Flow;

/// <summary>The parrot of the tutorials: it flies where a script sends it, and at rest turns to whom it speaks.</summary>
public sealed class TutorialDidarura : Component
{
    private const float TurnFactorInFlight = 2;

    public Vector3 TargetPosition;
    public bool HasTarget;
    public Transform? LookAt;
    public bool IsTalking;

    /// <summary>In metres a second.</summary>
    public float Speed = 5;

    public float RotationSpeed = 4;

    private readonly int _speedAnimationHash = Animator.IdOf("Speed");
    private readonly int _isTalkingAnimationHash = Animator.IdOf("IsTalking");
    private Animator _animator = null!;

    public void SetTargetPosition(Vector3 position) => (TargetPosition, HasTarget) = (position, true);

    protected override void Started() => _animator = RequireComponent<Animator>();

    protected override void Update()
    {
        float seconds = World.Clock.DeltaTime;
        var from = Transform.Position;
        if (HasTarget)
            Fly(from, seconds * Speed);

        // Reads HasTarget again after Fly, so in the frame of arrival it already turns to LookAt.
        if (HasTarget)
            Transform.TurnTowards(TargetPosition, seconds * RotationSpeed * TurnFactorInFlight);
        else if (LookAt.Exists())
            Transform.TurnTowards(LookAt.Position, seconds * RotationSpeed);
        _animator.SetBool(_isTalkingAnimationHash, IsTalking);
    }

    private void Fly(Vector3 from, float step)
    {
        // At speed 5 and a frame of 0.02 seconds the step is 0.1: from that distance or less it
        // lands exactly on the target, so it cannot overshoot.
        HasTarget = Vector3.Distance(from, TargetPosition) > step;
        Transform.Position = HasTarget ? Maths.MoveTowards(from, TargetPosition, step) : TargetPosition;
        _animator.SetFloat(_speedAnimationHash, HasTarget ? step : 0);
    }
}
