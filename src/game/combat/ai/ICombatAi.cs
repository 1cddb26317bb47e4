using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>The choices that one fighter makes by itself. From an empty list it chooses nothing.</summary>
public interface ICombatAi
{
    void SetRandomService(RandomService random);

    CombatActionDefinition? GetNextCombatAction(List<CombatActionDefinition> possibleActions, IBuffableEntity model);

    CombatParticipant? GetTarget(List<CombatParticipant> possibleTargets);
}
