using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>A blow that takes so long to wind up that there is time to see it coming, and what takes its sting.</summary>
public static class HeavyBlow
{
    /// <summary>Whoever has answered so many needs no help with them until one gets through.</summary>
    public const int AnswersUntilLearnt = 50;

    private const int LongWindUp = 80;

    /// <summary>Early enough to save up for the answer from nothing; braced then, she may still strike before the blow.</summary>
    private const float ShareBeforeLanding = 0.27f;

    /// <summary>Flames are aimed at nobody, and burn all.</summary>
    public static bool IsHeavy(CombatActionDefinition? action) => action is
    {
        Initiative: >= LongWindUp, CombatActionTarget: CombatTarget.Enemy or CombatTarget.Enemies or CombatTarget.None
    };

    /// <summary>The enemy whose heavy blow should be answered now.</summary>
    public static MonsterCombatParticipant? FindAboutToLand(CombatModel combat) => combat.AliveEnemies.Find(enemy =>
        enemy.IsNext && IsHeavy(enemy.NextAction) && enemy.Initiative > ShareBeforeLanding * enemy.NextAction!.Initiative);

    /// <summary>The player knows how to answer them.</summary>
    public static bool IsLearnt(SettingsConfigurationModel settings) => settings.HeavyBlowsAnswered >= AnswersUntilLearnt;

    /// <summary>Of all such blows that hit the player in this battle, also beyond the health that she had left.</summary>
    public static int SumDamage(CombatModel combat) => combat.Log
        .Where(result => IsHeavy(result.Action.Definition) && result.Action.Actor is MonsterCombatParticipant)
        .SelectMany(result => result.Effects.OfType<CombatEffectDamage>())
        .Where(hit => hit.Target == combat.PlayerParticipant && !hit.Dodged)
        .Sum(hit => hit.Damage);

    /// <summary>Whether the action blocks a blow, throws back who winds up for it, or stuns.</summary>
    public static bool IsAnsweredBy(CombatActionDefinition action, BalancingModel balancing) =>
        ThrowsBack(action) || action.CombatEffects.Exists(effect =>
            effect is { CombatEffectType: CombatEffectType.Stance, Trigger: >= 1 }
            && balancing.Stances.GetValueOrDefault(effect.Value)?.Stance is CombatStance.Invincible or CombatStance.Stunned);

    /// <summary>Helps only against the one whom it strikes; a stun stops all.</summary>
    public static bool ThrowsBack(CombatActionDefinition action) => action.CombatEffects.Exists(static effect =>
        effect.CombatEffectType == CombatEffectType.Initiative && effect.Value.StartsWith('-'));
}
