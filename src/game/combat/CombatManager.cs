namespace ORV.Combat;

/// <summary>Runs a battle from the moment when its object is switched on. Battles are not built yet.</summary>
public class CombatManager : Component
{
    public CombatParticipantPreparationHelper PreparationHelper { get; } = new();

    public CombatResultHandler ResultHandler { get; } = new();

    public IEnumerator<Wait> WaitForBattleHud()
    {
        Unbuilt.Reached("The battle HUD");
        yield break;
    }
}
