using static ORV.Networking.RequestMapping;

namespace ORV.Networking;

/// <summary>Carries encoded requests to the servers, one at a time and in order, until each has an answer.</summary>
public interface INetworkClient
{
    /// <summary>
    /// The game server no longer knows the session. The refused request and those behind it wait for <see cref="Resume"/>.
    /// </summary>
    event Action? SessionExpired;

    /// <summary>No request is queued, in flight, or waiting to be sent again.</summary>
    bool IsIdle { get; }

    /// <summary>Among the requests that are not settled yet is one whose answer the player has to wait for.</summary>
    bool IsAwaited { get; }

    /// <summary>The player has done something that the server does not know yet.</summary>
    bool HasActionsToSend { get; }

    /// <summary>All that the player has done and the server does not know yet, in its order.</summary>
    List<QueuedRequest> FindActions();

    /// <summary>Sets the one reaction to an HTTP error status; it runs after the request's fail callback.</summary>
    void addErrorHandler(string statusCode, Action<Api, byte[]?, HttpResponse> handler);

    /// <summary>
    /// Queues a request. A request to the master server replaces one that has not been sent yet, and goes first unless it
    /// <see cref="RequestWrapper.ChangesPlayer"/>.
    /// </summary>
    void Send(Api destination, byte[]? body, Action<RequestWrapper>? completeCallback, RequestWrapper wrapper);

    /// <summary>Sends the credentials to the game server at once, past the queue.</summary>
    void SendAuth(byte[] credentials, Action<RequestWrapper>? completeCallback, RequestWrapper wrapper);

    /// <summary>Sends a request that got no answer again, without waiting out its back-off.</summary>
    void RetryNow();

    /// <summary>Goes on with the game server's requests, now that there is a new session.</summary>
    void Resume();

    /// <summary>Gives up the actions that are left from a player whose session is over. Questions go to the next one.</summary>
    void AbandonActions();
}

/// <summary>A request that has no answer yet, as it is sent.</summary>
public sealed record QueuedRequest(Api Destination, byte[]? Body, string Id);
