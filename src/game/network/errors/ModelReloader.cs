using static ORV.Networking.RequestMapping;

namespace ORV.Networking;

/// <summary>Fetches models anew, after a refusal or a late answer, until one comes that nothing has overtaken.</summary>
/// <remarks>
/// What the player does while the answers are on their way is applied at once and queued behind them, so they would undo it.
/// </remarks>
public sealed class ModelReloader
{
    /// <summary>All that the player's actions change.</summary>
    private static readonly Func<NetworkRequest>[] Holdings =
        [characterLoad, inventoryList, campList, petList, questList, jobList, friendList];

    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly INetworkClient _client = null!;
    [Inject] private readonly StageService _stageService = null!;

    private readonly HashSet<Func<NetworkRequest>> _outdated = [];
    private int _actions;
    private bool _showsUnbooked;

    /// <summary>Actions that nobody waits for are the ones sent over the broker.</summary>
    [Inject]
    public void AfterInject(ORVMessageBroker broker) => broker.Sub<NetworkRequest>(request =>
    {
        if (!request.destination.IsQuestion())
            _actions++;
    });

    public void ReloadHoldings() => Reload(Holdings);

    /// <summary>
    /// A request was dropped because the server was not there or failed. The game may show such an action, though it is not
    /// booked, so the models are fetched anew after the next answer.
    /// </summary>
    public void NoteDropped(Api api)
    {
        if (api.IsLoginEndpoint())
            return;

        // She waits for water to get up again, and a lesson until the first skill is booked.
        if (api.IsQuestion() || api.IsAwaited() || api == Api.CharacterLearn)
            _outdated.UnionWith(Holdings.Where(create => !api.IsQuestion() || create().destination == api));
        else
            NoteUnbooked();
    }

    /// <summary>
    /// What she has found in a stage stays until she has left it: a lesson that waits for her to use it would wait for ever.
    /// </summary>
    public void NoteUnbooked() => _showsUnbooked = true;

    public void Reload(params Func<NetworkRequest>[] requests)
    {
        int actionsBefore = _actions;
        _outdated.ExceptWith(requests);
        foreach (var create in requests[..^1])
            _networkManager.SendMessage(create());
        _networkManager.SendMessage(requests[^1](), OnAnswered, failCallback: null);

        void OnAnswered()
        {
            if (_actions != actionsBefore)
                Reload(requests);
        }
    }

    /// <summary>
    /// An answer, whoever has asked for it, may bring models that lack what the player has done since. Once the server knows of
    /// all that, they are fetched anew, unless the last answer has brought them. The testers' cheats bring everything anyway.
    /// </summary>
    public void MakeUpFor(Api api, Proto.GodMessage answer)
    {
        if (_showsUnbooked && !_stageService.IsExploring)
        {
            _showsUnbooked = false;
            _outdated.UnionWith(Holdings);
        }

        bool isOvertaken = _client.HasActionsToSend;
        Compare(answer.message_tavrin, characterLoad);
        Compare(answer.message_inventory, inventoryList);
        Compare(answer.message_camp, campList);
        Compare(answer.message_pet_stable, petList);
        if (isOvertaken || _outdated.Count == 0)
            return;

        Reload([.. _outdated]);

        void Compare(object? payload, Func<NetworkRequest> reload)
        {
            if (payload is not null && !isOvertaken)
                _outdated.Remove(reload);
            else if (payload is not null && api != Api.CheatExecute)
                _outdated.Add(reload);
        }
    }
}
