namespace ORV.Messaging;

/// <summary>The bus over which the game's subsystems talk: synchronous, keyed by the exact type that the caller names.</summary>
public class ORVMessageBroker : Proto.IMessageBroker
{
    private readonly Dictionary<Type, IChannel> _channels = [];

    /// <summary>Delivers now, to the newest subscriber first. A subscriber that throws is logged and stops nobody.</summary>
    public virtual void Pub<T>(T message) => Find<T>()?.Deliver(message);

    /// <summary>
    /// Subscribing an equal callback again changes nothing. A method of a component hears until that is destroyed.
    /// </summary>
    public void Sub<T>(Action<T> callback) => Listen(callback.Owner, callback);

    /// <summary>
    /// Any callback, lambdas too, hears until the answer is disposed or its owner destroyed; a disabled owner still hears.
    /// </summary>
    public IDisposable Listen<T>(EngineObject? owner, Action<T> callback)
    {
        if (Find<T>() is not { } channel)
            _channels[typeof(T)] = channel = new Channel<T>();
        return channel.Add(owner, callback);
    }

    public void Unsubscribe<T>(Action<T> callback) => Find<T>()?.Flag(callback);

    public int GetSubscriptionCount(Type type) => _channels.GetValueOrDefault(type)?.ActiveCount ?? 0;

    /// <summary>Of all types together: a figure that must not grow from stage to stage.</summary>
    public int GetSubscriptionCount() => _channels.Values.Sum(channel => channel.ActiveCount);

    public void ClearAllSubscriptions() => _channels.Clear();

    private Channel<T>? Find<T>() => (Channel<T>?)_channels.GetValueOrDefault(typeof(T));

    private interface IChannel
    {
        int ActiveCount { get; }
    }

    /// <summary>The subscribers of one type. Leavers are flagged first, so that the list never shifts under a delivery.</summary>
    private sealed class Channel<T> : IChannel
    {
        private readonly List<Subscription<T>> _subscriptions = [];
        private int _runningDeliveries;
        private bool _metFlagged;

        public int ActiveCount => _subscriptions.Count(subscription => !subscription.IsFlaggedForRemove);

        public Subscription<T> Add(EngineObject? owner, Action<T> callback)
        {
            // A message that is never sent must not keep the dead of every stage in memory.
            if (_runningDeliveries == 0)
                _subscriptions.RemoveAll(static subscription => subscription.HasOutlivedOwner);
            if (Find(callback) is not { } subscription)
                _subscriptions.Add(subscription = new Subscription<T>(owner, callback));
            subscription.IsFlaggedForRemove = false;
            return subscription;
        }

        public void Flag(Action<T> callback) => Find(callback)?.Dispose();

        public void Deliver(T message)
        {
            _runningDeliveries++;
            for (int i = _subscriptions.Count - 1; i >= 0; i--)
            {
                if (_subscriptions[i].IsFlaggedForRemove)
                    _metFlagged = true;
                else
                    Call(_subscriptions[i].Callback, message);
            }

            if (--_runningDeliveries > 0 || !_metFlagged)
                return;
            _subscriptions.RemoveAll(static subscription => subscription.IsFlaggedForRemove);
            _metFlagged = false;
        }

        private static void Call(Action<T> callback, T message)
        {
            try
            {
                callback(message);
            }
            catch (Exception exception)
            {
                LoggingService.LogError(exception);
            }
        }

        private Subscription<T>? Find(Action<T> callback) => _subscriptions.Find(known => known.Callback == callback);
    }

    private sealed class Subscription<T>(EngineObject? owner, Action<T> callback) : IDisposable
    {
        public Action<T> Callback { get; } = callback;

        public bool HasOutlivedOwner => owner is { IsDestroyed: true };

        public bool IsFlaggedForRemove { get => field || HasOutlivedOwner; set; }

        public void Dispose() => IsFlaggedForRemove = true;
    }
}
