namespace ORV.Rules;

/// <summary>What a blow does and whether an injury is shrugged off; the caller brings the luck.</summary>
public static class CombatRules
{
    public const float LowestSpread = 0.9f;
    public const float HighestSpread = 1.1f;

    /// <param name="spread">The blow's luck, from <see cref="LowestSpread"/> to <see cref="HighestSpread"/>.</param>
    public static int GetDamage(int attack, int defence, float spread) =>
        Math.Max(0, (int)(spread * ((float)attack * attack / (Math.Max(0, defence) + 1)) + 1));

    /// <param name="roll">A whole number from 1 to 19.</param>
    public static bool ResistsInjury(int chance, int toughness, int roll) => roll + toughness >= chance;
}
