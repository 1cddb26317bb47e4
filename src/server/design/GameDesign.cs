using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;
using ORV.Builder;

namespace ORV.Server;

/// <summary>The game-design data as the server looks it up; nothing in it changes once it is made.</summary>
internal sealed class GameDesign
{
    public const int CampStageId = 1;
    public const int OpeningStageId = 2;
    public const string ShellTrader = "shell_trader";
    public const string ErrandTrader = "social_errand";
    public const string CoopCoins = "coop_coins";

    private static Lazy<GameDesign> _sample = new(() => new GameDesign(new DesignFiles()));

    private GameDesign(DesignFiles files)
    {
        Profile = files.Profile;
        Island.stages.AddRange(files.Stages);
        FeatureFlags.flags.AddRange(files.FeatureFlags);
        Stages = files.Stages.ToDictionary(stage => stage.id);
        StageContents = files.StageContents.ToDictionary(content => content.Id);
        LootTables = files.LootTables.ToDictionary(table => table.Source);
        FirstFinds = files.FirstFinds.ToDictionary(find => find.Source);
        Castaways = files.Castaways.ToDictionary(castaway => castaway.id);
        Shop = files.Shop;
        Profile.mystery_chests.ForEach(AddChances);
        SearchList = ItemSources.List(files);
        Keys = KeyCheck.ListKeys(files).ToDictionary(kind => kind.Key, kind => kind.Value.ToHashSet());

        // Clients cache the data and ask again when the id differs from theirs, so the content itself decides the id.
        Profile.id = GetFingerprint(Profile, SearchList);
        IslandFingerprint = GetFingerprint(Island);

        Balancing = BalancingConverter.Convert(Profile);
        SaveFormat = new JsonSerializerOptions(DesignFiles.Format)
        {
            WriteIndented = true,
            DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
            UnmappedMemberHandling = JsonUnmappedMemberHandling.Skip,
            Converters = { new SavedItemConverter(Balancing) },
        };
    }

    public static GameDesign Sample => _sample.Value;

    public BalancingProfile Profile { get; }
    public BalancingModel Balancing { get; }
    public SearchList SearchList { get; }
    public ShopDesign Shop { get; }
    public Island Island { get; } = new();
    public int IslandFingerprint { get; }
    public FeatureFlagProfile FeatureFlags { get; } = new() { timestamp = new Time() };
    public IReadOnlyDictionary<int, StageDefinition> Stages { get; }
    public IReadOnlyDictionary<int, StageContent> StageContents { get; }
    public IReadOnlyDictionary<string, LootTable> LootTables { get; }
    public IReadOnlyDictionary<string, FirstFind> FirstFinds { get; }

    /// <summary>The other people on the island, who stand in for other players as friends, workers and partners.</summary>
    public IReadOnlyDictionary<int, Friend> Castaways { get; }

    /// <summary>By the name of their list, the keys of all definitions.</summary>
    public IReadOnlyDictionary<string, HashSet<string?>> Keys { get; }

    /// <summary>The form of account files and sample accounts, whose items point into this data.</summary>
    public JsonSerializerOptions SaveFormat { get; }

    /// <summary>Replaces the <see cref="Sample"/> by what the files in a folder say now, or again by the one built in.</summary>
    /// <exception cref="InvalidDataException">A file is broken; the sample stays as it is.</exception>
    public static void ReadFrom(string? folder)
    {
        DesignFiles.Folder = folder;
        _sample = new Lazy<GameDesign>(new GameDesign(new DesignFiles()));
    }

    public bool IsEnabled(string flag) => FeatureFlags.flags.Exists(candidate => candidate.name == flag && candidate.enabled);

    public PlayerState CreateState(SampleAccount sample) => DesignFiles.Read<PlayerState>(
        $"accounts/{sample.ToString().ToLowerInvariant()}",
        new(SaveFormat) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow });

    /// <summary>In percent of one draw; worked out, so that they cannot differ from the loot table.</summary>
    private void AddChances(MysteryChestDefinition chest)
    {
        var drops = LootTables[chest.type!].Drops;
        int total = drops.Sum(drop => drop.Weight);
        chest.showcase_possible_loot_chance.AddRange(
            drops.Select(drop => new LootChance { loot = drop.Item, probability = (100 * drop.Weight + total / 2) / total }));
    }

    /// <summary>A number from 1 up that changes with the content of the messages.</summary>
    private static int GetFingerprint(params object[] messages)
    {
        var codec = new ProtoSerializer();
        byte[] hash = SHA256.HashData([.. messages.SelectMany(codec.Serialize)]);
        return Math.Max(1, BitConverter.ToInt32(hash) & int.MaxValue);
    }
}
