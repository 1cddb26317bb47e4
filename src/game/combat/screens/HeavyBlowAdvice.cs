using ORV.Combat;

namespace ORV.Views;

/// <summary>Says after a battle what heavy blows have cost, until the player knows how to answer them.</summary>
public sealed class HeavyBlowAdvice : Component
{
    /// <summary>Of the whole health. Below a defeat or a dear victory it helps; below a good one it would be carping.</summary>
    private const float DearShare = 0.2f;

    public Text Label = null!;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    /// <param name="battle">None if it was the stage that hurt.</param>
    public void Show(CombatModel? battle)
    {
        // The blow that fells somebody is larger than what was left to lose.
        int most = Character.AttributeCurrent.MaxHitpoints;
        int damage = battle is null ? 0 : Math.Min(HeavyBlow.SumDamage(battle), most);
        bool isLearnt = _modelCache.Get<SettingsConfigurationModel>().HeavyBlowsAnswered >= HeavyBlow.AnswersUntilLearnt;
        bool wasDear = !Character.IsAlive || damage >= DearShare * most;
        GameObject.SetActive(damage > 0 && wasDear && !isLearnt);
        Label.Value = string.Format(_localizationService.GetTranslation("Combat.HeavyBlowAdvice"), damage);
    }
}
