using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;

namespace ORV.Tests.Network;

/// <summary>
/// Stands between game and server, writes down every request, and can do to it what a bad network or server would.
/// </summary>
public sealed class Relay : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentQueue<Request> _requests = [];
    private int _count;

    public Relay()
    {
        _listener.Start();
        _ = Task.Run(AcceptAsync);
    }

    public string Url => $"http://127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}";

    public int ServerPort { get; set; }

    /// <summary>Gives the raw bytes that the game gets before the connection closes. It runs on a thread of its own.</summary>
    public Func<Request, byte[]> Answer { get; set; } = request => request.Forward();

    public List<Request> Requests => [.. _requests];

    public List<string> Paths => Requests.ConvertAll(request => request.Path);

    public static byte[] Response(int status, byte[]? body = null, string headers = "") =>
    [
        .. Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {status} X\r\nConnection: close\r\nContent-Length: {body?.Length ?? 0}\r\n{headers}\r\n"),
        .. body ?? [],
    ];

    public static byte[] Envelope(Proto.GodMessage envelope) => Response(200, new Proto.ProtoSerializer().Serialize(envelope));

    /// <summary>A bad answer by its name, or by its status.</summary>
    public static byte[] Failure(string kind) => kind switch
    {
        "garbage" => Response(200, [0xFF, 0xFF, 0xFF]),
        "unknown code" => Envelope(new Proto.GodMessage { error = "no/such/code" }),
        "no payload" => Envelope(new Proto.GodMessage { server_time = 1_800_000_000 }),
        "hollow payloads" => Envelope(new Proto.GodMessage { message_island = new(), message_balancing = new() }),
        _ => Response(int.Parse(kind)),
    };

    /// <summary>Answers the next requests to a path in the server's place.</summary>
    public void Replace(string path, byte[] answer, int times = 1)
    {
        var otherwise = Answer;
        Answer = request => request.Path == path && Interlocked.Decrement(ref times) >= 0 ? answer : otherwise(request);
    }

    public void Forget() => _requests.Clear();

    public void Dispose() => _listener.Dispose();

    private async Task AcceptAsync()
    {
        while (true)
        {
            var client = await _listener.AcceptTcpClientAsync();
            new Thread(() => Serve(client)) { IsBackground = true }.Start();
        }
    }

    private void Serve(TcpClient client)
    {
        using var _ = client;
        try
        {
            var stream = client.GetStream();
            string head = ReadHead(stream);
            if (!head.StartsWith("POST"))
            {
                stream.Write(Response(200));
                return;
            }

            byte[] body = new byte[int.Parse(HeaderOf(head, "Content-Length"))];
            stream.ReadExactly(body);
            var request = new Request(Interlocked.Increment(ref _count), head, body, ServerPort);
            _requests.Enqueue(request);
            stream.Write(Answer(request));
        }
        catch (Exception exception) when (exception is IOException or SocketException)
        {
            // One side has hung up, and so does the relay.
        }
    }

    private static string ReadHead(Stream stream)
    {
        string head = "";
        while (!head.EndsWith("\r\n\r\n") && stream.ReadByte() is >= 0 and int next)
            head += (char)next;
        return head;
    }

    private static string HeaderOf(string head, string name) => Regex.Match(head, $"\r\n{name}: ([^\r]*)").Groups[1].Value;

    /// <summary>A request as it came over the wire; the first has the number 1.</summary>
    public sealed record Request(int Number, string Head, byte[] Body, int ServerPort)
    {
        public string Path => Head.Split(' ')[1];

        public string Header(string name) => HeaderOf(Head, name);

        /// <summary>Lets the server book it, and gives its answer.</summary>
        public byte[] Forward()
        {
            using var server = new TcpClient("127.0.0.1", ServerPort);
            using var answer = new MemoryStream();
            server.GetStream().Write([.. Encoding.ASCII.GetBytes($"{Head[..^2]}Connection: close\r\n\r\n"), .. Body]);
            server.GetStream().CopyTo(answer);
            return answer.ToArray();
        }
    }
}
