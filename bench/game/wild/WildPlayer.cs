using ORV.Flow;
using ORV.Models;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;

namespace Bench.Wild;

/// <summary>Clicks whatever is on the screen, and now and then obeys, walks, drags, loses the line or the whole game.</summary>
internal sealed class WildPlayer(Rig rig, int seed, int[] stages)
{
    private const int RoundsOfAGame = 4;
    private const int MovesOfARound = 250;
    private const int GlancesOfAChunk = 300;
    private const int MostGlancesHome = 12 * GlancesOfAChunk;
    private const int WaterForAnyStage = 20;

    private static readonly Vector2[] Sizes = [new(1920, 1080), new(1280, 720), new(640, 360), new(2560, 1080), new(1024, 768)];

    private readonly List<string> _deeds = [];
    private readonly Random _random = new(seed);
    private double _secondsBefore;
    private string? _wayOut;
    private bool _givesUp;

    /// <summary>The screens that have shown so far.</summary>
    public HashSet<ScreenType> Seen { get; } = [];

    /// <summary>What has been played, in the game's time.</summary>
    public double Seconds => _secondsBefore + rig.World.Clock.ExactRealTime;

    /// <summary>What it has done, each with its frame.</summary>
    public IReadOnlyList<string> Deeds => _deeds;

    private UiService Ui => rig.Get<UiService>();

    private bool IsFree => rig.BusyWith is null && !Ui.IsAnyScreenOrPopupOpen();

    /// <summary>On the map, with nothing left that a script wants.</summary>
    private bool IsHome => rig.IsOnTheMap() && IsFree && !rig.Get<TutorialService>().IsRunning
        && !rig.Shows(ScreenType.TutorialScreenMask) && !rig.Shows(ScreenType.CharacterDialog);

    private Vector2 AnyPixel => new Vector2(_random.NextSingle(), _random.NextSingle()) * rig.World.ScreenSize;

    public void Plays()
    {
        for (int round = 1; round <= RoundsOfAGame; round++)
        {
            StartAgain("start", rig.Kill);
            for (int move = 0; move < MovesOfARound; move++)
                Move();

            // The other rounds end in a crash.
            if (round == RoundsOfAGame || _random.Next(2) == 0)
                GoHome();

            // The figure may be on its way to a stage that is paid for and not yet booked.
            if (rig.IsOnTheMap())
                rig.Rest(TimeSpan.FromSeconds(20));
            if (rig.IsOnTheMap() && IsFree)
            {
                Did("compare");
                _secondsBefore = Seconds;
                rig.AssertAgreesWithServer();
            }

            rig.Jump(TimeSpan.FromHours(_random.Next(30)));
        }

        GoOn();
    }

    private void Move()
    {
        switch (_random.Next(1000))
        {
            case < 480:
                ClickAButton();
                break;
            case < 580:
                Did("anywhere");
                rig.Clicks(AnyPixel);
                break;
            case < 620:
                Drag();
                break;
            case < 820:
                Did("cope");
                Obey(glances: 2);
                break;
            case < 970:
                GoSomewhere();
                break;
            case < 975:
                Did("jump");
                rig.Jump(TimeSpan.FromMinutes(_random.Next(600)));
                break;
            case < 977:
                Did("idle");
                rig.Rest(TimeSpan.FromSeconds(_random.Next(300)));
                break;
            case < 980:
                Did("resize");
                rig.World.ScreenSize = Sizes[_random.Next(Sizes.Length)];
                break;
            case < 983:
                Did("type");
                rig.World.Input.Type("Friday 13 <b>");
                break;
            case < 986:
                NearlyDie();
                break;
            case < 989:
                Minimise();
                break;
            case < 992:
                LoseAnAnswer();
                break;
            case < 997:
                LoseConnection();
                break;
            case < 999:
                StartAgain("crash", rig.Kill);
                break;
            default:
                StartAgain("quit", rig.Quit);
                break;
        }

        rig.Step(_random.Next(2) == 0 ? _random.Next(4) : _random.Next(90));
        Seen.UnionWith(ScreenTypeExtension.Values.Where(rig.Shows));
        if (rig.TakeErrors() is [var first, ..])
            throw Fault(string.Join('\n', first.Split('\n').Take(8)));
    }

    private void StartAgain(string deed, Func<Rig> end)
    {
        _secondsBefore = Seconds;
        end();
        rig.Start();
        Did(deed);
    }

    /// <summary>Never one of the account's page, which may rightly end the game.</summary>
    private void ClickAButton()
    {
        var buttons = rig.ButtonsInReach().FindAll(button => !button.Transform.Path.Contains("/account/"));
        if (buttons.Count == 0)
            return;

        var button = buttons[_random.Next(buttons.Count)];
        Did($"{button.Transform.Path.Split('/').ElementAtOrDefault(2)}:{button.Name}");
        rig.Clicks(button);
    }

    private void Drag()
    {
        Did("drag");
        var (from, to) = (AnyPixel, AnyPixel);
        int frames = _random.Next(1, 20);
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
        Did("minimise");
        rig.World.Application.SetPaused(true);
        rig.Step(_random.Next(30));
        rig.Jump(TimeSpan.FromSeconds(_random.Next(300)));
        rig.World.Application.SetPaused(false);
    }

    private void NearlyDie()
    {
        if (!rig.Shows(ScreenType.BattleHud) || rig.Combat().PlayerParticipant is not { Health: > 0 } castaway)
            return;

        Did("nearly die");
        castaway.Health = 1;
    }

    /// <summary>The server books the next request, whatever it is, and the game hears nothing.</summary>
    private void LoseAnAnswer()
    {
        Did("lose an answer");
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
        Did("cut");
        rig.Line.IsCut = true;
        for (int clicks = _random.Next(6); clicks > 0; clicks--)
        {
            ClickAButton();
            rig.Step(_random.Next(90));
        }

        rig.Line.IsCut = false;
        rig.Step(2);
        Did("line is back");
        if (rig.TakeErrors().Find(error => error.Contains("Exception")) is { } crash)
            throw Fault(crash);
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
                EnterAStage(PickStage());
            else if (rig.Shows(ScreenType.Hud) && PickPlace() is { } place)
                Walk(place);
        }
        catch (Exception hindrance) when (hindrance is PlayFault or Xunit.Sdk.FailException or ArgumentException)
        {
            Did($"hindered: {hindrance.Message.Split('\n')[0]}");
        }
    }

    private int PickStage()
    {
        var all = rig.Models.Get<IslandModel>().AllStages;
        return _random.Next(2) == 0 ? stages[_random.Next(stages.Length)] : all[_random.Next(all.Count)].StageId;
    }

    private void EnterAStage(int stage)
    {
        Did($"stage {stage}");
        rig.Player.PicksStage(stage);
        rig.Step(_random.Next(90));
        if (_random.Next(4) > 0 && FindStart() is { } start)
            rig.Clicks(start);
    }

    private Vector2? FindStart() =>
        (rig.Player.Look(OnTheMap.StartStage) ?? rig.Player.Look(AmongFriends.StartChallenge)) is { IsEnabled: true } start
            ? start.Centre
            : null;

    private string? PickPlace()
    {
        string[] places = rig.Player.Places();
        string[] beats = [.. rig.World.Scenes.FindComponents<FlowTriggerVolume>().Select(volume => volume.Name)];
        string[] goals = beats.Length > 0 && _random.Next(3) == 0 ? beats : places[..Math.Min(places.Length, 6)];
        return goals.Length == 0 ? null : goals[_random.Next(goals.Length)];
    }

    private void Walk(string place)
    {
        Did(place);
        if (rig.Player.WalksTo(place) is { } button)
            rig.Clicks(button);
    }

    /// <summary>Does what is asked, closes what is open, and leaves the stage by the exit or by the map's button.</summary>
    private void GoHome()
    {
        Did("go home");
        _givesUp = _random.Next(2) == 0;
        for (int glances = 0; !IsHome; glances += GlancesOfAChunk)
        {
            if (glances == MostGlancesHome)
                throw Fault("There is no way home.");

            int left = GlancesOfAChunk;
            _wayOut = glances == 0 ? InAStage.Exit : PickPlace();
            rig.Player.Obeys(until: () => IsHome || left-- == 0, MoveHomewards, Did);
            _givesUp = true;

            // Some things want an answer that nobody has taught this player.
            if (!IsHome)
                ClickAButton();
        }
    }

    private void MoveHomewards()
    {
        if (_givesUp && rig.Player.Look(InAStage.GiveUp) is { IsEnabled: true } quit)
            rig.Clicks(quit.Centre);
        else if (rig.Copes() || rig.IsOnTheMap())
            return;
        else if (_givesUp && rig.Player.Look(InAStage.MapButton) is { IsEnabled: true } map)
            rig.Clicks(map.Centre);
        else if (!rig.StepsTowards(FirstHourVerbs.WhatKeepsTheExitShut ?? _wayOut ?? InAStage.Exit))
            _wayOut = InAStage.Exit;
    }

    /// <summary>What has been done to the account must not keep the player from her next stage.</summary>
    private void GoOn()
    {
        StartAgain("go on", rig.Kill);
        GoHome();
        if (rig.Models.Get<CharacterModel>().Water < WaterForAnyStage)
        {
            rig.Jump(TimeSpan.FromDays(1));
            rig.Step(60);
        }

        int stage = FirstHourVerbs.WayToTheStray.FirstOrDefault(id => !rig.HasFinished(id), stages[0]);
        for (int tries = 0; !rig.IsIn(stage); tries++)
        {
            if (tries == 20)
                throw Fault($"There is no way into stage {stage}.");

            GoHome();
            rig.Player.PicksStage(stage);
            rig.Settle().Step(30);
            if (FindStart() is { } start)
                rig.Clicks(start);
            rig.Rest(TimeSpan.FromSeconds(10), frameSeconds: 0.02f);
        }
    }

    private void Obey(int glances) => rig.Player.Obeys(until: () => glances-- == 0, whenLeftAlone: () => rig.Copes(), Did);

    private void Did(string deed) => _deeds.Add($"{rig.World.Clock.Frame} {deed}");

    /// <summary>Tells all that helps to understand it without playing it again.</summary>
    private PlayFault Fault(string what)
    {
        string open = string.Join(", ", ScreenTypeExtension.Values.Where(rig.Shows));
        string reach = string.Join(", ", rig.ButtonsInReach().Select(button => button.Transform.Path).Take(6));
        return new PlayFault(
            $"""
            {what}
              frame {rig.World.Clock.Frame}, {rig.BusyWith ?? "at rest"}, in stage {rig.Get<StageService>().GetCurrentStage()?.Id}
              open: {open}
              in reach: {reach}
              lesson: {rig.Get<TutorialService>().IsRunning}, last step: {rig.TrackedSteps().LastOrDefault()}
            """);
    }
}
