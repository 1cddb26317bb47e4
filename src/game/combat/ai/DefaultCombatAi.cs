/*
 * Both choices go through Pick, which looks at nothing but the list, so the model passed in has no
 * influence; SetRandomService must run before the first choice from a filled list.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>Chooses at random.</summary>
public sealed class DefaultCombatAi : ICombatAi
{
    private RandomService _random = null!;

    public void SetRandomService(RandomService random) => _random = random;

    public CombatActionDefinition? GetNextCombatAction(List<CombatActionDefinition> possibleActions, IBuffableEntity model) =>
        Pick(possibleActions);

    public CombatParticipant? GetTarget(List<CombatParticipant> possibleTargets) => Pick(possibleTargets);

    private T? Pick<T>(List<T> choices)
        where T : class => choices.Count > 0 ? choices[_random.Range(0, choices.Count)] : null;
}
