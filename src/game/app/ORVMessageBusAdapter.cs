/*
 * Forwards each call unchanged to the one broker, so the payment module and the game hear each
 * other's messages.
 */
using Payment;

namespace ORV.Game.Installers;

/// <summary>Connects the payment module to the game's broker.</summary>
public sealed class ORVMessageBusAdapter(ORVMessageBroker messageBroker) : IMessageBusAdapter
{
    public void Post<T>(T message) => messageBroker.Pub(message);

    public void Sub<T>(Action<T> callback) => messageBroker.Sub(callback);

    public void Unsubscribe<T>(Action<T> callback) => messageBroker.Unsubscribe(callback);
}
