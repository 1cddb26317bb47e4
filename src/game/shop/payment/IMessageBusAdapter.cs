namespace Payment;

/// <summary>How the payment module tells the game of store events without knowing its broker.</summary>
public interface IMessageBusAdapter
{
    void Post<T>(T message);

    void Sub<T>(Action<T> callback);

    void Unsubscribe<T>(Action<T> callback);
}
