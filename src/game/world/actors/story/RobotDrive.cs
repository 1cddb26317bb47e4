using ORV.Combat;

namespace ORV.Game.NPC;

/// <summary>Runs a robot's tracks while its animator drives, and lets off steam when it has seen the player.</summary>
public sealed class RobotDrive : Component
{
    private static readonly int Engaged = Animator.IdOf("Engaged");

    public RobotThread Tracks = null!;

    [Animates("Engaged")]
    public Animator Animator = null!;

    /// <summary>Far slower than the ground passes: treads at the true speed would flicker.</summary>
    public float BeltSpeed = 0.8f;

    private bool _wasEngaged;

    protected override void Update()
    {
        int? state = Animator.GetCurrentState()?.Id;
        bool drives = state == CharacterAnimationStates.Run || Animator.GetFloat(CharacterAnimationStates.SpeedFloat) > 0;
        Tracks.SetSpeed(state == CharacterAnimationStates.StrafeBack ? -BeltSpeed : drives ? BeltSpeed : 0);

        bool isEngaged = Animator.GetBool(Engaged);
        if (isEngaged && !_wasEngaged)
            Tracks.ActivateParticles(Tracks.isGustav);
        _wasEngaged = isEngaged;
    }
}
