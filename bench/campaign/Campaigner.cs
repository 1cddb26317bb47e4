using System.Diagnostics;
using Com.Quillmoor.Core.StateMachine;
using ORV.Models;
using ORV.SceneStates;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;
using UIAutomation.Engine3d;
using UIAutomation.Engine3d.ext;

namespace Bench.Campaign;

/// <summary>One player and her whole journey.</summary>
internal sealed class Campaigner
{
    private const int MostTries = 6;

    private readonly HashSet<int> _replayed = [];
    private readonly Rig _rig;
    private readonly Hands _hands;
    private readonly Fighter _fighter;
    private readonly Provider _provider;
    private readonly Wayfarer _wayfarer;
    private readonly Settler _settler;
    private readonly Collector _collector;
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private readonly Bookmark _bookmark;
    private double _seconds;
    private int _waits;

    public Campaigner(Rig rig, int seed)
    {
        _rig = rig;
        _hands = new Hands(rig);
        _bookmark = new Bookmark(rig);
        _fighter = new Fighter(rig, new Random(seed));
        _provider = new Provider(_hands);
        _settler = new Settler(_hands);
        _collector = new Collector(_hands);
        _wayfarer = new Wayfarer(_hands, _fighter, _provider);
    }

    private CharacterModel Me => _rig.Models.Get<CharacterModel>();

    private bool IsOnMap => _rig.Get<StateMachine>() is { CurrentState: IslandMapState, IsInTransition: false };

    public void Plays(int? from)
    {
        var stops = Route.Stops.ToList();
        if (from is { } stage)
        {
            stops = [.. stops.SkipWhile(stop => stop.Stage != stage)];
            _bookmark.Opens(stage);
            _rig.Start();
        }
        else
        {
            _rig.PlaysOpening();
            Console.WriteLine($"  wreck done after {_watch.Elapsed.TotalSeconds:0} s; level {Me.Level}");
            LeavesCamp();
            Console.WriteLine($"  camp done after {_watch.Elapsed.TotalSeconds:0} s; level {Me.Level}");
        }

        foreach (var stop in stops)
        {
            Masters(stop);
            Reckons(stops.ElementAtOrDefault(stops.IndexOf(stop) + 1));
        }
    }

    /// <summary>Compares both sides, for which the game is closed and opened again.</summary>
    private void Reckons(Stop? next)
    {
        _hands.Clears();
        if (Environment.GetEnvironmentVariable("CAMPAIGN_LOG") is not null)
            Console.WriteLine("        pet: " + string.Join(", ", _rig.Line.Requests.Where(r => r.Path.Contains("/pet/") || r.Path.Contains("/map/")).TakeLast(12).Select(r => $"{r.Path} {r.Frame}")) + $" pet due {Me.EquippedPet?.ReviveTimestamp:T} now {_rig.Now:T}");
        _rig.AssertAgreesWithServer();
        _rig.Kill();
        if (next is not null)
            _bookmark.Keeps(next.Stage);
        _rig.Start();
    }

    private void LeavesCamp() => _hands.Plays(() => IsOnMap, () =>
    {
        if (!_rig.Copes() && !_rig.Shows(ScreenType.TutorialClickHint) && !_rig.Shows(ScreenType.CharacterDialog))
            _rig.Player.WalksTo(InAStage.Exit);
    });

    private void Masters(Stop stop)
    {
        for (int tries = 1; !Attempts(stop); tries++)
        {
            if (tries == MostTries)
                throw new PlayFault($"Stage {stop.Stage} was lost {tries} times.");

            // Whoever is beaten twice looks for another way to grow.
            if (tries > 1 && PicksReplay() is { } earlier)
            {
                _replayed.Add(earlier.Stage);
                Attempts(earlier);
            }
        }
    }

    private Stop? PicksReplay() => Route.Stops.LastOrDefault(stop => !_replayed.Contains(stop.Stage)
        && _rig.Models.Get<JourneyModel>().IsStageVisited(stop.Stage)
        && _rig.Get<IslandMapService>().GetStageDefinition(stop.Stage)!.Type == ORV.Proto.StageDefinition.Type.GENERATED);

    /// <returns>Whether she left by the exit.</returns>
    private bool Attempts(Stop stop)
    {
        int level = Me.Level;
        _fighter.Battles.Clear();
        _hands.Clears();
        if (Me.StoryProgress >= 1500)
            _collector.Collects();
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
            + $"{(_rig.World.Clock.ExactRealTime - start) / 60:0.0} min, gems {Me.Premium}, waits {_waits}, replays {_replayed.Count}, real {_watch.Elapsed.TotalSeconds:0} s; "
            + string.Join(", ", _fighter.Battles.Select(b => $"{b.Enemies} {b.Seconds:0}s {b.Before}->{b.After}{(b.IsWon ? "" : " LOST")}")));
        Console.WriteLine($"      wears {string.Join(" ", Me.Equipment.Select(i => $"{i.ItemDefinition.Type[5..]}:{i.Durability}"))}; knows A{Me.Knowledge.Animal} P{Me.Knowledge.Plant} N{Me.Knowledge.Ancient} T{Me.Knowledge.Technology} E{Me.Knowledge.Elemental}; "
            + $"pet {Me.EquippedPet?.Type} {Me.EquippedPet?.Level}; stars {_rig.Models.Get<JourneyModel>().VisitedStages.Sum(v => v.Stars)}; water {Me.Water}, keys {Me.MysteryKeys}, coins {Coins}; "
            + $"quest {string.Join(" ", _rig.Models.Get<QuestsModel>().QuestLines.Values.Select(q => $"{q.Type} {q.CurrentQuest} {q.CurrentQuestProgress}"))}; "
            + $"has {string.Join(" ", _rig.Models.Get<InventoryModel>().Items.Concat(_rig.Models.Get<CampInventoryModel>().Items).Select(i => $"{i.Count}{i.ItemDefinition.Type[(i.ItemDefinition.Type.LastIndexOf('_') + 1)..]}"))} of {_rig.Models.Get<InventoryModel>().Size}");
        return isDone;
    }

    private int Coins => Me.Currencies.Find(currency => currency.Definition.Type == "coop_coins")?.Amount ?? 0;

    /// <summary>A gate is paid for with what friends give for errands and help.</summary>
    private void SavesCoins(int price)
    {
        for (int days = 0; Coins < price && days < 20; days++)
        {
            _collector.ReadsPost();
            Console.WriteLine($"      coins {Coins} of {price} at {_rig.Now}");
            if (Coins >= price)
                return;
            Enters(new Stop(Route.Camp, "Camp"));
            _settler.RunsErrands();
            _settler.Leaves();
            Console.WriteLine($"      after errands {Coins}");
            if (Coins >= price)
                return;
            _rig.Jump(TimeSpan.FromHours(12));
            _rig.Step(120);
            _hands.Clears();
        }
    }

    /// <summary>The figure sets out at once for a stage that has no popup, so another click would only hold it up.</summary>
    private void Picks(int stage)
    {
        var (x, y) = Wire.ReadPair(StageGuide.FindMarker(stage));
        _rig.Step(10);
        _rig.Clicks(new Vector2(Wire.ReadFloat(x), Wire.ReadFloat(y)));
        for (int glances = 0; glances < 30 && IsOnMap && !_hands.Ui.IsAnyScreenOrPopupOpen(); glances++)
            _rig.Step(20);
    }

    private void Enters(Stop stop)
    {
        _hands.Clears();
        if (!IsOnMap)
            _settler.Leaves();
        var stage = _rig.Get<IslandMapService>().GetStageDefinition(stop.Stage)!;
        var region = _rig.Get<IslandMapService>().GetRegionDefinition(stage.Region);
        if (Route.IsGate(stop.Stage))
            SavesCoins(region.WaterCosts);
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
                // A lesson may have led into the camp.
                if (_rig.BusyWith is not null)
                    return;
                if (!IsOnMap)
                {
                    if (_rig.Get<StateMachine>() is { CurrentState: LevelState, IsInTransition: false })
                        _settler.HeadsOut();
                    return;
                }
                if (_rig.Shows(ScreenType.StageInfoPopup) && _hands.At(OnTheMap.StartStage)() is { } start)
                    _rig.Clicks(start);
                else if (_rig.Shows(ScreenType.CoopChallengeInfoPopup) && _hands.At(AmongFriends.StartChallenge)() is { } go)
                    _rig.Clicks(go);
                else if (!_rig.Copes())
                {
                    Picks(stop.Stage);
                }
            },
            mostGlances: 600);
        if (!hasEntered)
            throw new PlayFault($"Stage {stop.Stage} cannot be entered. Water {Me.Water}. {_hands.Describe()}");
    }
}
