using ORV.Flow;
using ORV.Models;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;

namespace Bench.Wild;

/// <summary>Clicks whatever is on the screen, and now and then obeys, walks, drags, types or loses the connection.</summary>
/// <param name="stages">Where it goes more often than elsewhere.</param>
internal sealed class WildPlayer(Rig rig, Random random, int[] stages, WildJournal journal)
{
    private const int MostStepsOfAWalk = 80;

    private static readonly Vector2[] Sizes = [new(1920, 1080), new(1280, 720), new(640, 360), new(2560, 1080), new(1024, 768)];

    public bool IsFree => rig.BusyWith is null && !rig.Get<UiService>().IsAnyScreenOrPopupOpen();

    private Vector2 AnyPixel => new Vector2(random.NextSingle(), random.NextSingle()) * rig.World.ScreenSize;

    /// <summary>One deed and a moment of rest.</summary>
    public void Move()
    {
        switch (random.Next(1000))
        {
            case < 480:
                ClickAButton();
                break;
            case < 580:
                journal.Note("anywhere");
                rig.Clicks(AnyPixel);
                break;
            case < 620:
                Drag();
                break;
            case < 820:
                journal.Note("cope");
                Obey(glances: 2);
                break;
            case < 972:
                GoSomewhere();
                break;
            case < 977:
                journal.Note("jump");
                rig.Jump(TimeSpan.FromMinutes(random.Next(600)));
                break;
            case < 979:
                journal.Note("idle");
                rig.Rest(TimeSpan.FromSeconds(random.Next(300)));
                break;
            case < 982:
                journal.Note("resize");
                rig.World.ScreenSize = Sizes[random.Next(Sizes.Length)];
                break;
            case < 985:
                journal.Note("type");
                rig.World.Input.Type("Friday 13 <b>");
                break;
            case < 988:
                NearlyDie();
                break;
            case < 991:
                Minimise();
                break;
            case < 994:
                LoseAnAnswer();
                break;
            default:
                LoseConnection();
                break;
        }

        rig.Step(random.Next(2) == 0 ? random.Next(4) : random.Next(90));
        journal.Seen.UnionWith(ScreenTypeExtension.Values.Where(rig.Shows));
    }

    /// <summary>Never one of the account's page, which may rightly end the game.</summary>
    public void ClickAButton()
    {
        var buttons = rig.ButtonsInReach().FindAll(button => !button.Transform.Path.Contains("/account/"));
        if (buttons.Count == 0)
            return;

        var button = buttons[random.Next(buttons.Count)];
        journal.Note($"{button.Transform.Path.Split('/').ElementAtOrDefault(2)}:{button.Name}");
        rig.Clicks(button);
    }

    /// <summary>From the map, by the stage's marker and popup.</summary>
    public void EnterStage(int stage)
    {
        journal.Note($"stage {stage}");
        rig.Player.PicksStage(stage);
        rig.Step(random.Next(30, 90));
        if (FindStart() is { } start)
            rig.Clicks(start);
    }

    /// <summary>One of the nearer places of the stage, or where a beat of its story begins.</summary>
    public string? PickPlace()
    {
        string[] places = rig.Player.Places();
        string[] beats = [.. rig.World.Scenes.FindComponents<FlowTriggerVolume>().Select(volume => volume.Name)];
        string[] goals = beats.Length > 0 && random.Next(3) == 0 ? beats : places[..Math.Min(places.Length, 6)];
        return goals.Length == 0 ? null : goals[random.Next(goals.Length)];
    }

    private void Drag()
    {
        journal.Note("drag");
        var (from, to) = (AnyPixel, AnyPixel);
        int frames = random.Next(1, 20);
        rig.World.Input.Press(Input.MouseFinger, from);
        for (int frame = 1; frame <= frames; frame++)
        {
            rig.Step();
            rig.World.Input.Move(Input.MouseFinger, Vector2.Lerp(from, to, (float)frame / frames));
        }

        rig.World.Input.Release(Input.MouseFinger, to);
        rig.Step(2);
    }

    private void Minimise()
    {
        journal.Note("minimise");
        rig.World.Application.SetPaused(true);
        rig.Step(random.Next(30));
        rig.Jump(TimeSpan.FromSeconds(random.Next(300)));
        rig.World.Application.SetPaused(false);
    }

    private void NearlyDie()
    {
        if (!rig.Shows(ScreenType.BattleHud) || rig.Combat().PlayerParticipant is not { Health: > 0 } castaway)
            return;

        journal.Note("nearly die");
        castaway.Health = 1;
    }

    /// <summary>The server books the next request, whatever it is, and the game hears nothing.</summary>
    private void LoseAnAnswer()
    {
        journal.Note("lose an answer");
        var otherwise = rig.Line.Answer;
        rig.Line.Answer = request =>
        {
            rig.Line.Answer = otherwise;
            otherwise(request);
            return null;
        };
    }

    /// <summary>The game rightly logs the requests that fail meanwhile.</summary>
    private void LoseConnection()
    {
        journal.Note("cut");
        rig.Line.IsCut = true;
        for (int clicks = random.Next(6); clicks > 0; clicks--)
        {
            ClickAButton();
            rig.Step(random.Next(90));
        }

        rig.Line.IsCut = false;
        rig.Step(2);
        journal.Note("line is back");
        if (rig.TakeErrors().Find(error => error.Contains("Exception")) is { } crash)
            throw journal.FaultOf(crash);
    }

    /// <summary>To a stage, or to a place or a beat in it. A click on the way may well have led elsewhere.</summary>
    private void GoSomewhere()
    {
        // The way to a stage moves the map, which no player can do behind a lesson's mask.
        if (!IsFree || rig.Shows(ScreenType.BattleHud) || rig.Shows(ScreenType.TutorialScreenMask))
            return;

        try
        {
            if (rig.IsOnTheMap())
                EnterStage(PickStage());
            else if (rig.Shows(ScreenType.Hud) && PickPlace() is { } place)
                Walk(place);
        }
        catch (Exception hindrance) when (hindrance is PlayFault or Xunit.Sdk.FailException or ArgumentException)
        {
            journal.Note($"hindered: {hindrance.Message.Split('\n')[0]}");
        }
    }

    private int PickStage()
    {
        var all = rig.Models.Get<IslandModel>().AllStages;
        return random.Next(2) == 0 ? stages[random.Next(stages.Length)] : all[random.Next(all.Count)].StageId;
    }

    private Vector2? FindStart() =>
        (rig.Player.Look(OnTheMap.StartStage) ?? rig.Player.Look(AmongFriends.StartChallenge)) is { IsEnabled: true } start
            ? start.Centre
            : null;

    private void Walk(string place)
    {
        journal.Note(place);
        for (int steps = random.Next(MostStepsOfAWalk); steps > 0 && IsFree && rig.StepsTowards(place); steps--)
            rig.Step(20);
    }

    private void Obey(int glances) =>
        rig.Player.Obeys(until: () => glances-- == 0, whenLeftAlone: () => rig.Copes(), journal.Note);
}
