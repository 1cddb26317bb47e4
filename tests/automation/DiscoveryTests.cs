using System.Net;
using System.Net.Sockets;

namespace UIAutomation.Tests;

public sealed class DiscoveryTests() : AgentTest(connect: false)
{
    [Theory]
    [InlineData("ahoy", 1, true)]
    [InlineData(Word, 1, false)]
    [InlineData(Word, 2000, true)]
    public void A_peer_with_the_wrong_word_or_without_an_end_is_dropped_and_the_next_is_heard(string word, int times, bool ends)
    {
        EngineAutomation.Install(Settings);
        using var stranger = Dial(string.Concat(Enumerable.Repeat(word, times)));
        if (ends)
            stranger.Shutdown(SocketShutdown.Send);

        StepUntil(() => stranger.Poll(0, SelectMode.SelectRead));
        Assert.Null(Agent.GetComponent<OperationManager>());

        Connect();
        Assert.Equal("Touched", Ask("Status"));
    }

    [Fact]
    public void A_port_that_is_taken_leaves_the_agent_passive()
    {
        EngineAutomation.Install(Settings with { ListenOn = new IPEndPoint(IPAddress.Loopback, Settings.CommandPort) });

        Assert.Equal("Failed to connect to Quillium", TakeError());
        Assert.StartsWith("Quillium server not found ", Lines[0]);
        Assert.Null(Agent.GetComponent<OperationManager>());
    }

    [Fact]
    public void A_server_that_takes_no_call_leaves_the_agent_passive()
    {
        using var deaf = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        deaf.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        EngineAutomation.Install(Settings with { CommandPort = ((IPEndPoint)deaf.LocalEndPoint!).Port });
        Dial(Word).Dispose();

        Assert.Equal("Failed to connect to Quillium", TakeError());
        Assert.Contains(Lines, line => line.StartsWith($"Could not connect to {deaf.LocalEndPoint}\n"));
    }

    [Fact]
    public void There_is_one_agent_and_it_complains_when_it_is_destroyed()
    {
        Assert.Same(EngineAutomation.Install(Settings), EngineAutomation.Install(Settings));
        Connect();

        Agent.Destroy();

        Assert.Equal("EngineAutomation: GameObject TestAutomation with attached automation plugin was destroyed", TakeError());
    }

    [Fact]
    public void A_picture_is_fetched_whole_and_is_never_that_of_an_earlier_run()
    {
        File.WriteAllText(Path.Combine(DataPath, "ScreenshotEngine.png"), "old");
        World.ScreenSize = new Vector2(64, 36);
        EngineAutomation.Install(Settings);
        Connect();
        Assert.Equal("", Ask("GetBase64ScreenshotData"));

        Assert.Equal("ok", Ask("TakeScreenshot"));
        Send("GetBase64ScreenshotData", "", "");

        Assert.Equal(World.Rendering.CaptureScreen().EncodePng(), Receive("FEND_FEND"));
    }
}
