using System.Text.Json.Serialization;

namespace ORV.Models;

/// <summary>The features that the server has switched on or off.</summary>
public sealed class FeatureFlagModel : IModel
{
    private Dictionary<string, Flag>? _flagsByName;

    public FeatureFlagModel()
    {
    }

    public FeatureFlagModel(long timestamp, List<Flag> featureFlags)
    {
        Timestamp = timestamp;
        FeatureFlags = featureFlags;
        FillFeatureFlagMap();
    }

    /// <summary>No flag of the server switches the journey on.</summary>
    public static bool JourneyEnabled => false;

    public long Timestamp { get; set; }

    /// <summary>Of two flags with one name the later counts. Call <see cref="FillFeatureFlagMap"/> after a change.</summary>
    public List<Flag> FeatureFlags { get; set; } = [];

    public bool IsEnabled(string name) => (_flagsByName ??= MapFlags()).TryGetValue(name, out var flag) && flag.Enabled;

    public void FillFeatureFlagMap() => _flagsByName = MapFlags();

    /// <summary>Switches on what the client has on whatever the server says: the social network.</summary>
    public void EnableDefaultFlags()
    {
        var facebook = new Flag(FeatureFlagService.FeatureFlagId.facebook, enabled: true);
        var listed = FeatureFlags.FindAll(flag => flag.Name == facebook.Name);
        listed.ForEach(flag => flag.Enabled = true);
        if (listed.Count == 0)
            FeatureFlags.Add(facebook);

        FillFeatureFlagMap();
    }

    private Dictionary<string, Flag> MapFlags()
    {
        var map = new Dictionary<string, Flag>();
        foreach (var flag in FeatureFlags)
            map[flag.Name] = flag;
        return map;
    }

    /// <summary>One switch.</summary>
    [method: JsonConstructor]
    public sealed class Flag(string name, bool enabled)
    {
        public Flag(FeatureFlagService.FeatureFlagId id, bool enabled) : this(id.ToString(), enabled)
        {
        }

        public string Name { get; set; } = name;
        public bool Enabled { get; set; } = enabled;
    }
}
