using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using UIAutomation.Engine3d;

namespace ORV.Tests.Play;

/// <summary>The far side of the agent's protocol, on ports of its own so that several games can run on one machine.</summary>
internal sealed class AutomationServer : IDisposable
{
    private static readonly TimeSpan Glance = TimeSpan.FromMilliseconds(20);
    private static readonly TimeSpan TimeForALateReply = TimeSpan.FromSeconds(5);

    private readonly string _word = Guid.NewGuid().ToString("N").ToUpperInvariant();
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private Socket? _channel;
    private string? _awaitedEnd;

    public AutomationServer() => _listener.Start();

    /// <summary>
    /// How long anything may take. It only ends a run that has failed, so it is far more than is ever needed: a minute, and
    /// where ten programs want each processor, ten.
    /// </summary>
    public static TimeSpan Patience => TimeSpan.FromMinutes(Math.Max(1, ProgramsPerProcessor));

    /// <summary>What the game must be started with.</summary>
    public string[] StartOptions =>
        ["--automate", _word, "--hello-at", "127.0.0.1:0", "--commands-at", $"{((IPEndPoint)_listener.LocalEndpoint).Port}"];

    /// <summary>Is called throughout every wait, and ends it by throwing.</summary>
    public Action? Watch { get; set; }

    /// <summary>How many commands the game has answered.</summary>
    public int Answers { get; private set; }

    public bool IsConnected => _channel is not null;

    public void Connect(IEnumerable<string> gameLog)
    {
        string? Announcement() => gameLog.FirstOrDefault(line => line.Contains(EngineAutomation.ListeningOn));
        WaitUntil(() => Announcement() is not null || Doze(), () => "The agent has not begun to listen.");

        using (var hello = new TcpClient())
        {
            hello.Connect(IPEndPoint.Parse(Announcement()!.Split(EngineAutomation.ListeningOn)[1]));
            hello.Client.Send(Encoding.UTF8.GetBytes(_word));
        }
        WaitUntil(() => _listener.Server.Poll(Glance, SelectMode.SelectRead), () => "The agent has not called back.");
        _channel = _listener.AcceptSocket();
    }

    public string Ask(string command, string? locatorType = "", string? locatorValue = "", string? payload = null) =>
        Encoding.UTF8.GetString(Exchange(command, Wire.EndOfText, locatorType, locatorValue, payload));

    public string AskCustom(params string[] items) => Ask("GetCustomData", payload: $"[{string.Join(',', items)}]");

    /// <summary>As a PNG file.</summary>
    public byte[] TakePicture()
    {
        Ask("TakeScreenshot");
        return Exchange("GetBase64ScreenshotData", Wire.EndOfPicture);
    }

    public void WaitUntil(Func<bool> condition, Func<string> complaint)
    {
        for (long start = Stopwatch.GetTimestamp(); ;)
        {
            Watch?.Invoke();
            if (condition())
                return;
            if (Stopwatch.GetElapsedTime(start) is var waited && waited > Patience)
                throw new PlayFault($"{complaint()} (Waited for {waited.TotalSeconds:0} seconds.)");
        }
    }

    /// <summary>Takes the reply that a broken-off command has left behind. One that failed inside the game has none.</summary>
    public void Recover()
    {
        if (_awaitedEnd is { } end && _channel!.Poll(TimeForALateReply, SelectMode.SelectRead))
            Receive(end);
    }

    public void Dispose()
    {
        _channel?.Dispose();
        _listener.Dispose();
    }

    /// <summary>Over the last minute; 0 where the system does not tell.</summary>
    private static double ProgramsPerProcessor => OperatingSystem.IsLinux()
        ? double.Parse(File.ReadAllText("/proc/loadavg").Split(' ')[0], CultureInfo.InvariantCulture) / Environment.ProcessorCount
        : 0;

    private byte[] Exchange(string command, string end, string? type = null, string? value = null, string? payload = null)
    {
        var details = new { LocatorType = type, LocatorValue = value, LocatorPayload = payload };
        _channel!.Send(JsonSerializer.SerializeToUtf8Bytes(new { Event = command, Details = details }));
        return Receive(end);
    }

    private byte[] Receive(string end)
    {
        _awaitedEnd = end;
        byte[] terminator = Encoding.UTF8.GetBytes(end);
        using var reply = new MemoryStream();
        WaitUntil(HasAllArrived, () => "The game does not answer.");
        _awaitedEnd = null;
        Answers++;
        return reply.ToArray()[..^terminator.Length];

        bool HasAllArrived()
        {
            if (!_channel!.Poll(Glance, SelectMode.SelectRead))
                return false;

            // The game has hung up; the watch will soon know why.
            if (_channel.Available == 0)
                return Doze();

            byte[] part = new byte[_channel.Available];
            reply.Write(part, 0, _channel.Receive(part));
            return reply.GetBuffer().AsSpan(0, (int)reply.Length).EndsWith(terminator);
        }
    }

    private static bool Doze()
    {
        Thread.Sleep(Glance);
        return false;
    }
}
