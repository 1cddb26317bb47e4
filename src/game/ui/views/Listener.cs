/*
 * Gathers the ways to end whatever a view has begun to hear, whether messages, signals, ticks or
 * model bindings. Each Listen overload adds to one shared list, and StopListening ends them
 * together. BaseView calls it when hiding, even if the hide handler throws, so a view listens anew
 * at each showing.
 */
using ORV.Infrastructure.MVFramework;

namespace ORV.UI;

/// <summary>A view, or a part of one: all that it begins to hear while it is shown ends together.</summary>
public abstract class Listener : Component
{
    private readonly Subscriptions _subscriptions = new();

    [Inject] private readonly UpdateManager _updateManager = null!;

    [Inject] protected ORVMessageBroker MessageBroker { get; private set; } = null!;

    protected void Listen<TMessage>(Action<TMessage> callback) => _subscriptions.Add(MessageBroker.Listen(this, callback));

    protected void Listen(Signal signal, Action callback) => _subscriptions.Add(signal, callback);

    protected void Listen<TValue>(Signal<TValue> signal, Action<TValue> callback) => _subscriptions.Add(signal, callback);

    protected void Listen(TriggerType ticks, Action<float> callback)
    {
        _updateManager.Subscribe(callback, ticks);
        // Must name the same callback and tick type as the subscription above.
        _subscriptions.Add(() => _updateManager.Unsubscribe(callback, ticks));
    }

    private protected void Listen(ISubscriptionBindingContainer bindings) => _subscriptions.Add(bindings.Unsubscribe);

    protected void StopListening() => _subscriptions.End();
}
