/*
 * Follows the stops of LevelCheck.Way, sets each type of enemy there against a player in the gear
 * of that stop's level, and reports those whose heaviest blow takes too large a share of her
 * health. GetHeaviestBlow combines the enemy's actions, the buffs they can give and the damage
 * rule of CombatRules.
 */
using System.Globalization;

namespace ORV.Server;

/// <summary>No single blow decides a battle: whoever misses one wind-up can still answer the next.</summary>
internal sealed class BlowCheck : IDesignCheck
{
    /// <summary>
    /// A share exactly at the limit passes. At level 10 a player has 95 + 19 * 10 = 285 health, so
    /// one blow may take 142.5, or 171 if the enemy is elite.
    /// </summary>
    private const float HighestShare = 0.5f;
    private const float HighestShareOfBoss = 0.6f;
    private const int CriticalFactor = 2;

    public IEnumerable<string> FindProblems(DesignFiles files) =>
        from stop in LevelCheck.Way
        join content in files.StageContents on stop.Stage equals content.Id
        from type in content.Enemies.Distinct()
        join enemy in files.Profile.enemies on type equals enemy.type
        let player = PlayerStrength.At(stop.Level)
        let share = GetHeaviestBlow(files.Profile, enemy, (int)player.Defence) / player.Health
        where share > (enemy.elite ? HighestShareOfBoss : HighestShare)
        select $"In stage {stop.Stage}, one blow of {type} can take {share:P0} of the health.";

    /// <summary>With all luck on the enemy's side, after it has worked itself up.</summary>
    private static float GetHeaviestBlow(BalancingProfile profile, EnemyDefinition enemy, int defence)
    {
        var actions = profile.combat_actions.FindAll(action => enemy.combat_actions.Contains(action.type!));
        // Adds up the attack of the buffs that the enemy can give itself or its party, once per
        // effect that names one, as though they were in force together.
        int fury = (from action in actions
                    where action.target is Target.SELF or Target.PARTY
                    from effect in action.effects
                    join buff in profile.buffs on effect.value equals buff.type
                    select buff.modifier?.attack ?? 0).Sum();
        int luck = enemy.stats!.crit_chance > 0 ? CriticalFactor : 1;
        // Max throws on an empty list, so the enemy needs at least one action that the profile
        // defines.
        return actions.Max(action =>
        {
            float extra = GetNumbers(action, CombatEffect.Type.DAMAGE_ADDITIONAL).Sum();
            if (action.target is not (Target.ENEMY or Target.ENEMIES))
                return extra;

            float attack = (enemy.stats.attack + fury) * GetFactor(action, CombatEffect.Type.ATTACK_MULTIPLIER);
            return extra + luck * GetFactor(action, CombatEffect.Type.DAMAGE_MULTIPLIER)
                * CombatRules.GetDamage((int)attack, defence, CombatRules.HighestSpread);
        });
    }

    /// <summary>
    /// The product starts at 1, so effects of 1.5 and 2 give 3, and an action without such an
    /// effect leaves the value unchanged.
    /// </summary>
    private static float GetFactor(CombatActionDefinition action, CombatEffect.Type type) =>
        GetNumbers(action, type).Aggregate(1f, (product, factor) => product * factor);

    /// <summary>
    /// Effect values are text; the invariant culture reads 1.5 alike on every machine.
    /// </summary>
    private static IEnumerable<float> GetNumbers(CombatActionDefinition action, CombatEffect.Type type) => action.effects
        .Where(effect => effect.type == type)
        .Select(effect => float.Parse(effect.value!, CultureInfo.InvariantCulture));
}
