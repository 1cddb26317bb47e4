using _Game.Sources.NPC.Animations;

namespace SpottingAnimations;

/// <summary>Holds a threatening pose while the player is in sight.</summary>
public class BigBoarSpotting : ISpottingAnimation
{
    private static readonly int Engaged = Animator.IdOf("Engaged");

    public void SpotIn(Animator animator) => animator.SetBool(Engaged, true);

    public void SpotOut(Animator animator) => animator.SetBool(Engaged, false);
}

/// <summary>A plant threatens as a big boar does.</summary>
public sealed class PlantSpotting : BigBoarSpotting;

/// <summary>Flinches.</summary>
public sealed class LittleBoarSpotting : ISpottingAnimation
{
    public void SpotIn(Animator animator) => animator.SetTrigger("hit");

    public void SpotOut(Animator animator)
    {
    }
}
