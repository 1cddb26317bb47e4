/*
 * Leads one player along Route.Stops, after the opening or from a bookmark. For each stop, Masters
 * repeats Attempts until she leaves by the exit; then Reckons closes the game, keeps a bookmark
 * for the next stop and starts it again. Attempts adds its time, experience and battles to the
 * shared _record, which Masters renews for each stop, so stages replayed in between are booked on
 * the stop that made them necessary.
 */
using System.Diagnostics;
using ORV.Models;
using ORV.Services;
using ORV.Tests;
using StageType = ORV.Proto.StageDefinition.Type;

namespace Bench.Campaign;

/// <summary>One player and her whole journey: she prepares for each stage, and grows elsewhere when one beats her.</summary>
internal sealed class Campaigner
{
    private const int MostTries = 8;
    private const int RequestsToTell = 60;
    private const double SecondsOfASitting = 45 * 60;

    private static readonly TimeSpan Night = TimeSpan.FromHours(14);

    private readonly Rig _rig;
    private readonly Hands _hands;
    private readonly Bookmark _bookmark;
    private readonly Fighter _fighter;
    private readonly Settler _settler;
    private readonly Traveller _traveller;
    private readonly Household _household;
    private readonly Wayfarer _wayfarer;
    private readonly Ledger _ledger;
    private readonly Trophies _trophies;
    /// <summary>
    /// Nothing is ever taken out, so a stage serves for growing at most once in a journey.
    /// </summary>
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
        _trophies = new Trophies(rig);
        _fighter = new Fighter(rig, new Random(seed));
        _settler = new Settler(_hands, new Tamer(_hands));
        var collector = new Collector(_hands);
        _traveller = new Traveller(_hands, _settler, collector);
        _household = new Household(_hands, _traveller, _settler, collector);
        _wayfarer = new Wayfarer(_hands, _fighter, new Nurse(_hands));
    }

    private CharacterModel Me => _rig.Models.Get<CharacterModel>();

    /// <summary>
    /// Play time over all starts: what Reckons has banked from closed games, plus the clock of the
    /// running one.
    /// </summary>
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
        // The stage in from is itself played; only the stops ahead of it are skipped.
        foreach (var stop in Route.Stops.SkipWhile(stop => from is not null && stop.Stage != from))
        {
            Console.WriteLine(Masters(stop));
            Console.WriteLine(_record.Describe(_trophies.Tells()));
            // Behind the last stop the index points past the end, which gives null, and then no
            // bookmark is kept.
            Reckons(Route.Stops.ElementAtOrDefault(Array.IndexOf(Route.Stops, stop) + 1));
            // Measured when Reckons has just started the game anew, as is the last measurement, so
            // the two compare like with like.
            if (memoryAtFirst == 0)
                memoryAtFirst = GC.GetTotalMemory(forceFullCollection: true);
        }

        double speed = Seconds / watch.Elapsed.TotalSeconds;
        double growth = (double)GC.GetTotalMemory(forceFullCollection: true) / memoryAtFirst;
        Console.WriteLine($"The beacon is lit and the gates are open after {Seconds / 3600:0.0} hours of play,");
        Console.WriteLine($"{speed:0} times faster than real time.");
        Console.WriteLine($"On the way: {_ledger}.");
        Console.WriteLine($"The longest wait for something new: {_trophies.LongestWait}.");
        // The shift by 20 turns bytes into MB. Growth is a ratio: 120 MB after 100 MB is told as
        // 120%.
        Console.WriteLine($"Memory: {memoryAtFirst >> 20} MB after the first stage, {growth:P0} of that after the last.");
    }

    /// <summary>Compares both sides, for which the game is closed and opened again; after a long sitting, the next day.</summary>
    private void Reckons(Stop? next)
    {
        _hands.Clears();
        if (_rig.TakeErrors() is [var error, ..])
            throw new PlayFault($"{error}\nThe last requests: {string.Join(", ", _rig.Line.Paths.TakeLast(RequestsToTell))}");

        // From here until the game is closed, Seconds would count this start twice, so the lines
        // below read the field.
        _secondsOfEarlierStarts = Seconds;
        _rig.AssertAgreesWithServer();
        _rig.Kill();
        _ledger.Books();
        // A sitting lasts over several starts. Awake since 1000, she plays on at 3600, for 2600 is
        // below 2700; at 3800 the night comes.
        if (_secondsOfEarlierStarts - _secondsAtWaking > SecondsOfASitting)
        {
            _rig.Jump(Night);
            _secondsAtWaking = _secondsOfEarlierStarts;
        }

        // This stands after Kill because a bookmark needs a closed game, and after the jump so
        // that the kept time includes the night.
        if (next is not null)
            _bookmark.Keeps(next.Stage);
        _rig.Start();
    }

    private StopRecord Masters(Stop stop)
    {
        _record = new StopRecord(stop, Me.Level);
        int waitsBefore = _traveller.Waits;
        while (!Attempts(stop))
        {
            // The eighth defeat at the stop itself throws; lost replays do not count towards it.
            if (++_record.Deaths == MostTries)
                throw new PlayFault($"Stage {stop.Stage} was lost {MostTries} times: {_record}");

            // Whoever is beaten twice looks for another way to grow.
            if (_record.Deaths > 1 && PicksReplay() is { } earlier)
            {
                // Noted before the attempt, and its outcome is not asked for, so a lost replay is
                // not tried again either.
                _replayed.Add(earlier.Stage);
                _record.Replays++;
                Attempts(earlier);
            }
        }

        _record.Waits = _traveller.Waits - waitsBefore;
        _record.Concludes(Me);
        return _record;
    }

    /// <summary>
    /// The furthest generated stage on the route that she has visited and not yet replayed; with
    /// none left, Masters just tries the stop again.
    /// </summary>
    private Stop? PicksReplay() => Route.Stops.LastOrDefault(stop => !_replayed.Contains(stop.Stage)
        && _rig.Models.Get<JourneyModel>().IsStageVisited(stop.Stage)
        && _rig.Get<IslandMapService>().GetStageDefinition(stop.Stage)!.Type == StageType.GENERATED);

    /// <returns>Whether she left by the exit.</returns>
    private bool Attempts(Stop stop)
    {
        _household.Prepares();
        _trophies.Notes(Seconds);
        _traveller.Enters(stop);
        // The fighter only ever appends, so without this the battles of earlier attempts would be
        // booked again.
        _fighter.Battles.Clear();
        // Taken after Prepares and Enters, so the record holds only the time and experience of the
        // crossing.
        var (start, experience) = (Seconds, Me.CurrentExperience);
        bool isDone = _wayfarer.Crosses(stop);
        _trophies.Notes(Seconds);
        _record.Seconds += Seconds - start;
        _record.Experience += Me.CurrentExperience - experience;
        _record.Battles.AddRange(_fighter.Battles);
        return isDone;
    }
}
