/*
 * Checks what the agent answers to messages other than gestures: odd JSON, failing commands,
 * extensions, files, metrics and logs. A message can end in three ways: it is answered, it is
 * turned down with "Command Not Found", or the command fails, which logs an error and sends no
 * reply. Tests of the third kind must use Send and TakeError, since Ask would wait in vain. Custom
 * reaches most of the commands here; Metrics goes straight to the agent's component and leaves the
 * socket out.
 */
using System.Xml.Linq;

namespace UIAutomation.Tests;

public sealed class ProtocolTests : AgentTest
{
    /// <summary>
    /// Blanks and zero characters after the message are allowed, a second object is not. Names are
    /// matched by case, Details must be there, and a locator value may be a number or null but not
    /// a list.
    /// </summary>
    [Theory]
    [InlineData("""{"Event":"Status","Details":{}}""" + " \0\0", "Touched")]
    [InlineData("""{"Event":"IsExistUI","Details":{"LocatorType":null,"LocatorValue":7}}""", "False")]
    [InlineData("""{"Event":"status","Details":{}}""", "Command Not Found")]
    [InlineData("""{"Event":"GetTextGAME","Details":{}}""", "Command Not Found")]
    [InlineData("""{"Event":"Status"}""", "Command Not Found")]
    [InlineData("""{"Event":"Status","Details":{"LocatorValue":[]}}""", "Command Not Found")]
    [InlineData("""{"Event":"Status","Details":{}}{}""", "Command Not Found")]
    [InlineData("[]", "Command Not Found")]
    public void AMessageIsAnsweredOrTurnedDown(string message, string reply)
    {
        Send(message);
        Assert.Equal(reply, Receive());
    }

    /// <summary>
    /// These get as far as a command, or have no name at all, and then fail: on a missing or short
    /// list, a metric asked for twice, a value that is no number or out of range, or an unknown
    /// setting.
    /// </summary>
    [Theory]
    [InlineData(null, "")]
    [InlineData("Path", "12")]
    [InlineData("GetMemory", null)]
    [InlineData("GetMemory", "[FPS,FPS]")]
    [InlineData("GetCustomData", "[]")]
    [InlineData("GetCustomData", "[getproperty]")]
    [InlineData("GetCustomData", "[setproperty,GameSettings.ScrollSpeedScaleFactor,fast]")]
    [InlineData("GetCustomData", "[setproperty,GameSettings.ScrollSpeedScaleFactor,-100]")]
    [InlineData("GetCustomData", "[setproperty,GameSettings.Pace,0]")]
    public void ACommandThatFailsIsLoggedAndGetsNoReply(string? name, string? payload)
    {
        Send(name!, "", "", payload);
        TakeError();

        // The answer to the next command must be the first thing on the channel, which shows both
        // that the failed one sent nothing and that the agent still works.
        Assert.Equal("1920", Custom("get_device_info", "screen_width"));
        Assert.Equal(0, GameSettings.ScrollSpeedScaleFactor);
    }

    /// <summary>
    /// The answer comes from Coconuts, whose pattern takes exactly two items, the first being
    /// "crack".
    /// </summary>
    [Fact]
    public void AnExtensionAnswersWhatTheAgentDoesNotKnow() => Assert.Equal("nut 3 is open", Custom("crack", "nut 3"));

    [Fact]
    public void FilesAreSavedListedReadAndDeleted()
    {
        World.ScreenSize = new Vector2(64, 36);
        Custom("takescreenshot", "album", "one.png");
        Custom("takescreenshot", "album/inner", "two.png");

        // Only "one.png" is listed, as the listing does not go down into "album/inner". Deletion
        // keeps to the same level, so "two.png" is the one file left at the end.
        string file = Custom("getfilenamesfromfolder", "album");
        Assert.Equal(Path.Combine(Custom("getproperty", "persistent_path"), "album", "one.png"), file);
        Assert.Equal(File.ReadAllBytes(file), Convert.FromBase64String(Custom("getscreenshot", file)));

        Assert.Equal("ok", Custom("deletefolderinDataPath", "album"));
        Assert.Equal("two.png", Path.GetFileName(Assert.Single(Directory.GetFiles(DataPath, "*", SearchOption.AllDirectories))));
    }

    [Theory]
    [InlineData("..")]
    [InlineData("../data-of-others")]
    [InlineData("{0}/../elsewhere")]
    [InlineData("link")]
    [InlineData("link/below")]
    public void NothingOutsideTheDataFolderCanBeReached(string way)
    {
        // The case with {0} becomes an absolute path that begins inside the data folder and leaves
        // it again; "link" leads outside through a symbolic link. For the absolute case
        // Path.Combine below drops its first part.
        string folder = string.Format(way, DataPath);
        Directory.CreateDirectory(DataPath);
        Directory.CreateSymbolicLink(Path.Combine(DataPath, "link"), Directory.CreateDirectory(DataPath + "-linked").FullName);
        string secret = Path.Combine(Directory.CreateDirectory(Path.Combine(DataPath, folder)).FullName, "secret");
        File.WriteAllText(secret, "kept");

        Assert.Equal("", Custom("getfilenamesfromfolder", folder));
        Assert.Equal("", Custom("getscreenshot", secret));
        Assert.Equal("ok", Custom("deletefolderinDataPath", folder));
        // The agent answers "ok" although it must not write, so the reply proves nothing; the
        // unchanged text of the file does.
        Assert.Equal("ok", Custom("takescreenshot", folder, "secret"));
        Assert.Equal("ok", Custom("takescreenshot", "", secret));

        Assert.Equal("kept", File.ReadAllText(secret));
    }

    [Fact]
    public void MetricsComeInTheOrderAskedForAndCountWhatIsSwitchedOffToo()
    {
        // 1024 × 512 pixels at 4 bytes each are 2 MiB, the 2.00 expected below. Both things share
        // the texture, so it counts once, even though one of them is switched off.
        var picture = new Sprite(new Texture(1024, 512));
        NewThing("Flag", default, new SpriteRenderer { Sprite = picture }).SetActive(false);
        NewThing("Twin", default, new SpriteRenderer { Sprite = picture });
        // Four frames of a quarter second fill one second, hence FPS=4. Ask would step further
        // frames and spoil that figure, so Metrics is used.
        for (int i = 0; i < 4; i++)
            World.Step(0.25f);

        // Names are taken as they stand: " FPS" with its blank is unknown and gives -1, and does
        // not count as a repeat of "FPS". The three transforms are those of the two things and the
        // agent.
        Assert.Equal(
            "USED_SIZE_TEXTURES=2.00;TEXTURES_COUNT=1;FPS=4; FPS=-1;TRANSFORMS_COUNT=3;COCONUTS=7;",
            Metrics("USED_SIZE_TEXTURES,TEXTURES_COUNT,FPS, FPS,TRANSFORMS_COUNT,COCONUTS"));
        Assert.Matches(@"^GC_TOTAL_MEMORY=\d+\.\d\d;$", Ask("GetMemory", payload: """["GC_TOTAL_MEMORY"]"""));
    }

    [Fact]
    public void FramesThatStandStillMakeAFrameRateOfNought()
    {
        World.Step(0.5f);
        // A frame of no length lies between two of half a second, and the figure must be 0. One
        // more half-second frame brings it to 1 / 0.5 = 2.
        World.Step(0);
        World.Step(0.5f);
        Assert.Equal("FPS=0;", Metrics("FPS"));

        World.Step(0.5f);
        Assert.Equal("FPS=2;", Metrics("FPS"));
    }

    [Fact]
    public void TheLogIsReportedAsXMLWhileThatIsAskedFor()
    {
        Assert.Equal("", Custom("GetEngineScriptResults"));
        Log.Warning("<low> tide\u0001");
        Log.Assert(false, "No land");
        // A failed assertion counts as an error, so it has to be taken or Dispose would fail the
        // test.
        TakeError();
        Custom("setproperty", "GameSettings.ReportEngineLogs", "FALSE");
        Log.Info("Unheard");

        var logs = XElement.Parse(Custom("GetEngineScriptResults")).Element("logList")!.Elements("log").ToList();

        Assert.Equal(["Warning", "Assert"], logs.Select(log => log.Element("type")!.Value));
        Assert.Equal(["message", "stacktrace", "metrics", "type"], logs[0].Elements().Select(part => part.Name.LocalName));
        Assert.Matches(@"^\[\d\d:\d\d:\d\d(\.\d+)?\] <low> tide$", logs[0].Element("message")!.Value);
        Assert.Contains(nameof(ProtocolTests), logs[1].Element("stacktrace")!.Value);
    }

    [Fact]
    public void TheStepLogKeepsTheChosenGroupsTracesOneElementAndShowsNoPassword()
    {
        var canvas = NewCanvas();
        NewWidget(canvas, "far", -500, 0);
        NewWidget(canvas, "password", 100, 100, new InputField { IsMasked = true });
        // Asked before the logger is switched on, so it must leave no line in the result.
        Ask("IsDisplayedUI", "id", "far");
        AutomationLogger.LoggerEnabled = true;
        AutomationLogger.Filter = AutomationLogger.FilterGroup.BaseFilter | AutomationLogger.FilterGroup.GameObjectFilter;
        // Matches the element "far" in spite of the capitals. The search for "password" is not the
        // tracked one, so it adds no lines.
        AutomationLogger.TrackedElementLocator = "ID:ui::FAR";

        Ask("FindElementsUI", "id", "password");
        Ask("SetTextUI", "id", "password", "swordfish");
        Ask("IsDisplayedUI", "id", "far");

        // Each line begins with a prefix that ends in "] "; the split drops it, leaving the text
        // in the order it was logged. The tracked element adds its search lines even though the
        // filter names just two groups.
        Assert.Equal(
            [
                "SendKeys Object: password Text: ***", "IsDisplayedUi Object: far", "Searching UI object by locator id : far",
                "UI elements tree refresh", $"Found UI object: {GameObject.Find("far")!.InstanceId}",
                "Outside of visible area. Coordinates X: -500; Y: 0",
            ],
            Custom("getdebuginfo").TrimEnd('\n').Split('\n').Select(line => line.Split("] ")[1]));
    }

    /// <summary>Asks without letting a frame pass.</summary>
    private string Metrics(string names) =>
        Agent.RequireComponent<InteractionActionsBase>().GetPerfMetricsList(Wire.ReadList(names));
}
