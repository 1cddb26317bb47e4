using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>What one action button stands for, and the state that it shows.</summary>
public sealed class CombatActionViewModel
{
    public required CombatActionDefinition Definition { get; init; }

    public CombatActionResourceLink? ResourceLink { get; init; }

    public CombatActionResourceLink? ChargeResourceLink { get; init; }

    public bool IsCoopAction { get; init; }

    public bool IsPetAction { get; init; }

    /// <summary>It takes the sting out of a heavy blow.</summary>
    public bool AnswersHeavyBlow { get; init; }

    /// <summary>It is ready, and has said so.</summary>
    public bool IsActive { get; set; }

    public bool IsCharged { get; set; }

    /// <summary>The pet is exhausted.</summary>
    public bool IsLocked { get; set; }
}
