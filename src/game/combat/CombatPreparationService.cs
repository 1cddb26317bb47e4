using ORV.Game.NPC;

namespace ORV.Services;

/// <summary>Takes fighters from the stage into a battle and back. It is not built yet, so there is nothing to clear.</summary>
public class CombatPreparationService
{
    public virtual void AddParticipant(EnemyNpcBehaviour enemy) => Unbuilt.Reached("Preparing battles");

    public virtual void RemoveParticipant(EnemyNpcBehaviour enemy) => Unbuilt.Reached("Preparing battles");

    public virtual bool IsPlayerAlive() => false;

    public virtual void PrepareAndShowBattleStartView() => Unbuilt.Reached("Preparing battles");

    public void CleanupCombatPrep()
    {
    }

    public void CleanUpAfterBattle(bool hasWon) => Unbuilt.Reached("Preparing battles");

    public void SetPlayerStageComponentsEnabled(bool enabled) => Unbuilt.Reached("Preparing battles");

    public void SetCoopStageComponentsEnabled(bool enabled) => Unbuilt.Reached("Preparing battles");

    public void SetPetStageComponentsEnabled(bool enabled) => Unbuilt.Reached("Preparing battles");

    public void SetEnemyStageComponentsEnabled(GameObject enemy, bool enabled) => Unbuilt.Reached("Preparing battles");

    public void TeleportEnemiesToStartingStagePositions() => Unbuilt.Reached("Preparing battles");
}
