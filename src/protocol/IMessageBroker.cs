namespace ORV.Proto;

/// <summary>Where payloads are published, as far as the wire messages need to know it.</summary>
public interface IMessageBroker
{
    void Pub<T>(T message);
}
