using Com.Quillmoor.Core.StateMachine;
using ORV.SceneStates;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;

namespace Bench;

/// <summary>
/// Plays the veteran's game by random clicks, with broken connections, jumps of the clock and crashes; at even seeds all
/// lessons are still to come. No error line may come, there must be a way on, and on the map client and server must agree.
/// </summary>
/// <remarks><c>WILD_SEED</c> is the first seed and <c>WILD_GAMES</c> the number of games.</remarks>
internal sealed class WildPlay : IBenchmark
{
    private const int RoundsOfAGame = 4;
    private const int MovesOfARound = 250;
    private const int MostTriesToGetFree = 400;

    private readonly List<string> _deeds = [];
    private Random _random = null!;
    private Rig _rig = null!;
    private double _seconds;

    public string Name => "wild";

    private bool IsOnMap => _rig.Get<StateMachine>().CurrentState is IslandMapState;

    private bool IsFree => _rig.BusyWith is null && !_rig.Get<UiService>().IsAnyScreenOrPopupOpen();

    public bool Run()
    {
        int failures = 0;
        foreach (int seed in Enumerable.Range(Setting("WILD_SEED", 1), Setting("WILD_GAMES", 10)))
        {
            try
            {
                PlayGame(seed);
            }
            catch (Exception failure)
            {
                failures++;
                Console.WriteLine($"Seed {seed}: {failure.Message}\n  after {string.Join(" / ", _deeds.TakeLast(12))}");
            }
        }

        Console.WriteLine($"{failures} games failed in {TimeSpan.FromSeconds(_seconds).TotalHours:F1} hours of play");
        return failures == 0;
    }

    private static int Setting(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : usual;

    private void PlayGame(int seed)
    {
        _deeds.Clear();
        _random = new Random(seed);
        using var rig = _rig = new Rig(new RigSettings { Seed = seed, Lessons = true });
        if (seed % 2 == 0)
            rig.ChangesAccount(state => state.Remove("done_tutorials"));
        for (int round = 0; round < RoundsOfAGame; round++)
        {
            rig.Start();
            for (int move = 0; move < MovesOfARound; move++)
                Move();

            GetFree();

            // The figure may be on its way to a stage that is paid for and not yet booked.
            rig.Rest(TimeSpan.FromSeconds(20));
            GetFree();
            _seconds += rig.World.Clock.ExactRealTime;
            if (IsOnMap)
                rig.AssertAgreesWithServer();
            rig.Kill().Jump(TimeSpan.FromHours(_random.Next(30)));
        }
    }

    private void Move()
    {
        switch (_random.Next(100))
        {
            case < 50:
                ClickAButton();
                break;
            case < 62:
                Did("anywhere");
                _rig.Clicks(new Vector2(_random.NextSingle(), _random.NextSingle()) * _rig.World.ScreenSize);
                break;
            case < 82:
                Did("cope");
                Behave(glances: 2);
                break;
            case < 98:
                GoSomewhere();
                break;
            case < 99:
                Did("jump");
                _rig.Jump(TimeSpan.FromMinutes(_random.Next(600)));
                break;
            default:
                LoseConnection();
                break;
        }

        _rig.Step(_random.Next(2) == 0 ? _random.Next(4) : _random.Next(90));
        if (_rig.TakeErrors() is [var first, ..])
            throw new InvalidOperationException(string.Join('\n', first.Split('\n').Take(6)));
    }

    /// <summary>Never one of the account's page, which may rightly end the game.</summary>
    private void ClickAButton()
    {
        var buttons = _rig.ButtonsInReach().FindAll(button => !button.Transform.Path.Contains("/Settings/"));
        if (buttons.Count == 0)
            return;

        var button = buttons[_random.Next(buttons.Count)];
        Did($"{button.Transform.Path.Split('/').ElementAtOrDefault(2)}:{button.Name}");
        _rig.Clicks(button);
    }

    /// <summary>To a stage or to a place in it. A click on the way may well have led elsewhere.</summary>
    private void GoSomewhere()
    {
        // The way to a stage moves the map, which no player can do behind a lesson's mask.
        if (!IsFree || _rig.Shows(ScreenType.BattleHud) || _rig.Shows(ScreenType.TutorialScreenMask))
            return;

        try
        {
            if (IsOnMap)
            {
                int stage = _random.GetItems<int>([1, 1, 3, 7, 9, 10, 11, 12, 14, 17, 18, 19, 30, 36, 38, 39, 164], 1)[0];
                Did($"stage {stage}");
                _rig.Player.PicksStage(stage);
            }
            else if (_rig.Shows(ScreenType.Hud) && _rig.Player.Places() is { Length: > 0 } places)
            {
                string place = places[_random.Next(Math.Min(3, places.Length))];
                Did(place);
                if (_rig.Player.WalksTo(place) is { } button)
                    _rig.Clicks(button);
            }
        }
        catch (Exception hindrance) when (hindrance is PlayFault or Xunit.Sdk.FailException)
        {
            Did("hindered");
        }
    }

    /// <summary>The game rightly logs the requests that fail meanwhile.</summary>
    private void LoseConnection()
    {
        Did("cut");
        _rig.Line.IsCut = true;
        for (int clicks = _random.Next(4); clicks > 0; clicks--)
        {
            ClickAButton();
            _rig.Step(_random.Next(90));
        }

        _rig.Line.IsCut = false;
        _rig.Step(2);
        if (_rig.TakeErrors().FirstOrDefault(error => error.Contains("Exception")) is { } crash)
            throw new InvalidOperationException(crash);
    }

    private void GetFree()
    {
        for (int tries = 0; _rig.Shows(ScreenType.TutorialScreenMask) || _rig.Copes(); tries++)
        {
            if (tries == MostTriesToGetFree)
            {
                string reach = string.Join(", ", _rig.ButtonsInReach().Select(button => button.Transform.Path).Take(3));
                string open = string.Join(", ", ScreenTypeExtension.Values.Where(_rig.Shows));
                string? step = _rig.TrackedSteps().LastOrDefault();
                throw new InvalidOperationException($"There is no way on. Open: {open}. Last step: {step}. In reach: {reach}");
            }
            Behave(glances: 4);
        }
    }

    private void Behave(int glances) => _rig.Player.Obeys(until: () => glances-- == 0, whenLeftAlone: () => _rig.Copes(), Did);

    private void Did(string deed) => _deeds.Add(deed);
}
