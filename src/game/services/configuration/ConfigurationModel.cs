namespace ORV.Models;

/// <summary>A configuration of single features.</summary>
public sealed class ConfigurationModel : IModel
{
    public string? Locale { get; set; }

    /// <summary>A new, empty one for every kind.</summary>
    public POIConfiguration GetPOIConfiguration<T>() => new();

    /// <summary>The configuration of a kind of point of interest.</summary>
    public sealed class POIConfiguration
    {
        public string? Name { get; set; }
    }

    /// <summary>The configuration of a mini game.</summary>
    public sealed class MiniGameConfiguration
    {
        public string? Name { get; set; }
    }
}
