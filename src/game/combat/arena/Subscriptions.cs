/*
 * Pairs each subscription with a closure that undoes it, so one Clear ends them all in the order
 * they were added.
 */
namespace ORV.Combat;

/// <summary>Subscriptions that end together.</summary>
internal sealed class Subscriptions
{
    private readonly List<Action> _endings = [];

    public Subscriptions Add<T>(ORVMessageBroker broker, Action<T> callback)
    {
        broker.Sub(callback);
        _endings.Add(() => broker.Unsubscribe(callback));
        return this;
    }

    public void Clear()
    {
        _endings.ForEach(end => end());
        _endings.Clear();
    }
}
