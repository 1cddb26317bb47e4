using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>Takes the next action off the queue, and sees to it that each battle has its rings where they matter.</summary>
/// <remarks>The rules roll as ever; the player's chance is only sure for that one blow.</remarks>
/// <param name="rules">Whose queue it is.</param>
internal sealed class FairLuck(CombatService rules)
{
    private const int Sure = 100;
    private const int Never = -1;

    /// <summary>More than any move does without luck, counted in plain blows.</summary>
    private const int BlowsOfTheStrongestMove = 3;

    /// <summary>The first one shows what there is to dodge.</summary>
    private const int BlowToDodge = 2;

    private bool _hasOfferedCrit;
    private bool _hasOfferedDodge;
    private int _blowsAtPlayer;

    public CombatActionResult? TakeNextAction(CombatModel model)
    {
        if (model is not { Pending: [var next, ..], PlayerParticipant: { } player })
            return rules.GetNextAction();

        var attributes = player.Model.AttributeCurrent;
        var usual = (attributes.Crit, attributes.Dodge);
        if (IsBlocked(next))
            (attributes.Crit, attributes.Dodge) = (Never, Never);
        else if (!_hasOfferedCrit && next.Actor == player && CouldFell(next))
            attributes.Crit = Sure;
        else if (!_hasOfferedDodge && IsBlowAt(player, next) && ++_blowsAtPlayer >= BlowToDodge)
            attributes.Dodge = Sure;

        try
        {
            var result = rules.GetNextAction();
            _hasOfferedCrit |= result is { CanCrit: true, QuicktimeAction: not null };
            _hasOfferedDodge |= result is { CanDodge: true, QuicktimeAction: not null };
            return result;
        }
        finally
        {
            (attributes.Crit, attributes.Dodge) = usual;
        }
    }

    /// <summary>Nothing hangs on such a blow, and a ring would put it off until the target has dropped its guard.</summary>
    private static bool IsBlocked(CombatAction action) => action.Target?.Stance.Has(CombatStance.Invincible) is true;

    private static bool CouldFell(CombatAction action) =>
        action.Target is { Faction: CombatFaction.Enemies } target
        && target.Health <= BlowsOfTheStrongestMove * CombatRules.GetDamage(action.Actor.Attack, target.Defence, spread: 1);

    private static bool IsBlowAt(CombatParticipant player, CombatAction action) =>
        action.Target == player && action.Actor.Faction == CombatFaction.Enemies
        && action.Definition.CombatActionTarget is CombatTarget.Enemy or CombatTarget.Enemies;
}
