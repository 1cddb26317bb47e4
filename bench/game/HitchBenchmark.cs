using System.Diagnostics;
using System.Runtime;
using Com.Quillmoor.Core.StateMachine;
using ORV.Game.Installers;
using ORV.Infrastructure.State;
using ORV.Models;
using ORV.Samples;
using ORV.SceneStates;
using ORV.Server;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;
using SceneEngine.Window;

namespace Bench;

/// <summary>
/// Finds the longest frame that a player waits for outside of loading screens: at screens, stages, a battle and the ways back.
/// All of them come for the first time, so each round is a process of its own, and the best one counts. Before them goes a first
/// evening, when driver and runtime have kept nothing yet of the code that they compile; and a newcomer's way to the beach.
/// </summary>
internal sealed class HitchBenchmark : IBenchmark
{
    private const float FrameSeconds = 1 / 60f;
    private const int FramesAfterwards = 10;

    /// <summary>Half of them open the backpack on the island map first, the others in a stage, as on the first evening.</summary>
    private const int Rounds = 4;

    private const double MostMilliseconds = 50;
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

    /// <summary>While the first stage shows its title, no screen opens.</summary>
    private const int OpeningShotFrames = 240;

    /// <summary>The number of the round in which somebody starts the game for the first time ever.</summary>
    private const int Newcomer = -1;

    private const string Beach = "a newcomer's beach";

    /// <summary>The driver has to compile its shaders first.</summary>
    private const double MostForBeach = 2000;

    /// <summary>Tells the process that it is one of the rounds.</summary>
    private const string RoundSetting = "HITCHES_ROUND";

    /// <summary>The driver keeps its shaders there, and the runtime its notes.</summary>
    private const string KeptSetting = "MESA_SHADER_CACHE_DIR";

    private Rig _rig = null!;
    private GameWindow _window = null!;

    public string Name => "hitches";

    public bool NeedsPlayersCode => true;

    public bool Run()
    {
        if (Setting.Read(RoundSetting, 0) is var number and not 0)
        {
            PlayRound(number);
            return true;
        }

        var beach = InNewFolder(kept => StartRound(kept, Newcomer)[Beach]);
        var (firstEvening, rounds) = InNewFolder(kept => (
            StartRound(kept, number: 1), Enumerable.Range(1, Rounds).Select(number => StartRound(kept, number)).ToList()));

        Console.WriteLine($"{"ms",-22}{"in all",8}{"longest",9}{"loading",9}   on the first evening");
        bool isMet = rounds.TrueForAll(round => round.Count > 0);
        foreach (var hitches in rounds.SelectMany(round => round).ToLookup(pair => pair.Key, pair => pair.Value))
        {
            var best = new Hitch(
                hitches.Min(hitch => hitch.All), hitches.Min(hitch => hitch.Longest), hitches.Min(hitch => hitch.Loading));
            string evening = firstEvening.TryGetValue(hitches.Key, out var first) ? first.ToString() : "";
            Console.WriteLine($"{hitches.Key,-22}{best}   {evening}");
            isMet &= best.Longest <= MostMilliseconds;
        }
        Console.WriteLine($"{Beach,-22}{beach}");
        Console.WriteLine($"(the longest frame outside of a loading screen at most {MostMilliseconds} ms, "
            + $"and {Beach} in {MostForBeach} ms)");
        return isMet && beach.All <= MostForBeach;
    }

    private static T InNewFolder<T>(Func<string, T> work)
    {
        var folder = Directory.CreateTempSubdirectory("hitches-");
        try
        {
            return work(folder.FullName);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static Dictionary<string, Hitch> StartRound(string kept, int number)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(HitchBenchmark).Assembly.Location, "hitches"])
        {
            RedirectStandardOutput = true,
            Environment = { [RoundSetting] = $"{number}", [KeptSetting] = kept },
        };
        using var round = Process.Start(start)!;
        var hitches = round.StandardOutput.ReadToEnd().Split('\n').Select(line => line.Split('\t'))
            .Where(columns => columns.Length == 4)
            .ToDictionary(columns => columns[0], columns => new Hitch(
                double.Parse(columns[1]), double.Parse(columns[2]), double.Parse(columns[3])));
        round.WaitForExit();
        return hitches;
    }

    private void PlayRound(int number)
    {
        ProfileOptimization.SetProfileRoot(Environment.GetEnvironmentVariable(KeptSetting)!);
        ProfileOptimization.StartProfile("start.jitprofile");
        using var rig = _rig = new Rig(new RigSettings
        {
            Account = number == Newcomer ? SampleAccount.Fresh : SampleAccount.Veteran,
        });
        using var window = _window = new GameWindow(
            rig.World, new WindowSettings { LimitsFrameRate = false, Edges = EdgeSmoothing.Filter });
        if (number == Newcomer)
        {
            WashAshore();
            return;
        }

        rig.Start();
        ProfileOptimization.StartProfile("stages.jitprofile");
        Rest();

        var states = rig.Get<StateMachine>();
        if (number % 2 == 0)
            Open("backpack on the map", ScreenType.Inventory);
        Enter("first stage", new StageVisit(2, Seed: 1));
        Rest(OpeningShotFrames);
        Open("backpack in a stage", ScreenType.Inventory);
        Open("pets", ScreenType.PetOverview);
        Open("map of the stage", ScreenType.MiniMapPopup);

        Ambush.Spring(rig.Container, "enemy_boar", "enemy_spider");
        rig.PlayUntil(() => rig.Get<UiService>().IsVisible(ScreenType.BattleStart));
        Rest();

        // What the parrot has to tell a newcomer lies over all else.
        rig.Get<UiService>().Hide(ScreenType.CharacterDialog);
        Watch("into a battle", () => Click(InABattle.Start),
            () => IsIn<CombatGameState>() && rig.Combat().ParticipantsEntering == 0);
        rig.Combat().AliveEnemies.ForEach(enemy => enemy.Health = 0);
        rig.PlayUntil(() => rig.Get<UiService>().IsVisible(ScreenType.BattleEnd)
            && rig.Models.Get<LevelUpModel>().CurrentLevelShown >= rig.Models.Get<CharacterModel>().Level);
        rig.Settle();
        Rest();
        Watch("out of it", () => Click(InABattle.BackToStage), IsIn<LevelState>);

        Watch("first way to the map", () => states.LoadState(rig.Get<IslandMapState>()), IsIn<IslandMapState>);
        Enter("largest stage", new StageVisit(29, Seed: 1));
        Watch("second way to the map", () => states.LoadState(rig.Get<IslandMapState>()), IsIn<IslandMapState>);
        Enter("camp", new StageVisit(InTheCamp.StageId));
    }

    /// <summary>A newcomer sees no map: the start itself leads to the first stage.</summary>
    private void WashAshore()
    {
        _rig.World.Scenes.Load(BasicInstaller.SceneName);
        while (_rig.BusyWith == Rig.Starting || !_rig.Get<UiService>().IsVisible(ScreenType.Loading))
            _window.RunFrame(FrameSeconds);
        Watch(Beach, () => { }, IsIn<LevelState>);
    }

    private bool IsIn<T>() => _rig.Get<StateMachine>() is { CurrentState: T, IsInTransition: false };

    private void Open(string name, ScreenType screen)
    {
        var ui = _rig.Get<UiService>();
        Watch(name, () => ui.Show(screen), () => ui.IsVisible(screen));
        ui.Hide(screen);
        Rest();
    }

    private void Enter(string name, StageVisit visit)
    {
        var opening = visit.Open(_rig.Container);
        Routine? routine = null;
        Watch(name, () => routine = _rig.World.Routines.Start(opening), () => routine!.IsDone);
    }

    private void Click(Element button) => _rig.World.Input.Tap(_rig.Sees(button).Centre);

    private void Watch(string name, Action begin, Func<bool> isOver)
    {
        double longest = 0, loading = 0;
        long start = Stopwatch.GetTimestamp();
        begin();
        for (int left = FramesAfterwards; left > 0; left -= isOver() ? 1 : 0)
        {
            long frame = Stopwatch.GetTimestamp();
            bool isLoading = _rig.Get<UiService>().IsVisible(ScreenType.Loading);
            _window.RunFrame(FrameSeconds);
            double waited = Stopwatch.GetElapsedTime(frame).TotalMilliseconds;
            if (Stopwatch.GetElapsedTime(start) > LongestWait)
                throw new TimeoutException($"The player waits for '{name}' in vain.");

            // The frame that brings or lifts the loading screen is waited for in front of the picture before.
            if (isLoading)
                loading = Math.Max(loading, waited);
            else
                longest = Math.Max(longest, waited);
        }
        Console.WriteLine($"{name}\t{Stopwatch.GetElapsedTime(start).TotalMilliseconds:F0}\t{longest:F0}\t{loading:F0}");
        Rest();
    }

    /// <summary>Until a window that has come up by itself takes clicks: the card of a victory does after 1.1 seconds.</summary>
    private void Rest(int frames = 90)
    {
        for (int frame = 0; frame < frames; frame++)
            _window.RunFrame(FrameSeconds);
    }

    /// <summary>In milliseconds: the whole wait, and its longest frames without and with a loading screen.</summary>
    private readonly record struct Hitch(double All, double Longest, double Loading)
    {
        public override string ToString() => $"{All,8:F0}{Longest,9:F0}{Loading,9:F0}";
    }
}
