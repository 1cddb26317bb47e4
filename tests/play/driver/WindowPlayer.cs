using System.Xml.Linq;
using System.Xml.XPath;
using UIAutomation.Engine3d;
using UIAutomation.Screenplay;

namespace ORV.Tests.Play;

/// <summary>The player of a real program with a window, who sees and touches through its agent.</summary>
public sealed class WindowPlayer : Player
{
    private readonly AutomationServer _agent;
    private readonly Diary _diary;
    private int _answersBeforeTouch;

    /// <summary>A character's words take no tap in their first half second. Each answer takes the game a picture.</summary>
    private bool HasTakenTimeToRead => _agent.Answers - _answersBeforeTouch >= 30 / Playthrough.Pace;

    internal WindowPlayer(AutomationServer agent, Diary diary) => (_agent, _diary) = (agent, diary);

    /// <summary>Spreads two fingers from the middle of the screen, or closes them if the pixels are negative.</summary>
    public void Pinches(int pixels) => Step($"pinch by {pixels}", () =>
    {
        WaitWhile(Unrest);
        Expect(Wire.Ok, _agent.Ask("Pinch", payload: Wire.Number(pixels)));
    });

    /// <summary>Has the game play one of its own stories, and fails with the story's log unless it ends in success.</summary>
    public void Watches<TStory>() where TStory : Story => Step($"watch {typeof(TStory).Name}", () =>
    {
        WaitWhile(Unrest);
        _agent.AskCustom("RunEngineScript", typeof(TStory).FullName!);

        // Patience is for one step of the story, not for all of them.
        string steps = "";
        while (Status() == "Running")
        {
            _agent.WaitUntil(() => steps != (steps = Results())
                || Status() != "Running", () => $"The story stands still.\n{steps}");
        }

        if (Status() != "Success")
            throw new PlayFault($"The story has ended in {Status()}.\n{Results()}");

        string Status() => _agent.AskCustom("GetEngineScriptStatus");

        string Results() => _agent.AskCustom("GetEngineScriptResults");
    });

    /// <summary>For what no player can do: any command of the agent, and its reply.</summary>
    public string Commands(string command, string? payload = null) =>
        Step($"command {command} {payload}", () => _agent.Ask(command, payload: payload));

    public override IEnumerable<Sight> LookFor(params IEnumerable<Element> elements)
    {
        Dictionary<string, XDocument> trees = [];
        return elements
            .Select(element => (trees.GetValueOrDefault(element.Kind) ?? (trees[element.Kind] = Tree(element.Kind)))
                .XPathSelectElement(element.XPath))
            .OfType<XElement>()
            .Select(SightOf);
    }

    protected override IEnumerable<string> OpenScreens() =>
        Tree("UI").XPathSelectElements("/root/*/*/*").Select(node => node.Name.LocalName);

    protected override string? BusyWith() => _agent.AskCustom("busy_with") switch
    {
        UIAutomation.Engine3d.ext.PlayersEye.AtRest => null,
        { Length: > 0 } what => what,
        _ => throw new PlayFault("The agent does not answer 'busy_with'."),
    };

    protected override string WidgetAt(Vector2 point) =>
        _agent.AskCustom("widget_at", Wire.Number(point.X), Wire.Number(point.Y));

    protected override string AskGuide(params string[] question) => _agent.AskCustom(question);

    /// <summary>Until the next touch may come, so that whatever is asked for it is still true then.</summary>
    protected override void LetWalk()
    {
        for (int pictures = 0; pictures < 3 || !HasTakenTimeToRead; pictures++)
            BusyWith();
    }

    protected override void Touch(Element element, Sight sight)
    {
        TakeTimeToRead();
        Expect(Wire.Touched, _agent.Ask($"TouchElement{element.Kind}", "xpath", $"//*[@EngineInstanceId='{sight.InstanceId}']"));
    }

    protected override void Touch(Vector2 point)
    {
        TakeTimeToRead();
        _agent.AskCustom("set_fake_point", Wire.Number(point.X), Wire.Number(point.Y));
        Expect(Wire.Touched, _agent.Ask("TouchElementUI", "id", "plugin_fake_point"));
    }

    protected override void Drag(int right, int up) => Expect(Wire.Ok, _agent.Ask("Scroll", payload: Wire.Pair(right, up)));

    protected override void WaitWhile(Func<string?> findObstacle)
    {
        string? obstacle = null;
        _agent.WaitUntil(() => (obstacle = findObstacle()) is null, () => obstacle!);
    }

    protected override T Step<T>(string what, Func<T> act)
    {
        _diary.Begin(what);
        var result = act();
        _diary.Keep(_agent.TakePicture());
        return result;
    }

    private void TakeTimeToRead()
    {
        while (!HasTakenTimeToRead)
            BusyWith();
        _answersBeforeTouch = _agent.Answers;
    }

    private static Sight SightOf(XElement node) => new(
        (string)node.Attribute("EngineInstanceId")!,
        ((string)node.Attribute("ClassName")!).Split("::", 2)[1],
        (string?)node.Attribute("Text") ?? "",
        Vector2.Round(new Vector2((float)node.Attribute("Engine_X")!, (float)node.Attribute("Engine_Y")!)),
        (bool)node.Attribute("IsEnabled")!);

    private XDocument Tree(string kind) => XDocument.Parse(_diary.KeepTree(kind, _agent.Ask($"GetElements{kind}")));

    private static void Expect(string expected, string reply)
    {
        if (reply != expected)
            throw new PlayFault($"The agent has answered '{reply}'.");
    }
}
