/*
 * Checks the numbers by which buildings, quests, loot tables, levels and refresh times are booked,
 * with one query for each rule. The queries do not depend on each other, and their messages are
 * joined into a single list in the order in which they stand. An empty result means that none of
 * these rules is broken.
 */
using System.Globalization;

namespace ORV.Server;

/// <summary>Prices, amounts and times are such that client and server book the same.</summary>
internal sealed class EconomyCheck : IDesignCheck
{
    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        var profile = files.Profile;
        // A missing timetable is kept as null and later read as empty text, which is no time of
        // day, so it is reported. "06:00,18:00" passes, but a trailing comma leaves an empty part
        // and fails.
        string?[] timetables =
        [
            profile.freeDailyWaterTimes,
            .. profile.traders.Select(trader => trader.refresh_times),
            .. profile.errand_traders.Select(trader => trader.refresh_times),
        ];
        // Levels are compared in order and in number: a max_level of 3 needs exactly 1, 2, 3, so a
        // gap, a duplicate or a swapped pair is reported. For experience, Zip pairs each level
        // with the next, and equal values fail as well as falling ones.
        return
        [
            .. from building in profile.buildings
               where !building.levels.Select(level => level.level).SequenceEqual(Enumerable.Range(1, building.max_level))
               select $"{building.type} does not list its levels from 1 to max_level.",
            .. from building in profile.buildings
               where building.levels.Exists(level => level.premium > 0 && level.ingredients.Count > 0)
               select $"{building.type} asks for both gems and materials, of which the client pays only one.",
            .. from quest in profile.quests
               where !quest.levels.Select(level => level.level).SequenceEqual(Enumerable.Range(1, quest.max_level))
               select $"{quest.type} does not list its levels from 1 to max_level.",
            .. from line in profile.questlines
               where line.exp > 0
               select $"{line.type} gives experience of which the client would not hear; let it give an item that does.",
            .. from table in files.LootTables
               where table.Draws < 1 || table.Drops.Count == 0
                   || table.Drops.Exists(drop => drop.Min < 1 || drop.Max < drop.Min || drop.Weight < 1)
               select $"The loot table of {table.Source} can come up empty.",
            .. from pair in profile.levels.Zip(profile.levels.Skip(1))
               where pair.Second.required_exp <= pair.First.required_exp
               select $"Level {pair.Second.level} needs no more experience than the one before.",
            .. from times in timetables
               where !(times ?? "").Split(',').All(time => TimeSpan.TryParse(time, CultureInfo.InvariantCulture, out _))
               select $"'{times}' is no list of times of day.",
        ];
    }
}
