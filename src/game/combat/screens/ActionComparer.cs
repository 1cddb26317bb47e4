using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Every list of actions that the player sees begins with the cheapest.</summary>
public sealed class ActionComparer : IComparer<CombatActionDefinition>
{
    public int Compare(CombatActionDefinition? x, CombatActionDefinition? y) => Nullable.Compare(x?.Initiative, y?.Initiative);
}
