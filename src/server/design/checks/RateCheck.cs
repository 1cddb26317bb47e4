/*
 * Pairs the modifiers of levels, items, qualities, buffs, skills, enemies and pets with their
 * owners, and reports the owners for which HasRates finds a rate that is not above 0. The verdicts
 * are reached while the list is built; the query at the end only filters them and words the
 * problem.
 */
namespace ORV.Server;

/// <summary>Every modifier names its four rates: a missing one reads as 0, and would stop its bearer from walking.</summary>
internal sealed class RateCheck : IDesignCheck
{
    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        var profile = files.Profile;
        // A pet has one entry for its base attributes and one for the others, so it can be
        // reported twice; an empty list of attributes passes.
        IEnumerable<(string? Owner, bool HasRates)> modifiers =
        [
            .. profile.levels.Select(level => ($"Level {level.level}", HasRates(level.attributes))),
            .. profile.items.Select(item => (item.type, HasRates(item.modifier))),
            .. profile.item_qualities.Select(quality => (quality.type, HasRates(quality.modifier))),
            .. profile.buffs.Select(buff => (buff.type, HasRates(buff.modifier))),
            .. profile.skills.Select(skill => (skill.type, HasRates(skill.modifier))),
            .. profile.enemies.Select(enemy => (enemy.type, HasRates(enemy.stats))),
            .. profile.pets.Select(pet => (pet.type, pet.player_base_attributes.All(HasRates))),
            .. profile.pets.Select(pet => (pet.type, pet.player_attributes.Concat(pet.rank_attribute_factors).All(HasRates))),
        ];
        return modifiers.Where(modifier => !modifier.HasRates)
            .Select(modifier => $"{modifier.Owner} lacks a rate; 1 is neutral.");
    }

    /// <summary>
    /// The pattern fails on null as well, so an owner without any modifier is reported too.
    /// </summary>
    private static bool HasRates(Modifier? modifier) =>
        modifier is { walking_speed: > 0, perception: > 0, starvation_rate: > 0, experience_rate: > 0 };

    private static bool HasRates(QualityModifier? modifier) =>
        modifier is { walking_speed: > 0, perception: > 0, starvation_rate: > 0, experience_rate: > 0 };
}
