/*
 * Sends posts, connection tests and page fetches without blocking the game. All three go through
 * Run, which starts the work on the thread pool, gives it a deadline, turns failures into a
 * default result and posts the callback to the world. One HttpClient serves posts and fetches,
 * while Ping opens bare sockets. Dispose cancels the shared lifetime token, which both stops
 * running work and silences callbacks that are still waiting.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using ORV.Rules;

namespace ORV.Networking;

/// <summary>Talks HTTP on the thread pool and hands each outcome to the main thread.</summary>
public class HttpTransport : IHttpTransport
{
    /// <summary>Counted after unpacking. The largest real answer, the game-design data, is a small fraction of it.</summary>
    public const int MaxAnswerBytes = 4 << 20;

    private const string Division = "HTTP";
    private const string Json = "application/json";
    private const string Protobuf = "application/x-protobuf";

    private static readonly TimeSpan PauseBetweenKnocks = TimeSpan.FromMilliseconds(50);

    private readonly World _world = World.Current;
    private readonly CancellationTokenSource _lifetime = new();
    private readonly HttpClient _http;

    /// <param name="trust">The roots to trust in place of the platform's.</param>
    public HttpTransport(X509ChainPolicy? trust = null)
    {
        // Redirects are not followed, so a 3xx status comes back as the answer and no request goes
        // on to an address that was not asked for.
        var handler = new SocketsHttpHandler
        {
            AllowAutoRedirect = false,
            AutomaticDecompression = DecompressionMethods.GZip,
            CookieContainer = RunMemory.Current.Cookies,
            Proxy = new SystemProxy(),
            SslOptions = { CertificateChainPolicy = trust, RemoteCertificateValidationCallback = NetworkVerification.Validate },
        };
        // The client's own limit is off because Run sets a deadline for each request, which covers
        // reading the body too.
        _http = new HttpClient(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }

    public virtual void Post(HttpRequest request, Action<HttpResponse?> completed) =>
        Run(cancellation => PostAsync(request, cancellation), request.Timeout, completed);

    public virtual void Ping(Uri host, TimeSpan timeout, Action<bool> completed) =>
        Run(cancellation => KnockAsync(host, cancellation), timeout, completed);

    public void Fetch(Uri page, TimeSpan timeout, Action<bool> completed) =>
        Run(cancellation => FetchAsync(page, cancellation), timeout, completed);

    public void Dispose()
    {
        // Cancelled before the client goes, so that work broken off by the disposal finds the
        // token set and reports nothing.
        _lifetime.Cancel();
        _http.Dispose();
    }

    /// <summary>Work that fails or runs out of time reports the default of its result.</summary>
    private void Run<T>(Func<CancellationToken, Task<T?>> work, TimeSpan timeout, Action<T?> completed) => Task.Run(async () =>
    {
        // This stays null for Post and false for Ping and Fetch if the work throws.
        T? result = default;
        try
        {
            using var deadline = CancellationTokenSource.CreateLinkedTokenSource(_lifetime.Token);
            deadline.CancelAfter(timeout);
            result = await work(deadline.Token);
        }
        catch (Exception exception)
        {
            // Refusals, broken connections, timeouts and disposal are expected and stay out of the
            // log; the caller still gets the default result.
            if (exception is not (HttpRequestException or IOException or OperationCanceledException or ObjectDisposedException))
                HttpLogHelper.Exception(Division, "Unexpected failure: ", exception);
        }

        _world.Post(() =>
        {
            // Asked on the world's side, not before posting, so that a Dispose in between still
            // holds the callback back.
            if (!_lifetime.IsCancellationRequested)
                completed(result);
        });
    });

    private async Task<HttpResponse?> PostAsync(HttpRequest request, CancellationToken cancellation)
    {
        // A refused address gives null, which the caller cannot tell from a server that did not
        // answer.
        if (!ServerUrl.TryParse(request.Url, out var uri))
        {
            HttpLogHelper.Error(Division, $"Nothing is sent to '{request.Url}'. {ServerUrl.Rule}");
            return null;
        }

        using var message = new HttpRequestMessage(HttpMethod.Post, uri) { Content = new ByteArrayContent(request.Body) };
        message.Headers.TryAddWithoutValidation("Accept", request.IsJson ? Json : $"{Protobuf},*/*");
        message.Headers.Add(RequestIds.Header, request.Id);
        if (request.Word is not null)
            message.Headers.Add(IHomeServer.WordHeader, request.Word);
        message.Content.Headers.ContentType = new MediaTypeHeaderValue(request.IsJson ? Json : Protobuf);

        // Returns once the headers are there; otherwise the client would buffer the whole body
        // before ReadBodyAsync could apply its limit.
        using var response = await _http.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancellation);
        byte[]? body = await ReadBodyAsync(response.Content, cancellation);
        return new HttpResponse((int)response.StatusCode, response.ReasonPhrase ?? "", body);
    }

    /// <summary>
    /// Null means that an answer came but its body is unusable; the status still reaches the
    /// caller, which need not take it for silence. A connection that breaks while the body is read
    /// passes the filter, and the whole response becomes null.
    /// </summary>
    private static async Task<byte[]?> ReadBodyAsync(HttpContent content, CancellationToken cancellation)
    {
        try
        {
            // Exactly 4,194,304 bytes still pass; one more throws. The next line then reads from
            // this buffer.
            await content.LoadIntoBufferAsync(MaxAnswerBytes, cancellation);
            return await content.ReadAsByteArrayAsync(cancellation);
        }
        catch (Exception exception) when (
            exception is InvalidDataException
                or HttpRequestException { HttpRequestError: HttpRequestError.ConfigurationLimitExceeded })
        {
            HttpLogHelper.Error(Division, $"An answer was thrown away: {exception.Message}");
            return null;
        }
    }

    /// <summary>Knocks until the time is up, since a server on this machine refuses at once while it is still starting.</summary>
    private static async Task<bool> KnockAsync(Uri host, CancellationToken cancellation)
    {
        while (true)
        {
            using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
            try
            {
                // IdnHost gives an IPv6 address without the brackets that Host would keep.
                await socket.ConnectAsync(host.IdnHost, host.Port, cancellation);
                return true;
            }
            catch (SocketException)
            {
                // Only a connection or the deadline ends the loop: cancellation throws out of
                // either await, and Run reports false. With instant refusals and a timeout of 200
                // ms, that makes about four knocks.
                await Task.Delay(PauseBetweenKnocks, cancellation);
            }
        }
    }

    private async Task<bool> FetchAsync(Uri page, CancellationToken cancellation)
    {
        // The status is not looked at, so a 404 counts as reached; without an answer this throws,
        // and Run reports false.
        using var response = await _http.GetAsync(page, HttpCompletionOption.ResponseHeadersRead, cancellation);
        return true;
    }

    /// <summary>The system's proxy, except for this machine: those requests are not encrypted and must not leave it.</summary>
    private sealed class SystemProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; } = HttpClient.DefaultProxy.Credentials;

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        /// <summary>
        /// The loopback test comes first, so the system's proxy settings have no say over localhost
        /// or 127.0.0.1.
        /// </summary>
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
