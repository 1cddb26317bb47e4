using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace ORV.Server;

/// <summary>The JSON files under "data", which are built into the assembly, read into wire records.</summary>
internal sealed class DesignFiles
{
    private const string BalancingFolder = "balancing/";
    private const string Tuning = BalancingFolder + "tuning";

    /// <summary>Wire names as they are, snake case for our own records; a name that no record has is an error.</summary>
    public static JsonSerializerOptions Format { get; } = new()
    {
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        PropertyNamingPolicy = new WireNaming(),
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false) },
    };

    /// <summary>Where they lie while somebody works on them; none for those that are built in.</summary>
    public static string? Folder { get; set; }

    public BalancingProfile Profile { get; } = ReadProfile();
    public List<StageDefinition> Stages { get; } = Read<List<StageDefinition>>("island/stages");
    public List<StageContent> StageContents { get; } = Read<List<StageContent>>("island/stage_contents");
    public List<LootTable> LootTables { get; } = Read<List<LootTable>>("island/loot_tables");
    public List<FirstFind> FirstFinds { get; } = Read<List<FirstFind>>("island/first_finds");
    public List<Friend> Castaways { get; } = Read<List<Friend>>("island/castaways");
    public ShopDesign Shop { get; } = Read<ShopDesign>("shop");
    public List<FeatureFlag> FeatureFlags { get; } = Read<List<FeatureFlag>>("feature_flags");

    /// <summary>The loot tables that a stage draws from: those of its points of interest, its enemies and its treasure.</summary>
    public IEnumerable<LootTable> GetLootTables(StageDefinition stage) =>
        from content in StageContents
        where content.Id == stage.id
        from source in content.Pois.Keys.Concat(content.Enemies).Append(content.Treasure ?? stage.region)
        join table in LootTables on source equals table.Source
        select table;

    public IEnumerable<string> GetDrops(StageDefinition stage) =>
        GetLootTables(stage).SelectMany(table => table.Drops).Select(drop => drop.Item);

    public static T Read<T>(string name, JsonSerializerOptions? format = null)
    {
        using var stream = Open(name);
        try
        {
            return JsonSerializer.Deserialize<T>(stream, format ?? Format) ?? throw new JsonException("The file is empty.");
        }
        catch (JsonException problem)
        {
            throw new InvalidDataException($"data/{name}.json: {problem.Message}", problem);
        }
    }

    /// <summary>The single values stand in one file, and each list of the profile in the file that bears its name.</summary>
    private static BalancingProfile ReadProfile()
    {
        var profile = Read<JsonObject>(Tuning);
        foreach (string name in ResourceNames.Keys.Where(name => name.StartsWith(BalancingFolder) && name != Tuning))
            profile[name[BalancingFolder.Length..]] = Read<JsonArray>(name);

        try
        {
            foreach (var enemy in profile["enemies"]!.AsArray())
                EnemyStrength.Spell(enemy!.AsObject());
            return profile.Deserialize<BalancingProfile>(Format)!;
        }
        catch (JsonException problem)
        {
            throw new InvalidDataException($"data/{BalancingFolder}, at {problem.Path}: {problem.Message}", problem);
        }
    }

    private static Dictionary<string, string> ResourceNames { get; } =
        typeof(DesignFiles).Assembly.GetManifestResourceNames().ToDictionary(name => name.Replace('\\', '/'));

    private static Stream Open(string name) => Folder is null
        ? typeof(DesignFiles).Assembly.GetManifestResourceStream(ResourceNames[name])!
        : File.OpenRead(Path.Combine(Folder, name + ".json"));

    private sealed class WireNaming : JsonNamingPolicy
    {
        public override string ConvertName(string name) => char.IsLower(name[0]) ? name : SnakeCaseLower.ConvertName(name);
    }
}
