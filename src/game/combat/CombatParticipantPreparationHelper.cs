namespace ORV.Combat;

/// <summary>Places the fighters in the arena.</summary>
public class CombatParticipantPreparationHelper
{
    public List<CombatParticipant> AllEnemies { get; } = [];

    public void ReparentEnemiesToStage() => Unbuilt.Reached("Placing fighters");
}
