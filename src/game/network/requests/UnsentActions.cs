using static ORV.Networking.RequestMapping;

namespace ORV.Networking;

/// <summary>
/// Waits at the end of the game until the server knows what the player has done. What it cannot be told any more stays on the
/// disk, and is sent at the next start under the same ids, so that nothing is booked twice.
/// </summary>
public sealed class UnsentActions(
    INetworkClient client,
    IConnectionStatusService connection,
    ConfigurationService configuration,
    ModelCache modelCache)
{
    private const float MostSecondsToWait = 5;

    /// <summary>Those that found no server again.</summary>
    private readonly List<UnsentAction> _postponed = [];

    private float _deadline;
    private bool _hasResumed;

    private UnsentActionsModel Model => modelCache.Get<UnsentActionsModel>();

    private (string Player, string Server) Owner =>
        (modelCache.Get<PlayerCredentialsModel>().Username, modelCache.Get<NetworkConfigurationModel>().GameHost);

    /// <summary>
    /// From now on, <see cref="IsWorthWaiting"/> has a few seconds. They may be cut short, so all is saved already.
    /// </summary>
    public void BeginFarewell()
    {
        _deadline = World.Current.Clock.RealTime + MostSecondsToWait;
        Save();
    }

    public bool IsWorthWaiting() =>
        client.FindActions().Exists(IsShownAsDone)
        && connection.IsOnlineAndHasServerConnection()
        && World.Current.Clock.RealTime < _deadline;

    public void Save()
    {
        // Before the login, what is on the disk has not gone to the queue yet.
        var kept = Model.Actions.FindAll(action => !_hasResumed || !IsMine(action));
        kept.AddRange(_postponed);
        kept.AddRange(client.FindActions().Select(Describe));
        if (kept.Count == 0 && Model.Actions.Count == 0)
            return;

        Model.Actions = kept;
        configuration.SaveJson(Model);
    }

    /// <summary>Once the player has logged in, and before their data is asked for.</summary>
    public void Resume()
    {
        if (_hasResumed)
            return;

        _hasResumed = true;
        foreach (var action in Model.Actions.Where(IsMine).ToList())
        {
            if (!Enum.TryParse(action.Endpoint, out Api api))
                continue;

            // The answers say nothing that the player's data does not.
            var wrapper = new RequestWrapper { Id = action.Id, TakesRefusal = refusal => TakeRefusal(action, refusal) };
            client.Send(api, action.Body, _ => Settle(action), wrapper);
        }
    }

    private bool IsMine(UnsentAction action) => (action.Player, action.Server) == Owner;

    /// <summary>Whoever waits for a stage to open has not been in it.</summary>
    private static bool IsShownAsDone(QueuedRequest request) => request.Destination != Api.MapStart;

    /// <summary>A start may have been booked all the same. Cancelled under its own id, it costs no water.</summary>
    private UnsentAction Describe(QueuedRequest request) => new()
    {
        Player = Owner.Player,
        Server = Owner.Server,
        Endpoint = $"{(IsShownAsDone(request) ? request.Destination : Api.MapCancel)}",
        Id = request.Id,
        Body = IsShownAsDone(request) ? request.Body : null,
    };

    /// <summary>A gateway that has no server behind it knows nothing of the action, which waits for the next start.</summary>
    private bool TakeRefusal(UnsentAction action, HttpResponse refusal)
    {
        if (!refusal.IsFromGateway)
            return Settle(action);

        _postponed.Add(action);
        return false;
    }

    private bool Settle(UnsentAction action)
    {
        Log.Info($"The server has heard of {action.Endpoint} from the last game.");
        Model.Actions.Remove(action);
        configuration.SaveJson(Model);
        return true;
    }
}
