using ORV.Models;

namespace ORV.Networking;

/// <summary>The program's one way to tell the game where its master server is.</summary>
public static class MasterServer
{
    /// <summary>Set it before the first scene loads; none leaves the network configuration as it is.</summary>
    /// <remarks>Accounts and cached data go by the host alone, so a port that changes at every start costs neither.</remarks>
    /// <exception cref="ArgumentException">It is neither an HTTPS address nor one on this machine.</exception>
    public static string? Url
    {
        get;
        set => field = value is null || ServerUrl.TryParse(value, out _)
            ? value?.TrimEnd('/')
            : throw new ArgumentException($"'{value}' cannot be used. {ServerUrl.Rule}");
    }

    /// <summary>The game server that another master has named is void; this one names its own at the login.</summary>
    internal static void ApplyTo(NetworkConfigurationModel configuration)
    {
        if (Url is not null && configuration.MasterUrl != Url)
            configuration.MasterUrl = configuration.GameUrl = Url;
    }
}
