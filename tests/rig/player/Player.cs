using System.Xml.Linq;
using System.Xml.XPath;
using UIAutomation.Engine3d;

namespace ORV.Tests.Play;

/// <summary>
/// Somebody who plays the game with eyes and fingers. Each step waits until it makes sense, so no test ever sleeps.
/// </summary>
public sealed class Player
{
    private readonly AutomationServer _agent;
    private readonly Diary _diary;

    internal Player(AutomationServer agent, Diary diary) => (_agent, _diary) = (agent, diary);

    /// <summary>Waits until the element is on the screen and all has come to rest.</summary>
    public Sight Sees(Element element) => Step($"see {element}", () => WaitFor(element, toTouch: false));

    public void SeesNo(Element element) => Step($"see no {element}", () =>
        WaitWhile(() => Unrest() ?? (Look(element) is { } sight ? $"It is still there: {sight}." : null)));

    /// <summary>Waits until the element stands still, is enabled and has nothing in front of it.</summary>
    public void Taps(Element element) => Step($"tap {element}", () =>
    {
        var aim = WaitFor(element, toTouch: true);
        Expect(Wire.Touched, _agent.Ask($"TouchElement{element.Kind}", "xpath", $"//*[@EngineInstanceId='{aim.InstanceId}']"));
    });

    /// <summary>Taps a point, in pixels from the bottom left, whatever is there.</summary>
    public void Taps(Vector2 point) => Step($"tap at {point}", () =>
    {
        WaitWhile(Unrest);
        _agent.AskCustom("set_fake_point", Wire.Number(point.X), Wire.Number(point.Y));
        Expect(Wire.Touched, _agent.Ask("TouchElementUI", "id", "plugin_fake_point"));
    });

    /// <summary>Drags from the middle of the screen by so many pixels.</summary>
    public void Drags(int right, int up) => Step($"drag by {right}, {up}", () =>
    {
        WaitWhile(Unrest);
        Expect(Wire.Ok, _agent.Ask("Scroll", payload: Wire.Pair(right, up)));
    });

    /// <summary>Spreads two fingers from the middle of the screen, or closes them if the pixels are negative.</summary>
    public void Pinches(int pixels) => Step($"pinch by {pixels}", () =>
    {
        WaitWhile(Unrest);
        Expect(Wire.Ok, _agent.Ask("Pinch", payload: Wire.Number(pixels)));
    });

    /// <summary>For what no player can do: any command of the agent, and its reply.</summary>
    public string Commands(string command, string? payload = null) =>
        Step($"command {command} {payload}", () => _agent.Ask(command, payload: payload));

    private void Step(string what, Action act) => Step(what, () =>
    {
        act();
        return true;
    });

    private T Step<T>(string what, Func<T> act)
    {
        _diary.Begin(what);
        var result = act();
        _diary.Keep(_agent.TakePicture());
        return result;
    }

    /// <summary>An element stands still when two looks in a row find it in the same place.</summary>
    private Sight WaitFor(Element element, bool toTouch)
    {
        Sight? before = null, now = null;
        WaitWhile(() =>
        {
            string? unrest = Unrest();
            (before, now) = (now, unrest is null ? Look(element) : null);
            return unrest ?? now switch
            {
                null => $"It is not displayed. Open are: {string.Join(", ", Screens())}.",
                _ when now.Centre != before?.Centre => $"It does not stand still: {now}.",
                _ => toTouch ? Hindrance(element, now) : null,
            };
        });
        return now!;
    }

    /// <summary>The obstacle that remains when patience is over becomes the test's message.</summary>
    private void WaitWhile(Func<string?> findObstacle)
    {
        string? obstacle = null;
        _agent.WaitUntil(() => (obstacle = findObstacle()) is null, () => obstacle!);
    }

    private string? Unrest() => _agent.AskCustom("busy_with") is { Length: > 0 } what ? $"The game is still {what}." : null;

    /// <summary>An object of the world that is displayed has no widget in front of it.</summary>
    private string? Hindrance(Element element, Sight sight)
    {
        if (!sight.IsEnabled)
            return $"It is disabled: {sight}.";
        if (!element.IsWidget)
            return null;

        string met = _agent.AskCustom("widget_at", Wire.Number(sight.Centre.X), Wire.Number(sight.Centre.Y));
        return met.Split('/').Contains(sight.Name) ? null : $"A finger on it meets '{met}' instead: {sight}.";
    }

    private Sight? Look(Element element) =>
        Tree(element.Kind).XPathSelectElement(element.XPath) is { } node ? Sight.Of(node) : null;

    private IEnumerable<string> Screens() => Tree("UI").XPathSelectElements("/root/*/*/*").Select(node => node.Name.LocalName);

    private XDocument Tree(string kind) => XDocument.Parse(_diary.KeepTree(kind, _agent.Ask($"GetElements{kind}")));

    private static void Expect(string expected, string reply)
    {
        if (reply != expected)
            throw new PlayFault($"The agent has answered '{reply}'.");
    }
}
