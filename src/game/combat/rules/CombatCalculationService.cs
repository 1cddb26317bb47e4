namespace ORV.Services;

/// <summary>The game's rolls of the dice. They are not built yet.</summary>
public class CombatCalculationService
{
    public virtual bool InjuryCheck(int chance, int toughness)
    {
        Unbuilt.Reached("Rolling against an injury");
        return false;
    }
}
