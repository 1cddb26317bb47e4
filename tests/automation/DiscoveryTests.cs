/*
 * Follows the agent from Install to a working command channel, and through the ways in which that
 * can fail. The base class is told not to connect, so each test installs the agent itself, with
 * changed settings or after a stranger's call where it needs them. The OperationManager component
 * marks success: it is missing as long as no peer was accepted, and a later Connect must still
 * bring it.
 */
using System.Net;
using System.Net.Sockets;

namespace UIAutomation.Tests;

public sealed class DiscoveryTests() : AgentTest(connect: false)
{
    /// <summary>
    /// The cases are the word in the wrong case, the right word from a peer that does not end its
    /// message, and the word 2000 times over, 8000 characters, which shows that containing it is
    /// not enough.
    /// </summary>
    [Theory]
    [InlineData("ahoy", 1, true)]
    [InlineData(Word, 1, false)]
    [InlineData(Word, 2000, true)]
    public void APeerWithTheWrongWordOrWithoutAnEndIsDroppedAndTheNextIsHeard(string word, int times, bool ends)
    {
        EngineAutomation.Install(Settings);
        using var stranger = Dial(string.Concat(Enumerable.Repeat(word, times)));
        if (ends)
            stranger.Shutdown(SocketShutdown.Send);

        // The agent sends a stranger nothing, so the socket becomes readable when the agent closes
        // it.
        StepUntil(() => stranger.Poll(0, SelectMode.SelectRead));
        Assert.Null(Agent.GetComponent<OperationManager>());

        Connect();
        Assert.Equal("Touched", Ask("Status"));
    }

    [Fact]
    public void APeerThatResetsItsConnectionIsDroppedAndTheNextIsHeard()
    {
        EngineAutomation.Install(Settings);
        var stranger = Dial("ahoy");
        Step(5);
        // Lingering for zero seconds makes Dispose reset the connection instead of closing it in
        // order. The frames before let the agent take the call first, those after let it notice
        // the reset.
        stranger.LingerState = new LingerOption(enable: true, seconds: 0);
        stranger.Dispose();
        Step(5);

        Connect();
        Assert.Equal("Touched", Ask("Status"));
    }

    [Fact]
    public void APortThatIsTakenLeavesTheAgentPassive()
    {
        // The test's own listener already holds the command port, so the agent cannot listen
        // there. No peer has called by then, hence the "n/a" in the log.
        EngineAutomation.Install(Settings with { ListenOn = new IPEndPoint(IPAddress.Loopback, Settings.CommandPort) });

        Assert.Equal("Failed to connect to Quillium", TakeError());
        Assert.StartsWith("Quillium server not found ", Lines[0]);
        Assert.StartsWith($"Could not connect to n/a:{Settings.CommandPort}\n", Lines[1]);
        Assert.Null(Agent.GetComponent<OperationManager>());
    }

    [Fact]
    public void AServerThatTakesNoCallLeavesTheAgentPassive()
    {
        using var deaf = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Bound but not listening: the port is taken, so nobody else can answer on it, yet a call
        // to it is refused.
        deaf.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        EngineAutomation.Install(Settings with { CommandPort = ((IPEndPoint)deaf.LocalEndPoint!).Port });
        Dial(Word).Dispose();

        Assert.Equal("Failed to connect to Quillium", TakeError());
        Assert.Contains(Lines, line => line.StartsWith($"Could not connect to {deaf.LocalEndPoint}\n"));
    }

    [Fact]
    public void ThereIsOneAgentAndItComplainsWhenItIsDestroyed()
    {
        Assert.Same(EngineAutomation.Install(Settings), EngineAutomation.Install(Settings));
        Connect();

        Agent.Destroy();

        Assert.Equal("EngineAutomation: GameObject TestAutomation with attached automation plugin was destroyed", TakeError());
    }

    [Fact]
    public void APictureIsFetchedWholeAndIsNeverThatOfAnEarlierRun()
    {
        // Leaves a picture where the agent keeps its own. The first request must come back empty
        // in spite of it.
        File.WriteAllText(Path.Combine(DataPath, "ScreenshotEngine.png"), "old");
        World.ScreenSize = new Vector2(64, 36);
        EngineAutomation.Install(Settings);
        Connect();
        Assert.Equal("", Ask("GetBase64ScreenshotData"));

        Assert.Equal("ok", Ask("TakeScreenshot"));
        // Not sent through Ask, because the picture ends with a terminator of its own. In spite of
        // the command's name, the reply is compared with the bare PNG bytes.
        Send("GetBase64ScreenshotData", "", "");

        Assert.Equal(World.Rendering.CaptureScreen().EncodePng(), Receive("FEND_FEND"));
    }
}
