namespace ORV.Networking;

/// <summary>
/// All that the client must know of an endpoint. The compiler makes a factory of the same name for its requests.
/// </summary>
/// <param name="path">Below the server's address.</param>
/// <param name="body">The wire message that goes with a request; none if there is nothing to say.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EndpointAttribute(string path, Type? body = null) : Attribute
{
    public string Path { get; } = path;

    public Type? Body { get; } = body;

    /// <summary>It only asks; every other request may change what the player has.</summary>
    public bool Asks { get; set; }

    /// <summary>The player has to wait for the answer, behind the spinner.</summary>
    public bool Waits { get; set; }

    public bool IsLogin { get; set; }
}
