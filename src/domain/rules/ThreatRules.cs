namespace ORV.Rules;

/// <summary>How strong a player is against enemies right now.</summary>
public static class ThreatRules
{
    private const float LevelsInFullHealth = 6;

    /// <summary>Her level, less some for wounds: with half of her health left, an even fight is dangerous.</summary>
    public static int GetFightingLevel(CharacterModel player)
    {
        float missing = 1 - (float)player.Health / player.AttributeCurrent.MaxHitpoints;
        return player.Level - (int)(LevelsInFullHealth * Math.Clamp(missing, 0, 1));
    }
}
