namespace ORV.Networking;

/// <summary>One request to the game server. Hand it to the network manager, or publish it if no callback is needed.</summary>
public sealed class NetworkRequest(RequestMapping.Api destination, object? body = null)
{
    public RequestMapping.Api destination { get; } = destination;

    /// <summary>A wire message; it is encoded when the request is sent.</summary>
    public object? body { get; } = body;
}
