namespace ORV.Networking;

/// <summary>The way out to the network. It calls back on the main thread, in a later frame, and never once disposed of.</summary>
public interface IHttpTransport : IDisposable
{
    /// <summary>Reports none if no complete answer came: refused, cut off, timed out, or from an untrusted server.</summary>
    void Post(HttpRequest request, Action<HttpResponse?> completed);

    /// <summary>Reports whether the host takes a connection within the time.</summary>
    void Ping(Uri host, TimeSpan timeout, Action<bool> completed);

    /// <summary>Reports whether asking for the page brings an answer of any kind.</summary>
    void Fetch(Uri page, TimeSpan timeout, Action<bool> completed);
}
