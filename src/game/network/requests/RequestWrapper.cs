namespace ORV.Networking;

/// <summary>Travels with a request through the network client and comes back with the answer.</summary>
public sealed class RequestWrapper
{
    /// <summary>The same for every re-send, by which the server knows it again.</summary>
    public string Id { get; init; } = Guid.NewGuid().ToString("N");

    /// <summary>None for the requests of the login.</summary>
    public NetworkRequest? Request { get; init; }

    public HttpResponse? Response { get; set; }

    public Action? SuccessCallback { get; init; }

    public Action? FailCallback { get; init; }

    /// <summary>Sees an answer with an error status first; true means that it was foreseen and is dealt with.</summary>
    public Func<HttpResponse, bool>? TakesRefusal { get; init; }

    /// <summary>A login as somebody else, before which the server gets what the present player has done.</summary>
    public bool ChangesPlayer { get; init; }

    internal void ReportSuccess() => Call(SuccessCallback);

    internal void ReportFailure() => Call(FailCallback);

    /// <summary>A callback that throws must not keep the rest of the answer from being applied.</summary>
    private static void Call(Action? callback)
    {
        if (callback is not null)
            LoggingService.LogFailureOf(callback);
    }
}
