using AttackingAnimations;
using SpottingAnimations;
using WalkingAnimations;

namespace ORV.Game.NPC.Animators;

/// <summary>For a creature that walks, and bristles while it sees the player.</summary>
public sealed class BoarAnimator : NpcAnimator
{
    public BoarAnimator() =>
        (WalkingAnimation, AttackingAnimation, SpottingAnimation) = (new BoarWalk(), new BoarAttack(), new BigBoarSpotting());
}

/// <summary>For a creature that walks, and flinches when it sees the player.</summary>
public sealed class LittleBoarAnimator : NpcAnimator
{
    public LittleBoarAnimator() =>
        (WalkingAnimation, AttackingAnimation, SpottingAnimation) = (new BoarWalk(), new BoarAttack(), new LittleBoarSpotting());
}

/// <summary>For a rooted creature, whose attack depends on the distance.</summary>
public sealed class PlantAnimator : NpcAnimator
{
    public PlantAnimator() =>
        (WalkingAnimation, AttackingAnimation, SpottingAnimation) = (new PlantWalk(), new PlantAttack(), new PlantSpotting());
}
