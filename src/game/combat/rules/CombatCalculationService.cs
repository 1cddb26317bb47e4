using ORV.Combat;
using ORV.Rules;

namespace ORV.Services;

/// <summary>The game's two rolls of the dice: what a blow does, and whether an injury is shrugged off.</summary>
public class CombatCalculationService
{
    [Inject] private readonly RandomService _randomService = null!;

    /// <summary>Always three draws. The chances are percentages.</summary>
    public DamageResult CalculateBaseDamage(int attack, float critChance, int defence, float dodgeChance)
    {
        float spread = _randomService.FloatRange(CombatRules.LowestSpread, CombatRules.HighestSpread);
        bool crit = critChance >= _randomService.Float() * 100;
        bool dodged = dodgeChance >= _randomService.Float() * 100;
        return new DamageResult(CombatRules.GetDamage(attack, defence, spread), crit, dodged);
    }

    /// <returns>True when the injury is resisted.</returns>
    public bool InjuryCheck(int chance, int toughness) =>
        CombatRules.ResistsInjury(chance, toughness, _randomService.Roll20());
}
