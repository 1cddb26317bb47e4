namespace ORV.Services;

/// <summary>Fetches new offers while somebody shows them. They begin at the server's midnight, or with a new level.</summary>
public sealed class OfferWatch
{
    private readonly HashSet<Component> _watchers = [];

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly TimeManager _timeManager = null!;

    private (DateTime Day, int Level)? _listedFor;

    private (DateTime, int) Today => (_timeManager.GetCurrentServerTime().Date, _modelCache.Get<CharacterModel>().Level);

    [Inject]
    public void AfterInject(UpdateManager updateManager) => updateManager.Subscribe(Check, TriggerType.OncePerSecondRealTime);

    public void Begin(Component watcher) => _watchers.Add(watcher);

    public void End(Component watcher) => _watchers.Remove(watcher);

    private void Check(float seconds)
    {
        // The first list has come with the login.
        if (_modelCache.Get<PaymentProductListModel>().Products.Count == 0)
            return;

        _listedFor ??= Today;
        _watchers.RemoveWhere(watcher => !watcher.Exists());
        if (_watchers.Count == 0 || _listedFor == Today)
            return;

        _listedFor = Today;
        _messageBroker.Pub(RequestMapping.paymentProductList());
    }
}
