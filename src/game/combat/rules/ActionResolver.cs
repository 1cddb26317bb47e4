using ORV.Objectives.Events;
using static ORV.Models.BalancingModel;
using DamageMap = System.Collections.Generic.Dictionary<ORV.Combat.CombatParticipant, ORV.Combat.DamageResult>;

namespace ORV.Combat;

/// <summary>Turns a move into numbers and applies them, at once or when its quick-time event is over.</summary>
/// <remarks>The number and order of the draws are part of the rules: a battle replays from the same random state.</remarks>
internal sealed class ActionResolver
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly CombatTargetingService _targetingService = null!;
    [Inject] private readonly CombatCalculationService _calculationService = null!;
    [Inject] private readonly CombatEffectService _effectService = null!;

    /// <param name="applied">Runs when the effects have been applied.</param>
    public CombatActionResult Calculate(CombatModel model, CombatAction action, Action<CombatActionResult> applied)
    {
        var result = new CombatActionResult(action);
        var damage = RollDamage(model, result);
        bool isParty = action.Actor.ParticipantBehaviour.IsPlayerParty;
        if (isParty && result.CanCrit)
        {
            result.QuicktimeAction = success =>
            {
                result.HasCrit = success;
                Apply(damage.ToDictionary(hit => hit.Key, hit => hit.Value with { Crit = success }));
            };
        }
        else if (!isParty && damage.Any(hit => hit.Value.Dodged && hit.Key.ParticipantBehaviour.IsPlayerParty))
        {
            result.QuicktimeAction = success =>
            {
                result.HasDodged = success;
                Apply(damage.ToDictionary(hit => hit.Key, hit => hit.Value with { Dodged = success }));
            };
        }
        else
        {
            Apply(damage);
        }

        return result;

        void Apply(DamageMap decided)
        {
            ApplyEffects(model, result, decided);
            applied(result);
        }
    }

    private DamageMap RollDamage(CombatModel model, CombatActionResult result)
    {
        var action = result.Action;
        var targets = _targetingService.GetTargets(action, action.Definition.CombatActionTarget);
        int attack = _effectService.GetAttackValue(action.Actor.Attack, action.Definition.CombatEffects);
        result.HasAreaOfEffect = targets.Count > 1;

        // Whoever taunts draws the attacker too, not only the blow; and a confused one runs up to whom he takes for a foe.
        if (action.Definition.CombatActionTarget == CombatTarget.Enemy && targets is [var struck] && struck != action.Actor)
            action.Target = struck;

        // The blow goes through the air, which the player has to see.
        if (targets.Count == 0 && action.Target is { } hidden && hidden.Stance.Has(CombatStance.Invisible))
            result.Effects.Add(new CombatEffectDamage(hidden, 0, Crit: false, Block: false, Dodged: true));

        DamageMap damage = [];
        foreach (var participant in model.Participants.ToArray())
        {
            if (targets.Contains(participant))
            {
                var rolled = damage[participant] = RollAgainst(participant, attack, model, result);
                bool isPerson = action.Actor.ParticipantBehaviour.IsHumanoid;
                result.CanCrit |= rolled is { Crit: true, Dodged: false } && isPerson;
                result.CanDodge |= rolled.Dodged && !isPerson;
            }

            RollInjury(action.Actor, participant, result);
        }

        return damage;
    }

    private DamageResult RollAgainst(CombatParticipant defender, int attack, CombatModel model, CombatActionResult result)
    {
        if (result.Action.Definition.CombatActionTarget is CombatTarget.Self or CombatTarget.Party)
        {
            result.HasBuff = true;
            return _calculationService.CalculateBaseDamage(attack, critChance: 0, defender.Defence, dodgeChance: 0);
        }

        var rolled = _calculationService.CalculateBaseDamage(attack, result.Action.Actor.Crit, defender.Defence, defender.Dodge);

        // Nothing hangs on a blow that is blocked anyway, and a ring would put it off until the guard is down.
        if (defender.Stance.Has(CombatStance.Invincible))
            rolled = rolled with { Crit = false, Dodged = false };

        // The ring would ask whoever is confused to hit herself harder.
        if (defender.Faction == result.Action.Actor.Faction)
            rolled = rolled with { Crit = false };

        return rolled with { Damage = (int)(rolled.Damage * model.DoomTimerDamageModifier) };
    }

    /// <summary>Everybody in the battle runs the risk, the attacker's own side too.</summary>
    private void RollInjury(CombatParticipant attacker, CombatParticipant other, CombatActionResult result)
    {
        if (!string.IsNullOrEmpty(attacker.Injury) && !_calculationService.InjuryCheck(attacker.InjuryChance, other.Toughness))
            _effectService.ApplyInjury(attacker, other, result);
    }

    /// <summary>A blow that could have been dodged only grazes: its plain damage is all that it can do.</summary>
    private void ApplyEffects(CombatModel model, CombatActionResult result, DamageMap damage)
    {
        if (!result.CanDodge)
        {
            _effectService.ApplyDamageMultiplier(result.Action, damage);
            _effectService.ApplyAdditionalDamage(result.Action, damage);
        }

        _effectService.ApplyDamageEffects(model, damage, result);
        if (result.CanDodge)
            return;

        // What was blocked, or has healed, cost the player nothing.
        if (result.Effects.Exists(effect => effect is CombatEffectDamage { Target.Model: CharacterModel, Damage: > 0 }))
            _messageBroker.Pub(new PlayerReceivedDamageEvent());
        _effectService.ApplyStatusEffects(result.Action, result);
    }
}
