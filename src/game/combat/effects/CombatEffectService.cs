/*
 * Turns an action's effect list into changed numbers, changed fighters and a record for display.
 * ApplyDamageMultiplier and ApplyAdditionalDamage edit a damage map that ApplyDamageEffects then
 * takes from health, so both must run before it. ApplyStatusEffects handles the other kinds,
 * testing each target in Lands before Apply changes it. State changes at once, while the entries
 * in the result wait for Animate; a spawn or a speech happens only then.
 */
using System.Globalization;
using ORV.Combat;
using ORV.Tools;
using static ORV.Models.BalancingModel;
using DamageMap = System.Collections.Generic.Dictionary<ORV.Combat.CombatParticipant, ORV.Combat.DamageResult>;

namespace ORV.Services;

/// <summary>Carries out the effects that an action's definition lists, and notes each visible one in the result.</summary>
/// <remarks>An effect whose value makes no sense is logged and left out; the battle goes on.</remarks>
public class CombatEffectService
{
    public const string Buff = "buff";

    private const int BaseEffectChance = 21;
    private const float LevelsPerEffectChance = 3;

    [Inject] private readonly CombatTargetingService _targetingService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly RandomService _randomService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    /// <summary>All factors act before all addends, whatever their order in the list.</summary>
    public virtual int GetAttackValue(float attack, List<CombatEffectDefinition> effects)
    {
        // The filter draws lazily, one effect at a time. An unreadable value counts as 1 here and
        // as 0 below. With attack 10, a factor of 2 and an addend of 5 give 25 in either list
        // order.
        foreach (var effect in OfType(effects, CombatEffectType.AttackMultiplier).Where(Fires))
            attack *= ReadNumber(effect) ?? 1;

        foreach (var effect in OfType(effects, CombatEffectType.AttackAdditional).Where(Fires))
            attack += ReadNumber(effect) ?? 0;

        return MathUtils.RoundToIntLikeJava(attack);
    }

    /// <summary>One draw for each effect. Whom the blow itself has missed starts from the main target's damage.</summary>
    public virtual void ApplyDamageMultiplier(CombatAction action, DamageMap damage)
    {
        foreach (var effect in OfType(action.Definition.CombatEffects, CombatEffectType.DamageMultiplier).Where(Fires))
        {
            if (ReadNumber(effect) is not { } factor)
                continue;

            foreach (var target in GetStruck(action, effect, damage))
            {
                // A target outside the map borrows the main target's whole result, dodge and crit
                // flags included. With no main target, or none in the map, it starts from the
                // default result.
                if (!damage.TryGetValue(target, out var hit) && action.Target is { } main)
                    hit = damage.GetValueOrDefault(main);

                float scaled = hit.Damage * factor;
                // Fractions are cut, yet a small blow or heal keeps one point: 7 times 0.5 gives
                // 3, 1 times 0.5 gives 1, and -1 times 0.5 gives -1. Zero stays 0.
                damage[target] = hit with { Damage = MathF.Abs(scaled) < 1 ? MathF.Sign(scaled) : (int)scaled };
            }
        }
    }

    /// <summary>One draw for each target of each effect.</summary>
    public virtual void ApplyAdditionalDamage(CombatAction action, DamageMap damage)
    {
        foreach (var effect in OfType(action.Definition.CombatEffects, CombatEffectType.DamageAdditional))
        {
            foreach (var target in GetStruck(action, effect, damage))
            {
                var hit = damage.GetValueOrDefault(target);
                // The draw comes first, so a bad value is logged only when the effect fires. A
                // target outside the map starts from 0 and enters it only here; 5 plus 1.5 is cut
                // to 6.
                if (Fires(effect) && ReadNumber(effect) is { } addend)
                    damage[target] = hit with { Damage = (int)(hit.Damage + addend) };
            }
        }
    }

    public virtual void ApplyDamageEffects(CombatModel model, DamageMap damage, CombatActionResult result)
    {
        foreach (var participant in model.Participants)
        {
            if (!damage.TryGetValue(participant, out var hit))
                continue;

            bool blocked = participant.Stance.Has(CombatStance.Invincible);
            // A negative amount is a heal, which an invincible stance stops as it does a blow.
            // Heals also pass by the perk below.
            int amount = blocked || hit.Dodged ? 0 : hit.Crit ? hit.CritDamage : hit.Damage;
            if (amount > 0 && result.Action.Target is { ParticipantBehaviour.IsPlayer: true })
                amount = _characterService.TryApplyPerk(PerkType.InverseDamage, amount);

            // A party member's dodge counts only if the result says so. Otherwise the entry shows
            // no dodge, and the subtraction below takes 0, because the amount is already 0.
            bool dodged = hit.Dodged && (result.HasDodged || !participant.ParticipantBehaviour.IsPlayerParty);
            if (!dodged)
            {
                participant.Health -= amount;
                // Healing a monster lowers this total, as its amount is negative.
                if (participant is MonsterCombatParticipant)
                    model.DamageDealt += amount;
            }

            // A guard keeps out blows, not what friends do for each other.
            result.Effects.Add(new CombatEffectDamage(participant, amount, hit.Crit, blocked && !result.HasBuff, dodged));
        }
    }

    /// <summary>Every effect of the action costs a draw here, also those that have had their say on the damage.</summary>
    public virtual void ApplyStatusEffects(CombatAction action, CombatActionResult result)
    {
        // Swapping the two tests would skip draws and shift the random sequence. The filter is
        // lazy, so the rolls in Lands for one effect come before the draw for the next.
        foreach (var effect in action.Definition.CombatEffects.Where(effect => Fires(effect) && !ChangesDamage(effect)))
        {
            foreach (var target in _targetingService.GetTargets(action, effect.CombatEffectTarget))
            {
                if (Lands(action.Actor, target, result))
                    Apply(effect, target, result);
            }
        }
    }

    public virtual void ApplyInjury(CombatParticipant attacker, CombatParticipant defender, CombatActionResult result)
    {
        if (defender.IsAliveAndParticipating)
            GiveBuff(attacker.Injury, defender, result);
    }

    private static IEnumerable<CombatEffectDefinition> OfType(List<CombatEffectDefinition> effects, CombatEffectType type) =>
        effects.Where(effect => effect.CombatEffectType == type);

    /// <summary>
    /// Relies on the enum keeping the damage kinds side by side; a kind moved out of this range
    /// would reach ApplyStatusEffects.
    /// </summary>
    private static bool ChangesDamage(CombatEffectDefinition effect) =>
        effect.CombatEffectType is >= CombatEffectType.AttackMultiplier and <= CombatEffectType.DamageAdditional;

    /// <summary>
    /// Gives null, after logging, for missing, malformed, infinite or NaN text. The invariant
    /// culture makes "1.5" read alike under any regional setting.
    /// </summary>
    private static float? ReadNumber(CombatEffectDefinition effect)
    {
        if (float.TryParse(effect.Value, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number))
            return number;

        LoggingService.LogError($"The value '{effect.Value}' of a combat effect {effect.CombatEffectType} is no number.");
        return null;
    }

    /// <summary>
    /// Turns an unknown key into a logged null that callers can match on; other exceptions pass
    /// through.
    /// </summary>
    private static T? LookUp<T>(Func<T?> find)
        where T : class
    {
        try
        {
            return find();
        }
        catch (KeyNotFoundException unknown)
        {
            LoggingService.LogError(unknown.Message);
            return null;
        }
    }

    /// <summary>The blow's own targets are settled: a confused fighter would else choose anew, and wound by a mere cry.</summary>
    private IReadOnlyList<CombatParticipant> GetStruck(CombatAction action, CombatEffectDefinition effect, DamageMap damage) =>
        effect.CombatEffectTarget == CombatTarget.Default
            ? [.. damage.Keys]
            : _targetingService.GetTargets(action, effect.CombatEffectTarget);

    private bool Fires(CombatEffectDefinition effect) => _randomService.Float() <= effect.Trigger;

    /// <summary>
    /// Members of the actor's faction accept an effect without a roll. An invincible opponent is
    /// passed over with neither roll nor entry; only a lost roll is shown as resisted.
    /// </summary>
    private bool Lands(CombatParticipant actor, CombatParticipant target, CombatActionResult result)
    {
        if (target.Faction == actor.Faction)
            return true;

        if (target.Stance.Has(CombatStance.Invincible))
            return false;

        // Strictly below: against a chance of 24 and toughness 10, a roll of 13 lands and a roll
        // of 14 is resisted.
        if (target.Toughness + _randomService.Roll20() < GetEffectChance(actor))
            return true;

        result.Effects.Add(new CombatEffectResisted(target));
        return false;
    }

    private int GetEffectChance(CombatParticipant actor)
    {
        var character = _modelCache.Get<CharacterModel>();
        return actor.ParticipantBehaviour switch
        {
            { IsPlayer: true } => AtLevel(character.Level),
            { IsPet: true } => AtLevel(character.EquippedPet?.Level ?? 0),
            _ => actor.InjuryChance,
        };

        // The divisor is a float, so level 10 gives 3.33, rounded to 3, and a chance of 24. Level
        // 0, also used when no pet is equipped, gives 21.
        static int AtLevel(int level) => BaseEffectChance + MathUtils.RoundToIntLikeJava(level / LevelsPerEffectChance);
    }

    private void Apply(CombatEffectDefinition effect, CombatParticipant target, CombatActionResult result)
    {
        switch (effect.CombatEffectType)
        {
            // If the lookup fails, no other case matches, so nothing changes and nothing is shown.
            case CombatEffectType.Stance when LookUp(() => _balancingService.GetStanceDefinition(effect.Value)) is { } stance:
                target.Stance.Add(stance);
                result.Effects.Add(new CombatEffectStance(target, stance));
                break;
            // Both removal kinds call the same Cleanse, which covers stances and temporary buffs
            // alike; they differ only in the entry shown.
            case CombatEffectType.StanceRemove:
                result.Effects.Add(new CombatEffectClearStance(target));
                Cleanse(target, effect.Value);
                break;
            case CombatEffectType.Buff:
                GiveBuff(effect.Value, target, result);
                break;
            case CombatEffectType.BuffRemove:
                result.Effects.Add(new CombatEffectClearBuff(target));
                Cleanse(target, effect.Value);
                break;
            // The fighter gets the full fraction and the display a cut one: 2.5 is added, 2 is
            // shown.
            case CombatEffectType.Initiative when ReadNumber(effect) is { } amount:
                target.Initiative += amount;
                result.Effects.Add(new CombatEffectInitiative(target, (int)amount));
                break;
            // Nothing joins the battle yet: Animate publishes the request, with the actor's
            // faction as the side to join.
            case CombatEffectType.Spawn:
                result.Effects.Add(new CombatEffectSpawn(target, effect.Value, result.Action.Actor.Faction, _messageBroker));
                break;
            case CombatEffectType.Speech:
                result.Effects.Add(new CombatEffectSpeech(target, effect.Value, _messageBroker));
                break;
        }
    }

    private void GiveBuff(string? type, CombatParticipant target, CombatActionResult result)
    {
        if (LookUp(() => _balancingService.GetBuffDefinition(type)) is not { } buff)
            return;

        result.Effects.Add(new CombatEffectBuff(target, buff));
        _buffService.ObtainBuff(target.Model, buff);
    }

    private void Cleanse(CombatParticipant target, string categoryName)
    {
        // "buff" in upper or lower case picks buffs; other text, or null, picks debuffs.
        var category = Buff.Equals(categoryName, StringComparison.OrdinalIgnoreCase) ? BuffCategory.Buff : BuffCategory.Debuff;
        target.Stance.Clear(category);
        _buffService.RemoveTemporaryBuffs(target.Model, category);
    }
}
