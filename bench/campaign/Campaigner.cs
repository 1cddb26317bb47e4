using System.Diagnostics;
using Com.Quillmoor.Core.StateMachine;
using ORV.Models;
using ORV.SceneStates;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;

namespace Bench.Campaign;

/// <summary>One player and her whole journey.</summary>
internal sealed class Campaigner
{
    private readonly Rig _rig;
    private readonly Hands _hands;
    private readonly Fighter _fighter;
    private readonly Provider _provider;
    private readonly Wayfarer _wayfarer;
    private readonly Settler _settler;
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private double _seconds;
    private int _waits;

    public Campaigner(Rig rig, int seed)
    {
        _rig = rig;
        _hands = new Hands(rig);
        _fighter = new Fighter(rig, new Random(seed));
        _provider = new Provider(_hands);
        _settler = new Settler(_hands);
        _wayfarer = new Wayfarer(_hands, _fighter, _provider);
    }

    private CharacterModel Me => _rig.Models.Get<CharacterModel>();

    private bool IsOnMap => _rig.Get<StateMachine>() is { CurrentState: IslandMapState, IsInTransition: false };

    public void Plays()
    {
        _rig.PlaysOpening();
        Console.WriteLine($"  wreck done after {_watch.Elapsed.TotalSeconds:0} s; level {Me.Level}");
        LeavesCamp();
        Console.WriteLine($"  camp done after {_watch.Elapsed.TotalSeconds:0} s; level {Me.Level}");
        foreach (var stop in Route.Stops)
            Masters(stop);
    }

    private void LeavesCamp() => _hands.Plays(() => IsOnMap, () =>
    {
        if (!_rig.Copes() && !_rig.Shows(ScreenType.TutorialClickHint) && !_rig.Shows(ScreenType.CharacterDialog))
            _rig.Player.WalksTo(InAStage.Exit);
    });

    private void Masters(Stop stop)
    {
        int level = Me.Level;
        for (int tries = 1; tries <= 4; tries++)
        {
            _fighter.Battles.Clear();
            _provider.Prepares();
            if (Me.StoryProgress >= 1500 && _settler.HasPlans)
            {
                Enters(new Stop(Route.Camp, "Camp"));
                _settler.Settles();
                _settler.Leaves();
                _provider.Prepares();
            }

            double start = _rig.World.Clock.ExactRealTime;
            Enters(stop);
            bool isDone = _wayfarer.Crosses(stop);
            _seconds += _rig.World.Clock.ExactRealTime - start;
            Console.WriteLine($"  {stop.Stage,3} {stop.Name,-16} level {level}->{Me.Level} ({stop.Level}) {(isDone ? "done" : "DIED")} "
                + $"{(_rig.World.Clock.ExactRealTime - start) / 60:0.0} min, gems {Me.Premium}, waits {_waits}, real {_watch.Elapsed.TotalSeconds:0} s; "
                + string.Join(", ", _fighter.Battles.Select(b => $"{b.Enemies} {b.Seconds:0}s {b.Before}->{b.After}{(b.IsWon ? "" : " LOST")}")));
            if (isDone)
                return;
        }
        throw new PlayFault($"Stage {stop.Stage} was lost four times.");
    }

    private void Enters(Stop stop)
    {
        _hands.Clears();
        var stage = _rig.Get<IslandMapService>().GetStageDefinition(stop.Stage)!;
        var region = _rig.Get<IslandMapService>().GetRegionDefinition(stage.Region);
        while (!Route.IsGate(stop.Stage) && Me.Water < region.WaterCosts)
        {
            _waits++;
            _rig.Jump(TimeSpan.FromMinutes(30));
            _rig.Step(120);
            _hands.Clears();
        }

        bool hasEntered = _hands.Plays(
            () => _rig.Get<StageService>().GetCurrentStage()?.Id == stop.Stage && _rig.Get<StateMachine>().CurrentState is LevelState,
            () =>
            {
                if (_rig.BusyWith is not null || !IsOnMap)
                    return;
                if (_rig.Shows(ScreenType.StageInfoPopup) && _hands.At(OnTheMap.StartStage)() is { } start)
                    _rig.Clicks(start);
                else if (_rig.Shows(ScreenType.CoopChallengeInfoPopup) && _hands.At(AmongFriends.StartChallenge)() is { } go)
                    _rig.Clicks(go);
                else if (!_rig.Copes())
                {
                    _rig.Player.PicksStage(stop.Stage);
                    _rig.Step(stop.Stage == Route.Camp ? 240 : 30);
                }
            },
            mostGlances: 600);
        if (!hasEntered)
            throw new PlayFault($"Stage {stop.Stage} cannot be entered. Water {Me.Water}.");
    }
}
