namespace ORV.Combat;

/// <summary>Ends a battle. Battles are not built yet.</summary>
public class CombatResultHandler
{
    public void CancelCombat() => Unbuilt.Reached("Leaving a battle");

    public void LoseCombat() => Unbuilt.Reached("Losing a battle");

    public void Revive() => Unbuilt.Reached("Getting up in a battle");
}
