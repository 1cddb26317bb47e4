namespace ORV.Combat;

/// <summary>The two sides of a battle.</summary>
public enum CombatFaction
{
    Party,
    Enemies,
}
