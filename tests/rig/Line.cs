using ORV.Proto;
using ORV.Server;

namespace ORV.Tests;

/// <summary>
/// The wire between the rig's game and its server. It hands over the encoded bytes, answers in the next frame,
/// writes down every request, and can do to it what a bad network or server would.
/// </summary>
public sealed class Line
{
    private static readonly ProtoSerializer Codec = new();

    private readonly List<Request> _requests = [];
    private readonly List<Action> _held = [];
    private Transport? _transport;
    private string? _cookie;

    public Line() => Answer = Forward;

    /// <summary>Gives what the game gets for a request; none is a connection that broke.</summary>
    public Func<Request, HttpResponse?> Answer { get; set; }

    /// <summary>While it is cut, nothing reaches the server.</summary>
    public bool IsCut { get; set; }

    /// <summary>While it is held, requests wait before the server; they go on when it is let go.</summary>
    public bool IsHeld
    {
        get;
        set
        {
            field = value;
            _held.ForEach(World.Current.Post);
            _held.Clear();
        }
    }

    public IReadOnlyList<Request> Requests => _requests;

    public List<string> Paths => _requests.ConvertAll(request => request.Path);

    internal DirectServer Server { get; set; } = null!;

    public static HttpResponse Envelope(GodMessage envelope) => new(200, "OK", Codec.Serialize(envelope));

    public static GodMessage Open(HttpResponse answer) => Codec.Deserialize<GodMessage>(answer.Body!);

    /// <summary>Lets the server book it, and gives its answer.</summary>
    public HttpResponse Forward(Request request)
    {
        var answer = Server.Post(request.Path, request.Body, request.Id, _cookie);
        _cookie = answer.Cookie ?? _cookie;
        return new HttpResponse(answer.Status, $"{answer.Status}", answer.Body);
    }

    /// <summary>Answers the next requests to a path in the server's place.</summary>
    public void Replace(string path, Func<Request, HttpResponse?> answer, int times = 1)
    {
        var otherwise = Answer;
        Answer = request => request.Path == path && times-- > 0 ? answer(request) : otherwise(request);
    }

    public void Refuse(string path, string errorCode, int times = 1) =>
        Replace(path, _ => Envelope(new GodMessage { error = errorCode }), times);

    /// <summary>The server books the next request to the path, and its answer never arrives.</summary>
    public void LoseAnswer(string path) => Replace(path, request =>
    {
        Forward(request);
        return null;
    });

    /// <summary>Changes the server's next answers to a path on their way.</summary>
    public void Edit(string path, Action<GodMessage> edit, int times = 1) => Replace(path, request =>
    {
        var envelope = Open(Forward(request));
        edit(envelope);
        return Envelope(envelope);
    }, times);

    public void Forget() => _requests.Clear();

    /// <summary>The end of the line in a new container; the one before hears nothing more.</summary>
    internal IHttpTransport Connect()
    {
        _transport?.Dispose();
        return _transport = new Transport(this);
    }

    /// <summary>A request as the game has sent it.</summary>
    public sealed record Request(int Frame, string Path, byte[] Body, string Id)
    {
        public T Read<T>() where T : Extensible, new() => Codec.Deserialize<T>(Body);
    }

    private sealed class Transport(Line line) : IHttpTransport
    {
        private readonly World _world = World.Current;
        private bool _isDisposed;

        public void Post(HttpRequest sent, Action<HttpResponse?> completed)
        {
            var request = new Request(_world.Clock.Frame, new Uri(sent.Url).AbsolutePath, sent.Body, sent.Id);
            line._requests.Add(request);
            if (line.IsHeld)
                line._held.Add(Send);
            else
                Send();

            void Send() => Report(completed, line.IsCut ? null : line.Answer(request));
        }

        public void Ping(Uri host, TimeSpan timeout, Action<bool> completed) => Report(completed, !line.IsCut);

        public void Fetch(Uri page, TimeSpan timeout, Action<bool> completed) => Report(completed, !line.IsCut);

        public void Dispose() => _isDisposed = true;

        private void Report<T>(Action<T> completed, T result) => _world.Post(() =>
        {
            if (!_isDisposed)
                completed(result);
        });
    }
}
