using ORV.Models;
using ORV.Networking;
using ORV.Proto;

namespace ORV.Services;

/// <summary>
/// Compares the cached game-design data and island with the versions that every answer names, and fetches what is stale.
/// </summary>
public class ModelSyncService(
    ModelCache modelCache,
    NetworkManager networkManager,
    IConnectionStatusService connection,
    EngineApplicationWrapper application)
{
    private bool _syncBalancingInProgress;
    private bool _syncIslandInProgress;

    /// <summary>Something is known to be stale and has not arrived yet.</summary>
    public bool IsSyncing => _syncBalancingInProgress || _syncIslandInProgress;

    /// <summary>Runs before the envelope's payloads are published. A stamp that is missing or malformed is skipped.</summary>
    public virtual void Sync(GodMessage envelope)
    {
        if (!connection.HasInternetConnection())
            return;

        SyncBalancing(envelope.balancing_profile);
        if (envelope.message_balancing is not null)
            _syncBalancingInProgress = false;

        if (envelope.message_island is null)
        {
            SyncIsland(envelope.island_version);
            return;
        }

        // An island does not carry its version. It is stamped here, just before its builder saves it.
        _syncIslandInProgress = false;
        var island = modelCache.Get<IslandModel>();
        island.Version = envelope.island_version.FirstOrDefault();
        island.Server = GameHost;
    }

    public virtual void SyncIsland(List<int> islandVersion)
    {
        if (_syncIslandInProgress || islandVersion is not [int version, ..])
            return;

        var island = modelCache.Get<IslandModel>();
        if (version != 0 && island.Version >= version && IsFromHere(island.Server, island.ClientVersion))
            return;

        _syncIslandInProgress = true;
        Request(RequestMapping.mapIsland(), whenSettled: () => _syncIslandInProgress = false);
    }

    public virtual void SyncBalancing(string profile)
    {
        if (_syncBalancingInProgress || !TryParse(profile, out int id, out int version))
            return;

        var cached = modelCache.Get<BalancingModel>();
        if (cached.Id != 0 && cached.Id == id && cached.Version >= version && IsFromHere(cached.Server, cached.ClientVersion))
            return;

        _syncBalancingInProgress = true;
        Request(RequestMapping.balancingLoad(), whenSettled: () => _syncBalancingInProgress = false);
    }

    private string GameHost => modelCache.Get<NetworkConfigurationModel>().GameHost;

    private bool IsFromHere(string? server, string? clientVersion) =>
        server == GameHost && clientVersion == application.AppVersion;

    /// <summary>If it fails, the cache stays stale and the next answer asks again.</summary>
    private void Request(NetworkRequest request, Action whenSettled) =>
        networkManager.SendMessage(request, whenSettled, whenSettled);

    private static bool TryParse(string profile, out int id, out int version)
    {
        id = version = 0;
        return profile.Split('-') is [var first, var second] && int.TryParse(first, out id) && int.TryParse(second, out version);
    }
}
