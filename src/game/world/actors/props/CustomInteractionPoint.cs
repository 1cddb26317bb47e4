namespace ORV.Common;

/// <summary>A tap on this object's collider, on the layer of this name, sends the player to a spot beside it.</summary>
public sealed class CustomInteractionPoint : Component
{
    public Transform? InteractionPoint;
}
