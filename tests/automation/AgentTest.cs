/*
 * Runs a world without a window together with its automation agent, and plays the remote side for
 * the tests derived from it. Two connections are involved: Dial calls the port that the agent
 * announces in the log and says the word, then the agent calls back to _commandPort, and the
 * accepted socket becomes _channel for Send and Receive. The world moves on when Step is called,
 * so every wait steps frames until its condition holds. Note gathers log lines in Lines and errors
 * also in _errors, which must be empty at the end of Dispose.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;

namespace UIAutomation.Tests;

/// <summary>
/// A world of 1920 × 1080 without a window, its agent, and the far end of the agent's sockets.
/// An error line that a test does not take fails it.
/// </summary>
public abstract class AgentTest : IDisposable
{
    protected const string Word = "AHOY";
    protected const float FrameTime = 0.02f;

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("agent-");
    private readonly TcpListener _commandPort = new(IPAddress.Loopback, 0);
    private readonly List<string> _errors = [];
    private Socket? _channel;

    /// <summary>
    /// With connect set to false the test installs the agent itself, and can change Settings or
    /// send a stranger first. Send, Receive and HasReply need _channel and so work only after
    /// Connect.
    /// </summary>
    protected AgentTest(bool connect = true, bool hasAssets = false)
    {
        // Subscribed before the world is made, so that lines written during its construction are
        // caught as well.
        Log.Written += Note;
        World = new World(new WorldSettings
        {
            AssetRoot = hasAssets ? WorldSettings.FindAssetRoot() : null,
            DataDirectory = _folder.CreateSubdirectory("data").FullName,
        });
        _commandPort.Start();
        // The listener is bound to port 0, for which the system picks a free port. That number is
        // known only after Start, hence the order.
        Settings = new AgentSettings(Word, new IPEndPoint(IPAddress.Loopback, 0), ((IPEndPoint)_commandPort.LocalEndpoint).Port);
        if (connect)
        {
            EngineAutomation.Install(Settings);
            Connect();
        }
    }

    protected World World { get; }

    protected AgentSettings Settings { get; }

    protected List<string> Lines { get; } = [];

    protected GameObject Agent => GameObject.Find(EngineAutomation.ObjectName)!;

    protected string DataPath => World.Application.DataDirectory;

    /// <summary>
    /// Tells only what has arrived by now; a reply may still be on its way.
    /// </summary>
    protected bool HasReply => _channel!.Available > 0;

    public void Dispose()
    {
        // The static settings below outlive the world and would leak into the next test if they
        // were not put back. The check for errors comes last, because a failed assertion throws
        // and would skip the cleaning up.
        World.Application.Quit();
        World.Dispose();
        Log.Written -= Note;
        _channel?.Dispose();
        _commandPort.Dispose();
        _folder.Delete(recursive: true);
        (GameSettings.ShowAllGameObjects, GameSettings.ShowPropertiesFromInspector) = (false, false);
        (AutomationLogger.LoggerEnabled, AutomationLogger.Filter) = (false, AutomationLogger.FilterGroup.All);
        AutomationLogger.ClearLogs();
        GC.SuppressFinalize(this);
        Assert.Empty(_errors);
    }

    /// <summary>
    /// Takes the address from the first log line that begins with ListeningOn, by cutting off that
    /// prefix, so the agent must be installed and listening. The hello goes out without any end
    /// mark; the caller ends it by shutting down or disposing the socket.
    /// </summary>
    protected Socket Dial(string hello)
    {
        var peer = new Socket(SocketType.Stream, ProtocolType.Tcp);
        string line = Lines.First(line => line.StartsWith(EngineAutomation.ListeningOn));
        peer.Connect(IPEndPoint.Parse(line[EngineAutomation.ListeningOn.Length..]));
        peer.Send(Encoding.UTF8.GetBytes(hello));
        return peer;
    }

    protected void Connect()
    {
        Dial($"Hello, {Word}!").Dispose();
        // AcceptSocket blocks without stepping the world, so it may be called only when the agent
        // has got as far as calling back, which the OperationManager shows.
        StepUntil(() => Agent.GetComponent<OperationManager>() is not null);
        _channel = _commandPort.AcceptSocket();
    }

    protected void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
            World.Step(FrameTime);
    }

    /// <summary>Sockets take their own time, so frames cannot be counted; the limit only ends a test that has failed.</summary>
    protected void StepUntil(Func<bool> condition)
    {
        // The condition is tested before the first step, so one that already holds costs no frame.
        for (var watch = Stopwatch.StartNew(); !condition(); Step())
            Assert.True(watch.Elapsed.TotalSeconds < 30, $"Waited in vain. The log: {string.Join('\n', Lines)}");
    }

    protected void Send(string message) => _channel!.Send(Encoding.UTF8.GetBytes(message));

    protected void Send(string name, string? type, string? value, string? payload = null) => Send(JsonSerializer.Serialize(
        new { Event = name, Details = new { LocatorType = type, LocatorValue = value, LocatorPayload = payload } }));

    /// <summary>
    /// Reads just what is available, so that it does not block while the world has to move. The end
    /// is sought in the whole reply, as the terminator may arrive in pieces. It must be the last
    /// thing received: two replies that come together would be returned as one, so read each before
    /// asking for the next.
    /// </summary>
    protected byte[] Receive(string terminator)
    {
        List<byte> reply = [];
        StepUntil(() =>
        {
            byte[] part = new byte[_channel!.Available];
            if (part.Length > 0)
                reply.AddRange(part[.._channel.Receive(part)]);
            return reply.ToArray().AsSpan().EndsWith(Encoding.UTF8.GetBytes(terminator));
        });
        return [.. reply[..^terminator.Length]];
    }

    protected string Receive() => Encoding.UTF8.GetString(Receive("++++++++\n"));

    protected string Ask(string name, string? type = "", string? value = "", string? payload = null)
    {
        Send(name, type, value, payload);
        return Receive();
    }

    /// <summary>
    /// Builds the list as text: Custom("crack", "nut 3") sends ["crack","nut 3"]. The items are not
    /// escaped and must hold no quotes or backslashes.
    /// </summary>
    protected string Custom(params string[] items) => Ask("GetCustomData", payload: $"[\"{string.Join("\",\"", items)}\"]");

    /// <summary>
    /// Waits for an error and removes the oldest, so several are taken in the order they were
    /// logged. The line stays in Lines.
    /// </summary>
    protected string TakeError()
    {
        StepUntil(() => _errors.Count > 0);
        string first = _errors[0];
        _errors.RemoveAt(0);
        return first;
    }

    protected static GameObject NewCanvas(string name = "Canvas", int order = 0) =>
        GameObject.Create<RectTransform>(name).AddComponent(new Canvas { Order = order }).GameObject;

    /// <summary>A widget of 100 × 50 whose centre is at that point of the screen.</summary>
    protected static GameObject NewWidget(GameObject parent, string name, float x, float y, params Component[] components)
    {
        var widget = GameObject.Create<RectTransform>(name);
        var place = (RectTransform)widget.Transform;
        // The parent comes first and the components last, so that each component is added to a
        // widget which already has its size and place.
        place.SetParent(parent.Transform, keepWorldPlacement: false);
        place.Size = new Vector2(100, 50);
        place.Position = new Vector3(x, y, 0);
        Array.ForEach(components, component => widget.AddComponent(component));
        return widget;
    }

    /// <summary>Looks north from 10 metres south of the origin, which is the screen's middle; a metre is 100 pixels.</summary>
    protected static Camera NewCamera()
    {
        // The size is half the height of the view: 1080 pixels over 2 × 5.4 metres make 100 pixels
        // a metre.
        var camera = new GameObject("Camera").AddComponent(new Camera { IsOrthographic = true, OrthographicSize = 5.4f });
        camera.Transform.Position = new Vector3(0, 0, -10);
        return camera;
    }

    protected static GameObject NewThing(string name, Vector3 position, params Component[] components)
    {
        var thing = new GameObject(name);
        thing.Transform.Position = position;
        Array.ForEach(components, component => thing.AddComponent(component));
        return thing;
    }

    private void Note(LogEntry entry)
    {
        Lines.Add(entry.Message);
        if (entry.IsError)
            _errors.Add(entry.Message);
    }
}
