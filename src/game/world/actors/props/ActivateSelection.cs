using ORV.Game.NPC;

namespace ORV.Common;

/// <summary>Grows a ring around a thing while the player is near it.</summary>
public sealed class ActivateSelection : Component
{
    [Animates("grow", "shrink")]
    public Animator SelectorAnimator = null!;

    protected override void TriggerEntered(Collider other)
    {
        if (other.IsPlayer())
            SelectorAnimator.SetTrigger("grow");
    }

    protected override void TriggerExited(Collider other)
    {
        if (other.IsPlayer())
            SelectorAnimator.SetTrigger("shrink");
    }
}
