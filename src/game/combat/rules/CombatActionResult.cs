namespace ORV.Combat;

/// <summary>What came of a move, for the arena to show.</summary>
public sealed class CombatActionResult(CombatAction action)
{
    public CombatAction Action => action;

    /// <summary>In the order in which they arose.</summary>
    public List<ICombatEffect> Effects { get; } = [];

    public bool HasAreaOfEffect { get; set; }

    /// <summary>A dodge was rolled; the player has to confirm one of their own side.</summary>
    public bool CanDodge { get; set; }

    /// <summary>A critical hit was rolled that nobody dodges, which the player has to confirm.</summary>
    public bool CanCrit { get; set; }

    /// <summary>The move is aimed at the actor's own side.</summary>
    public bool HasBuff { get; set; }

    public bool HasCrit { get; set; }

    public bool HasDodged { get; set; }

    /// <summary>Applies the effects that were held back; called once, with whether the player was in time.</summary>
    public Action<bool>? QuicktimeAction { get; set; }
}
