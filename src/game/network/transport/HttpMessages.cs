namespace ORV.Networking;

/// <summary>One POST. The <paramref name="Id"/> stays when it is sent again, so that the server books it once.</summary>
public sealed record HttpRequest(string Url, byte[] Body, string Id, bool IsJson, TimeSpan Timeout)
{
    /// <inheritdoc cref="MasterServer.Word"/>
    public string? Word { get; init; }
}

/// <summary>A server's answer. It has no <paramref name="Body"/> if that was too large or could not be unpacked.</summary>
public sealed record HttpResponse(int StatusCode, string Message, byte[]? Body)
{
    public bool IsSuccess => StatusCode is (>= 200 and <= 299) or 304;

    /// <summary>A gateway got no answer of the server behind it, which may have booked the request all the same.</summary>
    public bool IsFromGateway => StatusCode is 502 or 503 or 504;
}
