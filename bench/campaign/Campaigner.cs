using System.Diagnostics;
using Com.Quillmoor.Core.StateMachine;
using ORV.Models;
using ORV.SceneStates;
using ORV.Services;
using ORV.Tests;
using UIAutomation.Engine3d;
using UIAutomation.Engine3d.ext;
using StageType = ORV.Proto.StageDefinition.Type;

namespace Bench.Campaign;

/// <summary>One player and her whole journey: she prepares for each stage, and grows elsewhere when one beats her.</summary>
internal sealed class Campaigner
{
    private const int MostTries = 8;
    private const int ProgressForCamp = 1500;
    private const int StageBeforeCampAbroad = 8;

    /// <summary>Until then the map's lessons hide what there is to click.</summary>
    private const int ProgressForBusiness = 2000;

    private const double SecondsOfASitting = 45 * 60;

    private static readonly TimeSpan Night = TimeSpan.FromHours(14);
    private const string CoopCoins = "coop_coins";

    private readonly Rig _rig;
    private readonly Hands _hands;
    private readonly Bookmark _bookmark;
    private readonly Fighter _fighter;
    private readonly Provider _provider;
    private readonly Nurse _nurse;
    private readonly Settler _settler;
    private readonly Collector _collector;
    private readonly Customer _customer;
    private readonly Foreman _foreman;
    private readonly Wayfarer _wayfarer;
    private readonly Ledger _ledger;
    private readonly HashSet<int> _replayed = [];
    private StopRecord _record = null!;
    private double _secondsOfEarlierStarts;
    private double _secondsAtWaking;

    public Campaigner(Rig rig, int seed)
    {
        _rig = rig;
        _hands = new Hands(rig);
        _bookmark = new Bookmark(rig);
        _ledger = new Ledger(rig.Line);
        _fighter = new Fighter(rig, new Random(seed));
        _provider = new Provider(_hands);
        _nurse = new Nurse(_hands);
        _settler = new Settler(_hands, new Tamer(_hands));
        _collector = new Collector(_hands);
        _customer = new Customer(_hands, _settler);
        _foreman = new Foreman(_hands);
        _wayfarer = new Wayfarer(_hands, _fighter, _nurse);
    }

    private CharacterModel Me => _rig.Models.Get<CharacterModel>();

    private int Coins => Me.Currencies.Find(currency => currency.Definition.Type == CoopCoins)?.Amount ?? 0;

    private bool IsOnMap => _rig.Get<StateMachine>() is { CurrentState: IslandMapState, IsInTransition: false };

    private double Seconds => _secondsOfEarlierStarts + _rig.World.Clock.ExactRealTime;

    /// <param name="from">The stage before which the journey goes on; none begins with the logo.</param>
    /// <remarks>A journey that cannot be finished throws. Pace and memory, which hang on the machine, are only told.</remarks>
    public void Plays(int? from)
    {
        var watch = Stopwatch.StartNew();
        if (from is { } stage)
        {
            _bookmark.Opens(stage);
            _rig.Start();
        }
        else
        {
            _rig.PlaysOpening();
            _settler.Leaves();
        }

        Console.WriteLine(StopRecord.Headline);
        long memoryAtFirst = 0;
        foreach (var stop in Route.Stops.SkipWhile(stop => from is not null && stop.Stage != from))
        {
            Console.WriteLine(Masters(stop));
            Reckons(Route.Stops.ElementAtOrDefault(Array.IndexOf(Route.Stops, stop) + 1));
            if (memoryAtFirst == 0)
                memoryAtFirst = GC.GetTotalMemory(forceFullCollection: true);
        }

        double speed = Seconds / watch.Elapsed.TotalSeconds;
        double growth = (double)GC.GetTotalMemory(forceFullCollection: true) / memoryAtFirst;
        Console.WriteLine($"The beacon is lit and the gates are open after {Seconds / 3600:0.0} hours of play,");
        Console.WriteLine($"{speed:0} times faster than real time.");
        Console.WriteLine($"On the way: {_ledger}.");
        Console.WriteLine($"Memory: {memoryAtFirst >> 20} MB after the first stage, {growth:P0} of that after the last.");
    }

    /// <summary>Compares both sides, for which the game is closed and opened again; after a long sitting, the next day.</summary>
    private void Reckons(Stop? next)
    {
        _hands.Clears();
        _secondsOfEarlierStarts = Seconds;
        _rig.AssertAgreesWithServer();
        _rig.Kill();
        _ledger.Books();
        if (_secondsOfEarlierStarts - _secondsAtWaking > SecondsOfASitting)
        {
            _rig.Jump(Night);
            _secondsAtWaking = _secondsOfEarlierStarts;
        }

        if (next is not null)
            _bookmark.Keeps(next.Stage);
        _rig.Start();
    }

    private StopRecord Masters(Stop stop)
    {
        _record = new StopRecord(stop, Me.Level);
        while (!Attempts(stop))
        {
            if (++_record.Deaths == MostTries)
                throw new PlayFault($"Stage {stop.Stage} was lost {MostTries} times: {_record}");

            // Whoever is beaten twice looks for another way to grow.
            if (_record.Deaths > 1 && PicksReplay() is { } earlier)
            {
                _replayed.Add(earlier.Stage);
                _record.Replays++;
                Attempts(earlier);
            }
        }

        (_record.Gems, _record.Weapon) = (Me.Premium, _provider.Weapon);
        if (Me.EquippedPet is { } pet)
            _record.Pet = $"{pet.Type["pet_".Length..]} {pet.Rank} ({pet.Level})";
        return _record;
    }

    private Stop? PicksReplay() => Route.Stops.LastOrDefault(stop => !_replayed.Contains(stop.Stage)
        && _rig.Models.Get<JourneyModel>().IsStageVisited(stop.Stage)
        && _rig.Get<IslandMapService>().GetStageDefinition(stop.Stage)!.Type == StageType.GENERATED);

    /// <returns>Whether she left by the exit.</returns>
    private bool Attempts(Stop stop)
    {
        Prepares();
        Enters(stop);
        _fighter.Battles.Clear();
        double start = Seconds;
        bool isDone = _wayfarer.Crosses(stop);
        _record.Seconds += Seconds - start;
        _record.Battles.AddRange(_fighter.Battles);
        return isDone;
    }

    private void Prepares()
    {
        _hands.Clears();
        if (Me.StoryProgress >= ProgressForCamp)
            _collector.Collects();
        if (Me.StoryProgress >= ProgressForBusiness)
        {
            ReturnsToMap();
            _foreman.Employs();
            _customer.Shops();
        }

        Packs();
        if (Me.StoryProgress < ProgressForCamp)
            return;

        Visits(Route.Home, _settler.HasPlans, _settler.Settles);
        Visits(
            Route.CampAbroad, _rig.Models.Get<JourneyModel>().IsStageVisited(StageBeforeCampAbroad) && _settler.HasPlansAbroad,
            _settler.SettlesAbroad);
    }

    private void Visits(Stop camp, bool isWorthIt, Action settles)
    {
        if (!isWorthIt)
            return;

        Enters(camp);
        settles();
        _settler.Leaves();
        Packs();
    }

    /// <summary>A lesson may have led into the camp.</summary>
    private void ReturnsToMap()
    {
        _hands.Clears();
        if (!IsOnMap)
            _settler.Leaves();
    }

    private void Packs()
    {
        ReturnsToMap();
        _provider.Prepares();
        _nurse.Prepares();
    }

    private void Enters(Stop stop)
    {
        _hands.Clears();
        var region = _rig.Get<IslandMapService>().GetStageDefinition(stop.Stage)!.Region;
        int price = _rig.Get<IslandMapService>().GetRegionDefinition(region).WaterCosts;
        if (Route.IsGate(stop.Stage))
            LooksForPartner(price);
        else
            SavesWater(price);

        bool hasEntered = _hands.Plays(
            () => _rig.Get<StateMachine>().CurrentState is LevelState
                && _rig.Get<StageService>().GetCurrentStage()?.Id == stop.Stage,
            () => HeadsFor(stop.Stage),
            mostGlances: 600);
        if (!hasEntered)
            throw new PlayFault($"Stage {stop.Stage} cannot be entered. {_hands.Describe()}");
    }

    private void SavesWater(int price)
    {
        while (Me.Water < price)
            Waits(TimeSpan.FromMinutes(30));
    }

    /// <summary>Friends pay the coins for errands and for help, and have to be free for the gate.</summary>
    private void LooksForPartner(int price)
    {
        _collector.ReadsPost();
        while (Coins < price)
        {
            Enters(Route.Home);
            _settler.RunsErrands();
            _settler.Leaves();
            if (Coins < price)
                Waits(TimeSpan.FromHours(12));
            _collector.ReadsPost();
        }

        while (_rig.Get<JobService>().GetAllAvailableFriends().Count == 0)
            Waits(TimeSpan.FromHours(6));
    }

    private void Waits(TimeSpan span)
    {
        _record.Waits++;
        _rig.Jump(span);
        _rig.Step(120);
        _hands.Clears();
    }

    /// <summary>One move. A lesson may have led into the camp.</summary>
    private void HeadsFor(int stage)
    {
        if (_rig.BusyWith is not null)
            return;

        if (!IsOnMap)
        {
            if (_rig.Get<StateMachine>() is { CurrentState: LevelState, IsInTransition: false })
                _settler.HeadsOut();
        }
        else if ((_hands.At(OnTheMap.StartStage)() ?? _hands.At(AmongFriends.StartChallenge)()) is { } start)
        {
            _rig.Clicks(start);
        }
        else if (!_rig.Copes())
        {
            PicksOnMap(stage);
        }
    }

    /// <summary>The figure sets out at once for a stage that has no popup, so another click would only hold it up.</summary>
    private void PicksOnMap(int stage)
    {
        const int Patience = 30;
        var (x, y) = Wire.ReadPair(StageGuide.FindMarker(stage));
        _rig.Step(10);
        _rig.Clicks(new Vector2(Wire.ReadFloat(x), Wire.ReadFloat(y)));
        for (int glances = 0; glances < Patience && IsOnMap && !_hands.Ui.IsAnyScreenOrPopupOpen(); glances++)
            _rig.Step(20);
    }
}
