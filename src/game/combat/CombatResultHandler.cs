namespace ORV.Combat;

/// <summary>Ends a battle. Battles are not built yet.</summary>
public class CombatResultHandler
{
    public void CancelCombat() => Unbuilt.Reached("Leaving a battle");
}
