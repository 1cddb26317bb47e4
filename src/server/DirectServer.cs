using Microsoft.AspNetCore.Http;
using Microsoft.Net.Http.Headers;
using ORV.Models;
using ORV.Networking;

namespace ORV.Server;

/// <summary>The same server without a socket: each request is answered on the caller's thread before the call returns.</summary>
public sealed class DirectServer : IHomeServer
{
    public const string Url = "http://127.0.0.1";

    private readonly Backend _backend;
    private readonly WebFront _front;

    public DirectServer(ServerSettings settings)
    {
        _backend = new Backend(settings);
        _front = new WebFront(Task.FromResult(_backend));
    }

    public Resident? FindPlayer(string userName) => _backend.FindPlayer(userName);

    public PlayerData Readmit(Resident player) => _backend.Readmit(player);

    /// <inheritdoc cref="Backend.BeginAnew"/>
    public void BeginAnew() => _backend.BeginAnew();

    /// <param name="cookie">What the last answer that set one has set.</param>
    public Answer Post(string path, byte[] body, string requestId, string? cookie)
    {
        using var answer = new MemoryStream();
        var context = new DefaultHttpContext
        {
            Request = { Method = HttpMethods.Post, Host = new("127.0.0.1"), Path = path, Body = new MemoryStream(body) },
            Response = { Body = answer },
        };
        context.Request.Headers[RequestIds.Header] = requestId;
        context.Request.Headers.Cookie = cookie;
        _front.ProcessRequestAsync(context).GetAwaiter().GetResult();

        var set = SetCookieHeaderValue.ParseList(context.Response.Headers.SetCookie.ToArray()!).FirstOrDefault();
        return new Answer(context.Response.StatusCode, answer.ToArray(), set is null ? null : $"{set.Name}={set.Value}");
    }

    /// <summary>What would have gone over the wire.</summary>
    public sealed record Answer(int Status, byte[] Body, string? Cookie);
}
