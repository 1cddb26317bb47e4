namespace ORV.Messaging;

/// <summary>What somebody hears until one common end: messages, clicks and whatever else can be ended.</summary>
public sealed class Subscriptions
{
    private readonly List<Action> _endings = [];

    public void Add(IDisposable subscription) => Add(subscription.Dispose);

    public void Add(Action ending) => _endings.Add(ending);

    /// <summary>Takes the place of all listeners that code has added to the signal.</summary>
    public void Add(Signal signal, Action listener)
    {
        signal.SetListener(listener);
        Add(() => signal.SetListener(null));
    }

    /// <inheritdoc cref="Add(Signal, Action)"/>
    public void Add<T>(Signal<T> signal, Action<T> listener)
    {
        signal.SetListener(listener);
        Add(() => signal.SetListener(null));
    }

    public void End()
    {
        _endings.ForEach(end => end());
        _endings.Clear();
    }
}
