using ORV.Proto;
using ORV.Rules;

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

    // What was fetched in vain is not asked for again until the server names another version.
    private string? _refusedProfile;
    private int? _refusedIsland;
    private bool _isDistrustful;

    /// <summary>Something is known to be stale and has not arrived yet.</summary>
    public bool IsSyncing => _syncBalancingInProgress || _syncIslandInProgress;

    /// <summary>What the server has sent could not be used, and the game cannot start on what it had before.</summary>
    public bool LacksData =>
        _refusedProfile is not null || (_refusedIsland is not null && !IsPlayable(modelCache.Get<IslandModel>()));

    /// <summary>The player's data refers to the saved data, and so does a stage's, so that may be what is wrong.</summary>
    [Inject]
    public void AfterInject(ORVMessageBroker broker) => broker.Sub<PayloadRefused>(refused =>
    {
        if (refused.Payload != typeof(Island) && refused.Payload != typeof(BalancingProfile))
            Distrust();
    });

    /// <summary>Lets the next answer ask once more for what was fetched in vain.</summary>
    public void ForgetRefusals() => (_refusedProfile, _refusedIsland) = (null, null);

    /// <summary>
    /// Fetches island and data set anew, whatever their versions, once a run. Until they come the old ones serve.
    /// </summary>
    public void Distrust()
    {
        if (_isDistrustful || IsSyncing || modelCache.Get<BalancingModel>().Id == 0)
            return;

        Log.Warning("The game cannot be shown with the island and data set that it has. They are fetched anew.");
        _isDistrustful = _syncBalancingInProgress = _syncIslandInProgress = true;
        networkManager.SendMessage(RequestMapping.balancingLoad(), EndBalancing, EndBalancing);
        networkManager.SendMessage(RequestMapping.mapIsland(), EndIsland, EndIsland);

        void EndBalancing() => _syncBalancingInProgress = false;
        void EndIsland() => _syncIslandInProgress = false;
    }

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

        // An island does not carry its version. Its builder stamps it with this one, if it accepts it.
        _syncIslandInProgress = false;
        modelCache.Get<IslandModel>().Announced = (envelope.island_version.FirstOrDefault(), GameHost);
    }

    public virtual void SyncIsland(List<int> islandVersion)
    {
        if (_syncIslandInProgress || islandVersion is not [int version, ..] || version == _refusedIsland)
            return;
        if (version != 0 && HasIsland(version))
            return;

        _syncIslandInProgress = true;
        Request(RequestMapping.mapIsland(), () => _syncIslandInProgress = false,
            whenAnswered: () =>
            {
                _refusedIsland = HasIsland(version) ? null : version;

                // The island may be sound, and the data set that it was judged by may not.
                if (LacksData)
                    Distrust();
            });
    }

    public virtual void SyncBalancing(string profile)
    {
        if (_syncBalancingInProgress || profile == _refusedProfile)
            return;

        _refusedProfile = null;
        if (!TryParse(profile, out int id, out int version) || HasBalancing(id, version))
            return;

        _syncBalancingInProgress = true;
        Request(RequestMapping.balancingLoad(), () => _syncBalancingInProgress = false,
            whenAnswered: () => _refusedProfile = HasBalancing(id, version) ? null : profile);
    }

    private bool HasIsland(int version) =>
        modelCache.Get<IslandModel>() is var cached && IsPlayable(cached)
        && cached.Version >= version && IsFromHere(cached.Server, cached.ClientVersion);

    private bool HasBalancing(int id, int version) =>
        modelCache.Get<BalancingModel>() is { Id: not 0 } cached && DataSetRules.FindFault(cached) is null
        && cached.Id == id && cached.Version >= version && IsFromHere(cached.Server, cached.ClientVersion);

    private bool IsPlayable(IslandModel island) =>
        DataSetRules.FindFault(island.AllStages, modelCache.Get<BalancingModel>()) is null;

    private string GameHost => modelCache.Get<NetworkConfigurationModel>().GameHost;

    private bool IsFromHere(string? server, string? clientVersion) =>
        server == GameHost && clientVersion == application.AppVersion;

    /// <summary>If it fails, the cache stays stale and the next answer asks again.</summary>
    private void Request(NetworkRequest request, Action whenSettled, Action whenAnswered) =>
        networkManager.SendMessage(request, whenSettled + whenAnswered, whenSettled);

    private static bool TryParse(string profile, out int id, out int version)
    {
        id = version = 0;
        return profile.Split('-') is [var first, var second] && int.TryParse(first, out id) && int.TryParse(second, out version);
    }
}
