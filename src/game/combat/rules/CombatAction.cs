using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>A move that has been decided: who does what to whom.</summary>
public sealed class CombatAction
{
    public DateTime QueueTime { get; init; }

    public DateTime ExecutedTime { get; set; }

    public required CombatParticipant Actor { get; init; }

    /// <summary>Where effects for one target aim; it passes to another when this one falls.</summary>
    public CombatParticipant? Target { get; set; }

    public required CombatActionDefinition Definition { get; init; }

    public CombatActionResourceLink? ResourceLink { get; init; }

    public CombatStateActionType StateType { get; init; }

    /// <summary>What the actor chose; it differs from <see cref="Definition"/> when a charge is released.</summary>
    public CombatActionDefinition? ChargeSource { get; init; }

    /// <summary>Brought about by a moment of the battle, not paid for.</summary>
    public bool IsStateAction => StateType > CombatStateActionType.Charged;
}
