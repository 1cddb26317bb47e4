namespace ORV.Networking;

/// <summary>
/// Where the master server is. The program binds its own; the game's leaves the network configuration as it is.
/// </summary>
/// <remarks>Accounts and cached data go by the host alone, so a port that changes at every start costs neither.</remarks>
public sealed class MasterServer
{
    /// <exception cref="ArgumentException">It is neither an HTTPS address nor one on this machine.</exception>
    public MasterServer(string? url) => Url = url is null || ServerUrl.TryParse(url, out _)
        ? url?.TrimEnd('/')
        : throw new ArgumentException($"'{url}' cannot be used. {ServerUrl.Rule}");

    /// <summary>Without it a server in this program registers nobody, since any other program could ask.</summary>
    public string? Word { get; init; }

    /// <summary>None if the server is another program.</summary>
    public IHomeServer? Home { get; init; }

    public string? Url { get; }

    /// <summary>The game server that another master has named is void; this one names its own at the login.</summary>
    internal void ApplyTo(NetworkConfigurationModel configuration)
    {
        if (Url is not null && configuration.MasterUrl != Url)
            configuration.MasterUrl = configuration.GameUrl = Url;
    }
}
