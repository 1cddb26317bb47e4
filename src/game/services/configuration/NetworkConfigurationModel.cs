namespace ORV.Models;

/// <summary>Where the servers are, and how patient the client is with them.</summary>
public sealed record NetworkConfigurationModel : IModel, IVersionedModel
{
    public int Version { get; set; }
    public bool ShowMarketSelection { get; set; }

    /// <summary>In seconds.</summary>
    public int RetryCooldown { get; set; }

    /// <summary>In seconds.</summary>
    public int RequestTimeout { get; set; }
    public string? MasterUrl { get; set; }

    /// <summary>Named by the master server at login.</summary>
    public string? GameUrl { get; set; }

    /// <summary>The site with the legal pages; without one they are asked of the master server.</summary>
    public string? LegalUrl { get; set; }

    public string MasterHost => Parse(MasterUrl).Host;
    public string GameHost => Parse(GameUrl).Host;
    public Uri ConnectionCheckUri => Parse(string.IsNullOrEmpty(GameUrl) ? MasterUrl : GameUrl);

    public override string ToString() => $"master {MasterUrl}, game {GameUrl}";

    private static Uri Parse(string? url) => new(url ?? "", UriKind.Absolute);
}
