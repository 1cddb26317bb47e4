using ORV.Combat;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>
/// Says after a defeat that heavy blows were dear, and until the player knows how to answer them, also after a victory.
/// </summary>
public sealed class HeavyBlowAdvice : Component
{
    /// <summary>Of the whole health. Below a defeat or a dear victory it helps; below a good one it would be carping.</summary>
    private const float DearShare = 0.2f;

    [Inject] private readonly ModelCache _modelCache = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    /// <param name="battle">None if it was the stage that hurt.</param>
    public void Show(CombatModel? battle)
    {
        int damage = battle is not null && CouldBrace(battle) ? HeavyBlow.SumDamage(battle) : 0;
        bool isLearnt = HeavyBlow.IsLearnt(_modelCache.Get<SettingsConfigurationModel>());
        bool isNews = !isLearnt && damage >= DearShare * Character.AttributeCurrent.MaxHitpoints;
        GameObject.SetActive(damage > 0 && (isNews || !Character.IsAlive));
    }

    /// <summary>Not every weapon teaches it, and empty hands only punch.</summary>
    private bool CouldBrace(CombatModel battle) => battle.PlayerParticipant?.PossibleActions.Exists(action =>
        action.CombatActionTarget == CombatTarget.Party
            && HeavyBlow.IsAnsweredBy(action, _modelCache.Get<BalancingModel>())) == true;
}
