namespace ORV.Networking;

/// <summary>Fetches models anew after a refusal, until an answer comes that nothing has overtaken.</summary>
/// <remarks>
/// What the player does while the answers are on their way is applied at once and queued behind them, so they would undo it.
/// </remarks>
public sealed class ModelReloader
{
    [Inject] private readonly NetworkManager _networkManager = null!;

    private int _actions;

    /// <summary>Actions that nobody waits for are the ones sent over the broker.</summary>
    [Inject]
    public void AfterInject(ORVMessageBroker broker) => broker.Sub<NetworkRequest>(_ => _actions++);

    public void Reload(params Func<NetworkRequest>[] requests)
    {
        int actionsBefore = _actions;
        foreach (var create in requests[..^1])
            _networkManager.SendMessage(create());
        _networkManager.SendMessage(requests[^1](), OnAnswered, failCallback: null);

        void OnAnswered()
        {
            if (_actions != actionsBefore)
                Reload(requests);
        }
    }
}
