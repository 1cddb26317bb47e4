namespace ORV.Game.NPC;

/// <summary>Tells the player from everything else that walks into a trigger.</summary>
public static class PlayerTag
{
    public const string Name = "Player";

    public static bool IsPlayer(this Collider collider) => collider.GameObject.Tag == Name;
}
