namespace ORV.Combat;

/// <summary>Decides which enemy acts next, and how. It lives for one battle.</summary>
public interface IEnemyGroupAi : IDisposable
{
    void InitCombatAi();

    void UpdateAi();
}
