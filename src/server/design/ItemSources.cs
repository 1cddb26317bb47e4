/*
 * Turns stages, recipes and mystery chests into findings, each pairing something sought with a
 * place that yields it, and folds them into one search entry per sought key. Find gathers the
 * findings; List groups, ranks and packs them. GameDesign hashes the result into the profile's id,
 * so a changed list gives clients a reason to fetch the data again.
 */
namespace ORV.Server;

/// <summary>Works out where each item, blueprint, currency and kind of knowledge can be had, for the item search.</summary>
internal static class ItemSources
{
    private const int Certain = 3;

    private sealed record Finding(string Sought, string Kind, string? Place, int Likelihood);

    public static SearchList List(DesignFiles files)
    {
        var list = new SearchList();
        foreach (var sought in Find(files).GroupBy(finding => finding.Sought))
        {
            // Sorting has to come before DistinctBy, which keeps the first of each kind and place:
            // if two tables of one stage give the same item likelihoods of 0 and 2, the 2 stays.
            var sources = sought.OrderByDescending(finding => finding.Likelihood)
                .DistinctBy(finding => (finding.Kind, finding.Place))
                .Select(it => new SearchSource { type = it.Kind, definition = it.Place, dropChanceIndicator = it.Likelihood });
            list.search_entries.Add(new SearchEntry { type = sought.Key, definition = sought.Key }
                .With(entry => entry.sources, sources));
        }

        return list;
    }

    private static IEnumerable<Finding> Find(DesignFiles files)
    {
        var items = files.Profile.items.ToLookup(item => item.type);

        // A drop counts for its item and also for the recipes and currencies that the item brings.
        // Whole-number division rounds down: weight 50 of 100 gives 3 * 50 / 100 = 1, and weight
        // 30 gives 0, which is still listed.
        IEnumerable<Finding> FindDrops(IEnumerable<LootTable> tables, string kind, string? place) =>
            from table in tables
            from drop in table.Drops
            from item in items[drop.Item]
            from sought in item.unlock_recipes.Concat(item.purse_reward.Select(currency => currency.type)).Append(item.type)
            select new Finding(sought, kind, place, Certain * drop.Weight / Math.Max(1, table.Drops.Sum(other => other.Weight)));

        var inStages = files.Stages.SelectMany(stage => FindDrops(files.GetLootTables(stage), "stage", $"{stage.id}"));
        var knowledge =
            from stage in files.Stages
            where stage.type == StageDefinition.Type.GENERATED
            select new Finding($"{stage.knowledge}", "stage", $"{stage.id}", Certain);
        var crafted =
            from recipe in files.Profile.recipes
            from result in recipe.result
            select new Finding(result.item!, "crafting", recipe.type, Certain);
        var inChests = files.Profile.mystery_chests.SelectMany(chest =>
            FindDrops(files.LootTables.Where(table => table.Source == chest.type), "chest", chest.type));
        return [.. inStages, .. knowledge, .. crafted, .. inChests];
    }
}
