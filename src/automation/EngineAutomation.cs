/*
 * Keeps the game's link to the automation server. Install puts the agent on a persistent object,
 * and Created starts Connect, which looks for the server frame by frame, opens the socket and then
 * adds the components that carry out commands. From then on Update reads at most one message a
 * frame and hands it to Answer. A reply goes out at once, unless the command started a coroutine
 * in the shared Slot; then _owesGestureReply holds it back until a later Update finds the
 * coroutine finished.
 */
using System.Net;
using System.Net.Sockets;
using UIAutomation.Engine3d.AutomationDebug;
using UIAutomation.Engine3d.Reports;
using UIAutomation.Engine3d.TestModule.Core;
using UIAutomation.TestModule;
using UIAutomation.TestModule.Questions;

namespace UIAutomation.Engine3d;

/// <summary>The agent: it finds the automation server, and then answers one of its commands in each frame.</summary>
public sealed class EngineAutomation(AgentSettings settings) : Component
{
    public const string ObjectName = "TestAutomation";

    /// <summary>The log line that tells where the agent listens begins with this.</summary>
    public const string ListeningOn = "The automation agent listens on ";

    private readonly TcpConnection _tcpConnection = new(settings.CommandPort);
    private OperationManager _operations = null!;
    private bool _owesGestureReply;

    private static CoroutineController Slot => CoroutineController.Instance;

    /// <summary>Gives a new container of the game what stories ask of it, and the world its agent.</summary>
    public static void SetupAutomation(Container container, AgentSettings settings)
    {
        container.Bind<TheTavrinGameState>();
        Install(settings);
    }

    /// <summary>Gives the world its agent, unless it has one from before a restart of the game.</summary>
    public static EngineAutomation Install(AgentSettings settings)
    {
        // The pattern matches a list of exactly one agent, which is returned as it is; the
        // settings passed in are then not used.
        if (World.Current.Scenes.FindComponents<EngineAutomation>() is [var present])
            return present;

        var host = new GameObject(ObjectName);
        host.MakePersistent();
        host.AddComponent<SurvivesRestart>();
        return host.AddComponent(new EngineAutomation(settings));
    }

    protected override void Created() => StartRoutine(Connect());

    protected override void Update()
    {
        if (!_tcpConnection.IsSocketReady())
            return;

        // Comes before the next message is read, so an owed reply leaves ahead of the reply to a
        // command that arrives in the same frame.
        if (_owesGestureReply && Slot.State == CoroutineState.Finished)
        {
            // Cleared first, so that a Collect or a write that throws is not repeated in each
            // following frame.
            _owesGestureReply = false;
            _tcpConnection.WriteSocket(Wire.Frame(Slot.Collect()));
        }
        if (_tcpConnection.ReadSocket() is { Length: > 0 } message)
            Answer(message);
    }

    protected override void ApplicationQuitting() => _tcpConnection.CloseSocket();

    protected override void Destroyed()
    {
        // On quitting, ApplicationQuitting may have closed the socket already, so CloseSocket must
        // bear a second call.
        _tcpConnection.CloseSocket();
        // Being destroyed is expected when the game quits; at any other time the agent is lost in
        // mid-run, which is logged as an error.
        if (World.Application.IsQuitting)
            return;

        string loss = $"GameObject {Name} with attached automation plugin was destroyed";
        Log.Error($"EngineAutomation: {loss}");
        AutomationLogger.LogStepError(loss, AutomationLogger.FilterGroup.BaseFilter);
    }

    private IEnumerator<Wait> Connect()
    {
        IPAddress? server = null;
        using (var discovery = new Discovery(settings, World.Clock))
        {
            // Polls once a frame until a server turns up. If listening failed, the body never
            // runs, server stays null, and the socket is set up with null below. The discovery is
            // disposed before that happens.
            for (bool isListening = TryToListen(discovery); isListening && server is null; server = discovery.Poll())
                yield return Wait.NextFrame;
        }

        yield return Wait.For(_tcpConnection.SetupSocket(server));
        if (_tcpConnection.IsSocketReady())
            InitComponents();
    }

    private static bool TryToListen(Discovery discovery)
    {
        try
        {
            Log.Info(ListeningOn + discovery.Start());
            return true;
        }
        catch (SocketException problem)
        {
            Log.Warning($"Quillium server not found {problem.Message}");
            return false;
        }
    }

    /// <summary>Each part finds those above it on the object when it is created.</summary>
    private void InitComponents()
    {
        // Puts scroll units, speed factor and ignored widgets back to their defaults; the other
        // settings keep their values.
        GameSettings.InitSettings();
        GameObject.AddComponent<CustomInputModule>();
        GameObject.AddComponent<AutomationHelper>();
        GameObject.AddComponent<PerformanceMetricsProvider>();
        GameObject.AddComponent<EngineLogsReport>();
        GameObject.AddComponent<DataFolder>().DeleteOldScreenshot();

        _operations = GameObject.AddComponent<OperationManager>();
        var pool = GameObject.AddComponent<InteractionActionsProcessorsPool>();
        pool.Register(GameObject.AddComponent<InteractionActionsBase>());
        pool.Register(GameObject.AddComponent<InteractionActionsUiCache>());
        pool.Register(GameObject.AddComponent<InteractionActionsGameCache>());

        GameObject.AddComponent<TestRunner>();
        GameObject.AddComponent<EngineDriverManager>();
        GameObject.AddComponent<AutomationDebugWindow>();
    }

    /// <summary>A command that throws ends in the log and gets no reply.</summary>
    private void Answer(string message)
    {
        // The parsed command is left in the shared OperationDetails.Instance, from which the type
        // is read below.
        if (!JsonHelper.ParseJsonToOperationDetails(message))
        {
            _tcpConnection.WriteSocket(Wire.Frame(Wire.CommandNotFound));
            return;
        }

        // Must be read before Execute: only a change from Ready to Running shows that this very
        // command started the coroutine. If an earlier one still runs, this command is answered at
        // once and the earlier debt stays. A coroutine that is already finished after Execute
        // leaves no debt either.
        bool slotWasFree = Slot.State == CoroutineState.Ready;
        byte[] reply = _operations.Execute(OperationDetails.Instance.GetEventType());
        if (slotWasFree && Slot.State == CoroutineState.Running)
            _owesGestureReply = true;
        else
            _tcpConnection.WriteSocket(reply);
    }
}
