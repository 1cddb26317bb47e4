using ORV.Proto;
using ORV.StageGenerator.Modules.SetPieces;

namespace ORV.StageGenerator;

/// <summary>Lists the settings of each region, at the water and inland.</summary>
public class SceneStageGeneratorSettingContainer : Component, IStageGeneratorSettingContainer
{
    public const string WonderFolder = "templates/wonders/";
    public const string LineFolder = "templates/lines/";
    public const string TableauFolder = "templates/tableaux/";

    public List<RegionSetting> RegionSettings = [];
    public string? FallbackSetting;

    public List<StageSights> Sights = [];

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    /// <summary>Seeds the shared random generator, and draws once if there is a choice.</summary>
    public StageGeneratorSetting GetRandomSetting(int seed, Biome biome, string region)
    {
        RandomStream.Shared.Seed(seed);
        string? name = FallbackSetting;
        if (GetSettingsForRegion(biome, region) is { Count: > 0 } names)
            name = names[(int)(RandomStream.Shared.NextValue() * names.Count % names.Count)];
        else
            LoggingService.LogError("No suitable Setting found, using fallback setting!");
        name ??= ResourceLinkingService.DefaultKey;
        _resourceLinkingService.ReadAhead((typeof(StageGeneratorSetting), name));
        return _resourceLinkingService.Get<StageGeneratorSetting>(name)
            ?? throw new InvalidSettingException($"There is no generator setting '{name}', and no default.");
    }

    public List<string>? GetSettingsForRegion(Biome biome, string region)
    {
        var entry = RegionSettings.Find(entry => entry.Region == region);
        var names = biome switch
        {
            Biome.BEACH => entry?.RegionSettingsBeach,
            Biome.JUNGLE => entry?.RegionSettingsJungle,
            _ => null,
        };
        if (names is null)
            LoggingService.LogError($"Trying to resolve StageGeneratorSetting for biome {biome} and region {region}");
        return names;
    }

    /// <summary>Loads only this one. A stage that is not in the list has none.</summary>
    public Wonder? FindWonder(int stageId) => Sights.Find(entry => entry.Stage == stageId) is { } entry
        ? World.Resources.Require<GameObject>(WonderFolder + entry.Wonder).GetComponent<Wonder>()
        : null;

    public List<LaidLine> FindLines(int stageId) => Sights.Find(entry => entry.Stage == stageId)?.Lines
        .ConvertAll(name => World.Resources.Require<GameObject>(LineFolder + name).RequireComponent<LaidLine>()) ?? [];

    public List<Tableau> FindTableaux(int stageId) => Sights.Find(entry => entry.Stage == stageId)?.Tableaux
        .ConvertAll(name => World.Resources.Require<GameObject>(TableauFolder + name).RequireComponent<Tableau>()) ?? [];

    /// <summary>The names of one region's settings.</summary>
    [Inline]
    public sealed class RegionSetting
    {
        public string Region = "";
        public List<string> RegionSettingsBeach = [];
        public List<string> RegionSettingsJungle = [];
    }

    /// <summary>
    /// The names of templates: what the stage is remembered by, what leads through it, and where somebody has been.
    /// </summary>
    [Inline]
    public sealed class StageSights
    {
        public int Stage;
        public string Wonder = "";
        public List<string> Lines = [];
        public List<string> Tableaux = [];
    }
}
