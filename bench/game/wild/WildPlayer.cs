using ORV.CampBuildings;
using ORV.Flow;
using ORV.Models;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;

namespace Bench.Wild;

/// <summary>Clicks whatever is on the screen, and now and then obeys, walks, drags, types or loses the connection.</summary>
internal sealed class WildPlayer
{
    private const int MostStepsOfAWalk = 80;
    private const int SecondFinger = 1;

    private static readonly Vector2[] Sizes = [new(1920, 1080), new(1280, 720), new(640, 360), new(2560, 1080), new(1024, 768)];

    private readonly Rig _rig;
    private readonly Random _random;
    private readonly int[] _stages;
    private readonly WildJournal _journal;
    private readonly Action[] _deeds;
    private int _firstSinceRestart;

    public WildPlayer(Rig rig, Random random, int[] stages, WildJournal journal)
    {
        (_rig, _random, _stages, _journal) = (rig, random, stages, journal);
        (int Share, Action Deed)[] habits =
        [
            (480, ClickAButton), (195, Obey), (145, GoSomewhere), (100, ClickAnywhere), (40, Drag), (6, LoseConnection),
            (5, JumpInTime), (4, NearlyDie), (4, WaitForServer), (3, Resize), (3, Type), (3, Minimise), (3, LoseAnAnswer),
            (8, RepeatARequest), (2, Idle), (2, HoldAFinger),
        ];
        _deeds = [.. habits.SelectMany(habit => Enumerable.Repeat(habit.Deed, habit.Share))];
    }

    public bool IsFree => _rig.BusyWith is null && !_rig.Get<UiService>().IsAnyScreenOrPopupOpen();

    private Vector2 AnyPixel => new Vector2(_random.NextSingle(), _random.NextSingle()) * _rig.World.ScreenSize;

    /// <summary>One deed and a moment of rest.</summary>
    public void Move()
    {
        _deeds[_random.Next(_deeds.Length)]();
        _rig.Step(_random.Next(2) == 0 ? _random.Next(4) : _random.Next(90));

        // Some buttons start the game anew.
        if (_rig.BusyWith == Rig.Starting)
            _rig.Settle();
        _journal.Seen.UnionWith(ScreenTypeExtension.Values.Where(_rig.Shows));
    }

    public void ClickAButton() => _rig.ClicksOneOf(_rig.ButtonsInReach(), _random, oneInSo: 2, _journal.Note);

    /// <summary>From the map, by the stage's marker and popup.</summary>
    public void EnterStage(int stage)
    {
        _journal.Note($"stage {stage}");
        _rig.Player.PicksStage(stage, () => _rig.Copes());
        _rig.Step(_random.Next(30, 90));
        if (FindStart() is { } start)
            _rig.Clicks(start);
    }

    /// <summary>One of the nearer places of the stage, where a beat of its story begins, or a building of the camp.</summary>
    public string? PickPlace()
    {
        string[] places = _rig.Player.Places();
        string[] beats =
        [
            .. _rig.World.Scenes.FindComponents<FlowTriggerVolume>().Select(volume => volume.Name),
            .. _rig.World.Scenes.FindComponents<BaseCampBuilding>().Select(building => building.Name),
        ];
        string[] goals = beats.Length > 0 && _random.Next(3) == 0 ? beats : places[..Math.Min(places.Length, 6)];
        return goals.Length == 0 ? null : goals[_random.Next(goals.Length)];
    }

    private void ClickAnywhere()
    {
        _journal.Note("anywhere");
        _rig.Clicks(AnyPixel);
    }

    private void Obey()
    {
        _journal.Note("obey");
        int glances = 2;
        _rig.Player.Obeys(until: () => glances-- == 0, whenLeftAlone: () => _rig.Copes(), _journal.Note);
    }

    private void JumpInTime()
    {
        _journal.Note("jump");
        _rig.Jump(TimeSpan.FromMinutes(_random.Next(-300, 600)));
    }

    private void Idle()
    {
        _journal.Note("idle");
        _rig.Rest(TimeSpan.FromSeconds(_random.Next(300)));
    }

    private void Resize()
    {
        _journal.Note("resize");
        _rig.World.ScreenSize = Sizes[_random.Next(Sizes.Length)];
    }

    private void Type()
    {
        _journal.Note("type");
        _rig.World.Input.Type("Friday 13 <b>");
    }

    private void Drag()
    {
        _journal.Note("drag");
        var (from, to) = (AnyPixel, AnyPixel);
        int frames = _random.Next(1, 20);
        _rig.World.Input.Press(Input.MouseFinger, from);
        for (int frame = 1; frame <= frames; frame++)
        {
            _rig.Step();
            _rig.World.Input.Move(Input.MouseFinger, Vector2.Lerp(from, to, (float)frame / frames));
        }

        _rig.World.Input.Release(Input.MouseFinger, to);
        _rig.Step(2);
    }

    private void Minimise()
    {
        _journal.Note("minimise");
        _rig.World.Application.SetPaused(true);
        _rig.Step(_random.Next(30));
        _rig.Jump(TimeSpan.FromSeconds(_random.Next(300)));
        _rig.World.Application.SetPaused(false);
    }

    private void NearlyDie()
    {
        if (!_rig.Shows(ScreenType.BattleHud) || _rig.Combat().PlayerParticipant is not { Health: > 0 } castaway)
            return;

        _journal.Note("nearly die");
        castaway.Health = 1;
    }

    /// <summary>The server books the next request, whatever it is, and the game hears nothing.</summary>
    private void LoseAnAnswer()
    {
        _journal.Note("lose an answer");
        var otherwise = _rig.Line.Answer;
        _rig.Line.Answer = request =>
        {
            _rig.Line.Answer = otherwise;
            otherwise(request);
            return null;
        };
    }

    /// <summary>
    /// A copy of a request that was held up on its way reaches the server, and its answer nobody. Copies from before the last
    /// login or from before the server's last start would be turned away.
    /// </summary>
    private void RepeatARequest()
    {
        var requests = _rig.Line.Requests;
        int first = Math.Max(_firstSinceRestart, requests.ToList().FindLastIndex(request => request.Path == "/auth") + 1);
        if (first >= requests.Count || _rig.Line.IsCut)
            return;

        var late = requests[_random.Next(first, requests.Count)];
        _journal.Note($"late copy of {late.Path} from {late.Frame}");
        _rig.Line.Forward(late);
    }

    /// <summary>The game rightly logs the requests that fail meanwhile.</summary>
    private void LoseConnection()
    {
        _journal.Note("cut");
        _rig.Line.IsCut = true;
        PlayOn();
        if (_random.Next(4) == 0)
        {
            _rig.RestartServer();
            _firstSinceRestart = _rig.Line.Requests.Count;
        }

        _rig.Line.IsCut = false;
        _rig.Step(2);
        _journal.Note("line is back");
        if (_rig.TakeErrors().Find(error => error.Contains("Exception")) is { } crash)
            throw _journal.FaultOf(crash);
    }

    /// <summary>The server takes its time, while the player clicks on.</summary>
    private void WaitForServer()
    {
        _journal.Note("slow");
        _rig.Line.IsHeld = true;
        PlayOn();
        _rig.Line.IsHeld = false;
        _journal.Note("fast again");
    }

    private void PlayOn()
    {
        for (int clicks = _random.Next(8); clicks > 0; clicks--)
        {
            ClickAButton();
            _rig.Step(_random.Next(90));
        }
    }

    /// <summary>A finger rests somewhere while another clicks.</summary>
    private void HoldAFinger()
    {
        _journal.Note("hold");
        var place = AnyPixel;
        _rig.World.Input.Press(SecondFinger, place);
        PlayOn();
        _rig.World.Input.Release(SecondFinger, place);
        _rig.Step(2);
    }

    /// <summary>To a stage, or to a place or a beat in it. A click on the way may well have led elsewhere.</summary>
    private void GoSomewhere()
    {
        // The way to a stage moves the map, which no player can do behind a lesson's mask.
        if (!IsFree || _rig.Shows(ScreenType.BattleHud) || _rig.Shows(ScreenType.TutorialScreenMask))
            return;

        try
        {
            if (_rig.IsOnTheMap())
                EnterStage(PickStage());
            else if (_rig.Shows(ScreenType.Hud) && PickPlace() is { } place)
                Walk(place);
        }
        catch (Exception hindrance) when (hindrance is PlayFault or Xunit.Sdk.FailException or ArgumentException)
        {
            _journal.Note($"hindered: {hindrance.Message.Split('\n')[0]}");
        }
    }

    private int PickStage()
    {
        var all = _rig.Models.Get<IslandModel>().AllStages;
        return _random.Next(2) == 0 ? _stages[_random.Next(_stages.Length)] : all[_random.Next(all.Count)].StageId;
    }

    private Vector2? FindStart() =>
        (_rig.Player.Look(OnTheMap.StartStage) ?? _rig.Player.Look(AmongFriends.StartChallenge)) is { IsEnabled: true } start
            ? start.Centre
            : null;

    private void Walk(string place)
    {
        _journal.Note(place);
        for (int steps = _random.Next(MostStepsOfAWalk); steps > 0 && IsFree && _rig.StepsTowards(place); steps--)
            _rig.Step(20);
    }
}
