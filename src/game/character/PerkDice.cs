namespace ORV.Services;

/// <summary>Decides whether a perk fires: by the server's rolls where those count, else by the game's own dice.</summary>
public static class PerkDice
{
    /// <summary>Decides once: each call uses up a roll.</summary>
    public static bool IsTriggered(this CharacterModel.Perk perk) =>
        perk.Definition.RequiresBackend() ? perk.IsQueueTriggered() : perk.IsChanceTriggered();

    public static bool IsChanceTriggered(this CharacterModel.Perk perk) =>
        perk.HasChance() && RandomStream.Shared.Range(0, 100) < perk.Chance;
}
