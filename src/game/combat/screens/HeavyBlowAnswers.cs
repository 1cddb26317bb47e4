using ORV.Combat;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>
/// Says which actions would answer the heavy blow that is coming, and whether the player still has to be shown.
/// </summary>
internal sealed class HeavyBlowAnswers(CombatModel combat, ModelCache models, ConfigurationService configuration)
{
    private const float ShareOfGuardForOneBlow = 0.55f;

    private bool _hasLetOneThrough;

    /// <summary>Whoever lets one through is shown them again for the rest of the battle.</summary>
    public bool AreKnown => !_hasLetOneThrough && HeavyBlow.IsLearnt(Settings);

    private SettingsConfigurationModel Settings => models.Get<SettingsConfigurationModel>();

    private CombatParticipant Player => combat.PlayerParticipant!;

    /// <summary>What is left of a guard after a first heavy blow seldom lasts until a second.</summary>
    private bool IsGuarded => Player.Stance.Has(CombatStance.Invincible)
        && Player.Stance.NormalizedTime(CombatStance.Invincible) < ShareOfGuardForOneBlow;

    /// <summary>Whose heavy blow is coming. Whoever has braced for it, or is about to, has nothing to fear.</summary>
    public CombatParticipant? FindThreat() =>
        HeavyBlow.FindAboutToLand(combat) is { } enemy && !IsGuarded && !combat.Pending.Exists(WillGuard) ? enemy : null;

    public bool Include(CombatActionViewModel action, CombatParticipant? threat) => threat is not null
        && action.AnswersHeavyBlow
        && (action.Definition.CombatActionTarget != CombatTarget.Enemy
            || (FindInReach() is { } struck && (struck == threat || !HeavyBlow.ThrowsBack(action.Definition))));

    /// <summary>After each action.</summary>
    public void Review() => _hasLetOneThrough = HeavyBlow.SumDamage(combat) > 0;

    public void CountOne()
    {
        if (HeavyBlow.IsLearnt(Settings))
            return;

        Settings.HeavyBlowsAnswered++;
        configuration.SaveXml(Settings);
    }

    /// <summary>What waits behind her own strike still comes before the blow.</summary>
    private bool WillGuard(CombatAction queued) =>
        queued is { Actor.Faction: CombatFaction.Party, Definition.CombatActionTarget: CombatTarget.Party }
        && HeavyBlow.IsAnsweredBy(queued.Definition, models.Get<BalancingModel>());

    /// <summary>Whom one blow would reach now: whoever taunts draws it, and it is lost at a closed shell or an empty hole.</summary>
    private CombatParticipant? FindInReach()
    {
        var struck = combat.AliveEnemies.Find(static enemy => enemy.Stance.Has(CombatStance.Taunt)) ?? combat.SelectedTarget;
        return struck is null || struck.Stance.Has(CombatStance.Invincible) || struck.Stance.Has(CombatStance.Invisible)
            ? null
            : struck;
    }
}
