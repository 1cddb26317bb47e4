using Com.Quillmoor.Core.StateMachine;
using ORV.Game.Installers;
using ORV.Tests;
using ORV.Ui;

namespace Bench.Wild;

/// <summary>Some rounds of a wild player, each of which ends at home or in a crash, and a look whether it can go on.</summary>
internal sealed class WildGame
{
    private const int Rounds = 4;
    private const int MovesOfARound = 250;
    private const int MostGlancesAtAStart = 1000;

    private readonly Rig _rig;
    private readonly int[] _stages;
    private readonly Random _random;
    private readonly WildPlayer _player;
    private readonly WayHome _home;
    private readonly SpoiltWeather _spoilt;
    private double _secondsBefore;

    public WildGame(Rig rig, int seed, int[] stages)
    {
        (_rig, _stages, _random, Journal) = (rig, stages, new Random(seed), new WildJournal(rig));
        _player = new WildPlayer(rig, _random, stages, Journal);
        _home = new WayHome(rig, _random, _player, Journal);
        _spoilt = new SpoiltWeather(rig, _random, _player, Journal);
    }

    public WildJournal Journal { get; }

    /// <summary>What has been played, in the game's time.</summary>
    public double Seconds => _secondsBefore + _rig.World.Clock.ExactRealTime;

    public void Play()
    {
        for (int round = 1; round <= Rounds; round++)
        {
            StartAgain("start", _rig.Kill);
            for (int move = 0; move < MovesOfARound; move++)
                Move();
            if (_random.Next(2) == 0)
                _home.Go();
            CompareWithServer();
            _rig.Jump(TimeSpan.FromHours(_random.Next(30)));
        }

        StartAgain("go on", _rig.Kill);
        _home.Go();
        CompareWithServer();
        StartAgain("go on", _rig.Kill);
        _home.GoOnTo(FirstHourVerbs.WayToTheStray.FirstOrDefault(id => !_rig.HasFinished(id), _stages[0]));
    }

    private void Move()
    {
        switch (_random.Next(1000))
        {
            case < 2:
                StartAgain("crash", _rig.Kill);
                break;
            case < 3:
                StartAgain("quit", _rig.Quit);
                break;
            case < 7:
                PlayInSpoiltWeather();
                break;
            default:
                _player.Move();
                break;
        }

        if (_rig.TakeErrors() is [var first, ..])
            throw Journal.FaultOf(string.Join('\n', first.Split('\n').Take(8)));
    }

    private void StartAgain(string deed, Func<Rig> end)
    {
        _secondsBefore = Seconds;
        end();
        if (_random.Next(8) == 0)
            StartOffline();
        else
            _rig.Start();
        Journal.Note(deed);
    }

    /// <summary>Once the server is sound again, the next start must lead into the game, whatever it has kept.</summary>
    private void PlayInSpoiltWeather()
    {
        _spoilt.Begin();
        if (_random.Next(2) == 0)
        {
            _secondsBefore = Seconds;
            _spoilt.StartOnFreshData();
        }
        else
        {
            _spoilt.PlayOn();
        }

        bool isDataSpoilt = _spoilt.End();
        _secondsBefore = Seconds;
        _rig.Kill().World.Scenes.Load(BasicInstaller.SceneName);
        WaitForTheGame(isDataSpoilt);
        Journal.Note("start after spoilt answers");
        if (!isDataSpoilt)
            return;

        // What is only wrong, as a price may be, stays until the server names a new version.
        _rig.TakeErrors();
        _spoilt.DropData();
        StartAgain("new version", _rig.Kill);
    }

    /// <summary>The game finds no server, says so, and is asked to try again until there is one.</summary>
    private void StartOffline()
    {
        Journal.Note("start offline");
        _rig.Line.IsCut = true;
        _rig.World.Scenes.Load(BasicInstaller.SceneName);
        _rig.Rest(TimeSpan.FromSeconds(_random.Next(40)));
        _rig.Line.IsCut = false;
        WaitForTheGame();
    }

    /// <summary>With a spoilt data set the game may say what it cannot read, but nothing may escape it.</summary>
    private void WaitForTheGame(bool isDataSpoilt = false)
    {
        for (int glances = 0; _rig.BusyWith == Rig.Starting || _rig.Get<StateMachine>().CurrentState is null; glances++)
        {
            if (glances == MostGlancesAtAStart)
                throw Journal.FaultOf("The game does not start though the server is sound.");
            if (_rig.BusyWith != Rig.Starting)
            {
                Journal.Seen.UnionWith(ScreenTypeExtension.Values.Where(_rig.Shows));
                _rig.Copes();
            }
            _rig.Step(20);
        }

        _rig.Settle();
        string crashes = isDataSpoilt ? "[Exception]" : "Exception";
        if (_rig.TakeErrors().Find(error => error.Contains(crashes)) is { } crash)
            throw Journal.FaultOf(crash);
    }

    /// <summary>On the map alone, since the server hears of some finds only when their stage has ended.</summary>
    private void CompareWithServer()
    {
        // The figure may be on its way to a stage that is paid for and not yet booked.
        if (_rig.IsOnTheMap())
            _rig.Rest(TimeSpan.FromSeconds(20));
        if (!_rig.IsOnTheMap() || !_player.IsFree)
            return;

        Journal.Note("compare");
        _secondsBefore = Seconds;
        _rig.AssertAgreesWithServer();
    }
}
