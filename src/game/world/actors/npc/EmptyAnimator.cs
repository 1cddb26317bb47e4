using ORV.Game.NPC.Animators;

namespace ORV.Game.NPC;

/// <summary>For a creature without an animated model.</summary>
public sealed class EmptyAnimator : NpcAnimator;
