/*
 * Answers the HTTP requests of the local game server. ProcessRequestAsync turns away what comes
 * from web pages, hands POST requests to AnswerPost and the rest to AnswerPage, and turns failures
 * into status codes. AnswerPost reads the body, waits for the backend and chooses by path:
 * registration and login answer in JSON, authentication and the game's own routes in protobuf.
 * Authenticate sets the session cookie that AnswerPlayer passes to the backend on later requests.
 */
using System.Diagnostics;
using System.Net;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace ORV.Server;

/// <summary>The server's HTTP side: paths, status codes, cookies and the encoding of bodies.</summary>
internal sealed class WebFront(Task<Backend> backend) : IHttpApplication<HttpContext>
{
    public const string SessionCookie = "session";
    public const string SupportPath = "/support";

    /// <summary>
    /// Inclusive: an id of 64 characters passes, one of 65 is answered with 400.
    /// </summary>
    private const int MaxRequestIdLength = 64;

    // The address of the page says nothing of the game's language, and the browser may speak another.
    private const string SupportText =
        "This game runs on a server on your own computer, and your progress never leaves it.\n" +
        "If something goes wrong, send crash-reports.txt from the folder of your saved game " +
        "to the people from whom you have the game.\n\n" +
        "Dit spel draait op een server op je eigen computer, en je voortgang blijft daar.\n" +
        "Gaat er iets mis, stuur dan crash-reports.txt uit de map van je opgeslagen spel " +
        "naar de mensen van wie je het spel hebt.\n\n" +
        "Dieses Spiel läuft auf einem Server auf deinem eigenen Computer, und dein Spielstand bleibt dort.\n" +
        "Wenn etwas schiefgeht, schick crash-reports.txt aus dem Ordner deines Spielstands " +
        "an die Leute, von denen du das Spiel hast.\n";

    private static readonly ProtoSerializer Codec = new();

    /// <summary>Requests wait until it has loaded.</summary>
    public Task<Backend> Backend { get; set; } = backend;

    /// <summary>
    /// Each request gets a new context over the host's features, so DisposeContext has nothing to
    /// put back.
    /// </summary>
    public HttpContext CreateContext(IFeatureCollection contextFeatures) => new DefaultHttpContext(contextFeatures);

    public async Task ProcessRequestAsync(HttpContext context)
    {
        try
        {
            if (IsFromAWebPage(context.Request))
                context.Response.StatusCode = StatusCodes.Status421MisdirectedRequest;
            else
                await (HttpMethods.IsPost(context.Request.Method) ? AnswerPost(context) : AnswerPage(context));
        }
        catch (SaveFailure failure)
        {
            Trace.TraceError(failure.Message);
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
            // The client gets the code in the same JSON shape as a refused login, while the
            // message goes only to the trace.
            await SendJson(context, new MasterError(failure.Code));
        }
        catch (Exception problem) when (problem is ProtoException or BadHttpRequestException)
        {
            // Unreadable protobuf and the exceptions that Read and GetRequestId throw end here.
            // The request is at fault, so nothing is traced.
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
        catch (Exception problem) when (!context.RequestAborted.IsCancellationRequested)
        {
            // Once the client has gone, the filter above no longer matches: the cancellation of a
            // read or write then passes on to the host instead of being traced as a failure of the
            // server.
            Trace.TraceError($"The local server failed at {context.Request.Path}: {problem}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    public void DisposeContext(HttpContext context, Exception? exception)
    {
    }

    /// <summary>A browser names the page that sends, or else the foreign name under which that page has reached us.</summary>
    private static bool IsFromAWebPage(HttpRequest request) =>
        request.Headers.Origin.Count > 0
        || !(request.Host.Host.Equals("localhost", StringComparison.OrdinalIgnoreCase)
            || (IPAddress.TryParse(request.Host.Host, out var address) && IPAddress.IsLoopback(address)));

    /// <summary>
    /// Takes each method but POST and never touches the backend, so these pages can be read while
    /// it is still loading. Paths are compared with their case: "/Support" finds no page and ends
    /// as 404.
    /// </summary>
    private static Task AnswerPage(HttpContext context) => context.Request.Path.Value switch
    {
        "/" => context.Response.WriteAsync("The local game server is running.\n"),
        SupportPath => SendText(context, SupportText),
        var path when LegalPages.Find(path) is { } page => SendText(context, page),
        _ => SendStatus(context, StatusCodes.Status404NotFound),
    };

    private async Task AnswerPost(HttpContext context)
    {
        byte[] body = await ReadBody(context);
        // A load that has failed throws again here. The local variable keeps one backend for the
        // whole request, even if the property is set meanwhile.
        var backend = await Backend;
        // The arms are tried from the top, so the guarded "/directPlay" must stand before the
        // plain one, and the backend's routes are searched only for paths that no fixed arm has
        // taken.
        await (context.Request.Path.Value switch
        {
            "/directPlay" when !backend.MayRegister(context.Request.Headers[Networking.IHomeServer.WordHeader]) =>
                SendStatus(context, StatusCodes.Status403Forbidden),
            "/directPlay" => AnswerAsMaster(
                context, () => backend.Register(GetRequestId(context), GetLocale(body), GetServerUrl(context))),
            "/play" => AnswerAsMaster(context, () => backend.Play(Read<PlayRequest>(body), GetServerUrl(context))),
            "/auth" => Authenticate(context, backend, body),
            var path when backend.Routes.Find(path) is { } route => AnswerPlayer(context, backend, route, body),
            _ => SendStatus(context, StatusCodes.Status404NotFound),
        });
    }

    /// <summary>
    /// The login comes as a delegate so that it runs inside the try, where its Refusal can be
    /// caught. A body that Read rejects is no Refusal and still becomes 400.
    /// </summary>
    private static Task AnswerAsMaster(HttpContext context, Func<PlayResponse> login)
    {
        try
        {
            return SendJson(context, login());
        }
        catch (Refusal refusal)
        {
            // The client looks for the master server's error codes in answers of this status only.
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
            return SendJson(context, new MasterError(refusal.Code));
        }
    }

    private static Task Authenticate(HttpContext context, Backend backend, byte[] body)
    {
        // Without a session no cookie is set, but the answer is sent all the same. The cookie has
        // to be appended before SendEnvelope, because headers are fixed once the body starts.
        var (answer, session) = backend.Authenticate(Codec.Deserialize<Credentials>(body));
        if (session is not null)
            context.Response.Cookies.Append(SessionCookie, session, new CookieOptions { HttpOnly = true });
        return SendEnvelope(context, answer);
    }

    private static Task AnswerPlayer(HttpContext context, Backend backend, Route route, byte[] body)
    {
        string? session = context.Request.Cookies[SessionCookie];
        // A null answer from the backend means 403 with no body; a missing cookie is passed on as
        // a null session.
        return backend.Answer(new GameRequest(route, body, session, GetRequestId(context), GetServerUrl(context))) is { } answer
            ? SendEnvelope(context, answer)
            : SendStatus(context, StatusCodes.Status403Forbidden);
    }

    private static async Task<byte[]> ReadBody(HttpContext context)
    {
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body, context.RequestAborted);
        return body.ToArray();
    }

    /// <summary>A guest need not tell anything of the device.</summary>
    private static string? GetLocale(byte[] body) => body.Length == 0 ? null : Read<GuestDevice>(body).Locale;

    private static T Read<T>(byte[] body)
    {
        try
        {
            // The JSON literal null parses without an error but yields no object, so it is thrown
            // into the catch below like malformed or empty input.
            return JsonSerializer.Deserialize<T>(body, JsonSerializerOptions.Web) ?? throw new JsonException();
        }
        catch (JsonException problem)
        {
            throw new BadHttpRequestException($"The body is no {typeof(T).Name}.", problem);
        }
    }

    /// <summary>
    /// A missing header reads as an empty string and gives null, so a request without an id is
    /// accepted.
    /// </summary>
    private static string? GetRequestId(HttpContext context) => context.Request.Headers[RequestIds.Header].ToString() switch
    {
        "" => null,
        { Length: <= MaxRequestIdLength } id => id,
        _ => throw new BadHttpRequestException("The request id is too long."),
    };

    // The client keeps accounts and cookies by host name, so it is sent on under the name by which it came.
    private static string GetServerUrl(HttpContext context) => $"http://{context.Request.Host}";

    private static Task SendText(HttpContext context, string text) =>
        Send(context, "text/plain; charset=utf-8", Encoding.UTF8.GetBytes(text));

    private static Task SendEnvelope(HttpContext context, GodMessage answer) =>
        Send(context, "application/x-protobuf", Codec.Serialize(answer));

    /// <summary>
    /// The web options write names in camel case, such as accountId; MasterError keeps its capital
    /// only through its attribute.
    /// </summary>
    private static Task SendJson<T>(HttpContext context, T answer) =>
        Send(context, "application/json", JsonSerializer.SerializeToUtf8Bytes(answer, JsonSerializerOptions.Web));

    /// <summary>
    /// The length is that of the encoded bytes, not of the text: "ä" counts as two. Status and
    /// cookies must be set before this call.
    /// </summary>
    private static Task Send(HttpContext context, string contentType, byte[] body)
    {
        context.Response.ContentType = contentType;
        context.Response.ContentLength = body.Length;
        return context.Response.Body.WriteAsync(body, context.RequestAborted).AsTask();
    }

    private static Task SendStatus(HttpContext context, int status)
    {
        context.Response.StatusCode = status;
        return Task.CompletedTask;
    }
}
