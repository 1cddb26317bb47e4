/*
 * Compares the keys that GetNeededKeys names with those that KeyCheck finds in the data, then
 * tests the lengths, names and tiers on which the client relies. Problems are yielded one at a
 * time while the caller enumerates. Each kind in GetNeededKeys has to be one that KeyCheck lists,
 * because its keys are looked up under that name.
 */
using System.Text.RegularExpressions;
using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Server;

/// <summary>The definitions that the client asks for by name, and the lists that it indexes without looking.</summary>
internal sealed class ClientNeedsCheck : IDesignCheck
{
    /// <summary>
    /// A leap year gives February 29 days, so a list of 28 rewards is reported.
    /// </summary>
    private const int LeapYear = 2000;

    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        var known = KeyCheck.ListKeys(files);
        foreach (var (kind, keys) in GetNeededKeys(files.Profile))
        {
            foreach (string? key in keys.Except(known[kind]))
                yield return $"The client needs {key} among the {kind}.";
        }

        var profile = files.Profile;
        // The number of stars serves as the index and starts at 0, so a stage with at most 3 stars
        // needs 4 entries; a count equal to the maximum is one short.
        if (profile.journey_point_multiplier.Count <= files.StageContents.Max(content => content.MostStars))
            yield return "journey_point_multiplier needs an entry for every number of stars, 0 included.";
        if (profile.cost_water.Count == 0)
            yield return "cost_water needs a price.";
        foreach (var month in profile.daily_logins.Where(month => month.rewards.Count < GetMostDays(month)))
            yield return $"{month.type} has fewer rewards than days.";
        foreach (var building in profile.buildings.Where(building => !NamesTier(building)))
            yield return $"{building.type} does not name its tier.";
        // Only what a recipe makes needs a tier and a level; other items may leave both at 0.
        var results = profile.recipes.SelectMany(recipe => recipe.result).Select(result => result.item).ToHashSet();
        foreach (var item in profile.items.Where(item => results.Contains(item.type) && (item.tier < 1 || item.level < 1)))
            yield return $"{item.type} needs a tier and a level, by which the crafting screens list its recipe.";
    }

    private static int GetMostDays(DailyLoginDefinition month) => DateTime.DaysInMonth(LeapYear, (int)month.type);

    /// <summary>
    /// The pattern may stand anywhere in the type but takes a single digit: hut_t2_a passes, while
    /// hut_t10_a and a missing type do not.
    /// </summary>
    private static bool NamesTier(BuildingDefinition building) => Regex.IsMatch(building.type ?? "", @"_t\d_\w");

    private static Dictionary<string, IEnumerable<string>> GetNeededKeys(BalancingProfile profile) => new()
    {
        ["levels"] = Enumerable.Range(1, profile.max_level).Select(level => $"{level}"),
        ["stages"] = [$"{GameDesign.CampStageId}", $"{GameDesign.OpeningStageId}"],
        ["combat_actions"] = ["Default"],
        ["items"] = ["item_CONSUMABLE_Water45"],
        ["skills"] = ["skill_t1_fishing"],
        ["traders"] = [GameDesign.ShellTrader],
        ["errand_traders"] = [GameDesign.ErrandTrader],
        ["currencies"] = [GameDesign.CoopCoins],
        ["freemiums"] = Enum.GetNames<FreemiumType>(),
        ["daily_logins"] = Enum.GetNames<DailyLoginDefinition.Month>(),
    };
}
