/*
 * Turns the combat side of the balancing data, from actions and buffs to enemies and pets, into
 * the model's definitions. Enemies and pets refer to combat actions, and pets also to perks and
 * upgrade costs, which are looked up in _model, so those have to be there first. Charges are
 * linked in a pass of their own, LinkCharges, once the actions are in the model.
 */
using ORV.Rules;
using static ORV.Builder.WireValues;
using static ORV.Models.BalancingModel;

namespace ORV.Builder;

public sealed partial class BalancingConverter
{
    /// <summary>
    /// Leaves ChargeCombatAction unset, because the action it names may not have been converted
    /// yet; LinkCharges fills it in.
    /// </summary>
    private static CombatActionDefinition CreateCombatAction(Proto.CombatActionDefinition wire) => new()
    {
        Charges = wire.charges,
        Initiative = wire.initiative,
        CombatActionTarget = wire.target.ToModel(),
        CombatEffects = wire.effects.ConvertAll(effect => new CombatEffectDefinition
        {
            Value = effect.value,
            CombatEffectTarget = effect.target.ToModel(),
            CombatEffectType = effect.type.ToModel(),
            Trigger = effect.trigger,
        }),
    };

    /// <summary>
    /// Needs the actions in _model already, so that one may charge another that comes later in the
    /// list. An unknown target is logged and the action stays without one, while the rest are still
    /// linked.
    /// </summary>
    private void LinkCharges(List<Proto.CombatActionDefinition> actions)
    {
        foreach (var wire in actions.Where(action => action.charges > 0))
        {
            if (_model.CombatActions.TryGetValue(wire.charge_target, out var target))
                _model.GetCombatAction(wire.type).ChargeCombatAction = target;
            else
                LogMissingCharge(wire);
        }
    }

    private static void LogMissingCharge(Proto.CombatActionDefinition wire) =>
        Trace.TraceError(
            $"Could not update charges, missing combat actions in balancing: {wire.type}, {wire.charge_target}");

    /// <summary>
    /// The names cross over: the wire's category becomes the stance, and its buffCategory becomes
    /// the category.
    /// </summary>
    private static StanceDefinition CreateStance(Proto.StanceDefinition wire) =>
        new() { Stance = wire.category.ToModel(), Duration = wire.duration, Category = wire.buffCategory.ToModel() };

    private static BuffDefinition CreateBuff(Proto.BuffDefinition wire) => new()
    {
        Category = wire.category.ToModel(),
        Duration = wire.duration,
        Modifier = CreateModifier(wire.modifier),
        FollowUp = wire.follow_up,
        IsFoodBuff = wire.food,
        HotValue = wire.hot_value,
        PremiumCosts = wire.premium_costs,
        RemoveItem = wire.remove_item,
        Persistent = wire.persistent,
    };

    /// <summary>
    /// Copies the list, so that later changes to the wire's list do not reach the model.
    /// </summary>
    private static RoleDefinition CreateRole(Proto.RoleDefinition wire) => new() { CombatActions = [.. wire.combat_actions] };

    private EnemyDefinition CreateEnemy(Proto.EnemyDefinition wire)
    {
        // An enemy without stats gets the defaults of an empty modifier instead of failing.
        var stats = wire.stats ?? new Proto.Modifier();
        // The cast cuts the fraction off the walking speed: 3.9 becomes 3.
        var enemy = new EnemyDefinition
        {
            Level = wire.level,
            Attack = stats.attack,
            AttackSpeed = stats.attack_speed,
            Defence = stats.defence,
            HitPoints = stats.hit_points_max,
            WalkingSpeed = (int)stats.walking_speed,
            CritChance = stats.crit_chance,
            DodgeChance = stats.dodge_chance,
            Experience = wire.exp,
            RankingPoints = wire.ranking_points,
            InjuryBuff = wire.injury_buff,
            InjuryChance = wire.injury_chance,
            CombatActions = FindCombatActions(wire.combat_actions),
            CombatPattern = wire.combat_pattern,
            CombatGroupPattern = wire.combat_group_pattern,
            CombatRole = wire.combat_role.ToModel(),
            RageCount = wire.rage_count,
            RagePattern = wire.rage_pattern,
        };
        AddStateAction(enemy, CombatStateActionType.Entry, wire.entry_action);
        AddStateAction(enemy, CombatStateActionType.Death, wire.death_action);
        AddStateAction(enemy, CombatStateActionType.Solo, wire.empty_party_action);
        AddStateAction(enemy, CombatStateActionType.Fiesta, wire.full_party_action);
        return enemy;
    }

    /// <summary>
    /// An empty name means that the enemy does nothing special in that state. The state then gets
    /// no entry, so readers must expect it to be missing.
    /// </summary>
    private void AddStateAction(EnemyDefinition enemy, CombatStateActionType state, string action)
    {
        if (action.Length > 0)
            enemy.CombatStateActions[state] = _model.GetCombatAction(action);
    }

    private static PerkDefinition CreatePerk(Proto.PerkDefinition wire) =>
        new() { Perk = WireEnums.ToPerkType(wire.type), Arithmetic = wire.arithmetic.ToModel(), Modifier = wire.modifier };

    private PetDefinitionModel CreatePet(Proto.PetDefinition wire)
    {
        // Take would quietly add up fewer costs if the rank went beyond the list, and the pet
        // would come out too cheap, so this stops the conversion instead.
        if (wire.unlockRank > _model.PetUpgradeCosts.Count)
            throw new InvalidDataException($"The pet {wire.type} unlocks at rank {wire.unlockRank}, which has no upgrade cost.");

        // The unlock amount is the sum of the costs up to the unlock rank: with costs of 10, 20
        // and 40, rank 2 needs 30 shards. Rarity counts from 1 on the wire and from 0 in the
        // model. CombatActions has an entry for each rank from 1 to the number of rank factors,
        // even one for which the wire names no action, whereas PerkChances has only the ranks that
        // occur in the chances.
        return new PetDefinitionModel
        {
            Rarity = (ItemRarity)(wire.rarity - 1),
            UnlockRank = wire.unlockRank,
            ShardCurrency = wire.shard_currency ?? "",
            ShardUnlockAmount = _model.PetUpgradeCosts.Take(wire.unlockRank).Sum(),
            RankAttributeFactors = wire.rank_attribute_factors.ConvertAll(CreateQualityModifier),
            PlayerAttributes = wire.player_attributes.ConvertAll(CreateQualityModifier),
            BasePlayerAttributes = wire.player_base_attributes.ConvertAll(CreateModifier),
            PerkChances = wire.chances.GroupBy(chance => chance.rank, CreatePerkChance)
                .ToTable(rank => rank.Key, Enumerable.ToList),
            CombatActions = Enumerable.Range(1, wire.rank_attribute_factors.Count).ToTable(rank => rank, FindActionsOfRank),
        };

        // On the wire an action is a pair of rank and name; this keeps the names of exactly this
        // rank, not those of the ranks below.
        List<CombatActionDefinition> FindActionsOfRank(int rank) =>
            FindCombatActions([.. wire.combat_actions.Where(pair => pair.intValue == rank).Select(pair => pair.stringValue)]);
    }

    private PerkChanceDefinition CreatePerkChance(Proto.PetPerkChance wire) =>
        new() { Type = wire.perk_type ?? "", Definition = _model.GetPerk(wire.perk_type), Chance = wire.chance };
}
