namespace ORV.Combat;

/// <summary>One consequence of a move that the rules have settled, to be shown when the blow lands.</summary>
public interface ICombatEffect
{
    CombatParticipant Target { get; }

    /// <param name="link">The look of the action that has caused it.</param>
    void Animate(CombatActionResourceLink link);
}
