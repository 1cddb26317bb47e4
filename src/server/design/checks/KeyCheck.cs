/*
 * Gathers the keys of the design data by list and reports empty lists, missing keys and
 * duplicates. ListKeys does the gathering; ReferenceCheck and ShopCheck look names up in its
 * result too, so a list's name here is also the kind they ask for. Numeric ids become strings, so
 * that one lookup serves for all lists.
 */
namespace ORV.Server;

/// <summary>Every kind of definition has entries, and every entry has a key of its own.</summary>
internal sealed class KeyCheck : IDesignCheck
{
    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        foreach (var (kind, keys) in ListKeys(files))
        {
            if (keys.Count == 0)
                yield return $"There are no {kind}.";
            if (keys.Exists(string.IsNullOrEmpty))
                yield return $"One of the {kind} has no key.";
            foreach (var key in keys.GroupBy(key => key).Where(key => key.Count() > 1))
                yield return $"{key.Key} occurs more than once in the {kind}.";
        }
    }

    /// <summary>By the name of their list, the keys of all definitions.</summary>
    public static Dictionary<string, List<string?>> ListKeys(DesignFiles files)
    {
        var keys = new Dictionary<string, List<string?>>
        {
            ["stages"] = files.Stages.ConvertAll<string?>(stage => $"{stage.id}"),
            ["stage_contents"] = files.StageContents.ConvertAll<string?>(content => $"{content.Id}"),
            ["loot_tables"] = files.LootTables.ConvertAll<string?>(table => table.Source),
            ["castaways"] = files.Castaways.ConvertAll<string?>(castaway => $"{castaway.id}"),
            ["feature_flags"] = files.FeatureFlags.ConvertAll(flag => flag.name),
        };
        // Reflection takes up a new list of definitions by itself, under its property's name; a
        // property that is null or of another kind is passed over.
        foreach (var list in typeof(BalancingProfile).GetProperties())
        {
            if (list.GetValue(files.Profile) is IEnumerable<Extensible> definitions)
                keys[list.Name] = [.. definitions.Select(GetKey)];
        }

        return keys;
    }

    /// <summary>
    /// Levels are told apart by their number; any other definition needs a property called type, or
    /// this throws.
    /// </summary>
    private static string? GetKey(Extensible definition) => definition is LevelDefinition level
        ? $"{level.level}"
        : definition.GetType().GetProperty("type")!.GetValue(definition)?.ToString();
}
