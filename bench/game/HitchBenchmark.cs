using System.Diagnostics;
using Com.Quillmoor.Core.StateMachine;
using ORV.Infrastructure.State;
using ORV.Models;
using ORV.Samples;
using ORV.SceneStates;
using ORV.Tests;
using ORV.UI;
using ORV.Ui;
using SceneEngine.Window;

namespace Bench;

/// <summary>
/// Finds the longest frame of each wait that a player knows: screens, stages, a battle and the ways back. All of them come for
/// the first time, when the runtime still compiles.
/// </summary>
internal sealed class HitchBenchmark : IBenchmark
{
    private const float FrameSeconds = 1 / 60f;
    private const int FramesAfterwards = 10;
    private const double MostMilliseconds = 100;

    private Rig _rig = null!;
    private GameWindow _window = null!;
    private bool _isMet;

    public string Name => "hitches";

    public bool Run()
    {
        using var rig = _rig = new Rig().Start();
        using var window = _window = new GameWindow(
            rig.World, new WindowSettings { LimitsFrameRate = false, Edges = EdgeSmoothing.Filter });
        _isMet = true;
        Rest();

        var states = rig.Get<StateMachine>();
        Open("backpack", ScreenType.Inventory);
        Enter("first stage", new StageVisit(2, Seed: 1));
        Open("map of the stage", ScreenType.MiniMapPopup);

        Ambush.Spring(rig.Container, "enemy_boar", "enemy_spider");
        Rest();
        Watch("into a battle", () => Click(InABattle.Start),
            () => IsIn<CombatGameState>() && rig.Combat().ParticipantsEntering == 0);
        rig.Combat().AliveEnemies.ForEach(enemy => enemy.Health = 0);
        rig.PlayUntil(() => rig.Get<UiService>().IsVisible(ScreenType.BattleEnd)
            && rig.Models.Get<LevelUpModel>().CurrentLevelShown >= rig.Models.Get<CharacterModel>().Level);
        rig.Settle();
        Watch("out of it", () => Click(InABattle.BackToStage), IsIn<LevelState>);

        Watch("to the island map", () => states.LoadState(rig.Get<IslandMapState>()), IsIn<IslandMapState>);
        Enter("largest stage", new StageVisit(29, Seed: 1));
        Watch("to the island map", () => states.LoadState(rig.Get<IslandMapState>()), IsIn<IslandMapState>);
        Enter("camp", new StageVisit(InTheCamp.StageId));
        Console.WriteLine($"(at most {MostMilliseconds} ms)");
        return _isMet;

        bool IsIn<T>() => states is { CurrentState: T, IsInTransition: false };
    }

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
        List<Frame> frames = [];
        var watch = Stopwatch.StartNew();
        begin();
        for (int left = FramesAfterwards; left > 0; left -= isOver() ? 1 : 0)
            frames.Add(TimeFrame());

        Console.WriteLine($"{name,-20}{watch.Elapsed.TotalMilliseconds,6:F0} ms in {frames.Count} frames, the longest "
            + $"{frames.Max(frame => frame.Waited):F0} ms; of work alone "
            + string.Join(", ", frames.Select(frame => frame.Worked).OrderDescending().Take(3).Select(work => $"{work:F0}")));
        _isMet &= frames.Max(frame => frame.Worked) <= MostMilliseconds;
        Rest();
    }

    private Frame TimeFrame()
    {
        var (start, work) = (Stopwatch.GetTimestamp(), WorkOfMainThread());
        _window.RunFrame(FrameSeconds);
        return new Frame(Stopwatch.GetElapsedTime(start).TotalMilliseconds, WorkOfMainThread() - work);
    }

    /// <summary>In milliseconds of processor time, which others on the machine hardly lengthen. Only Linux tells it.</summary>
    private static double WorkOfMainThread()
    {
        string nanoseconds = File.ReadAllText($"/proc/self/task/{Environment.ProcessId}/schedstat").Split(' ')[0];
        return long.Parse(nanoseconds) / 1e6;
    }

    private void Rest()
    {
        for (int frame = 0; frame < 30; frame++)
            _window.RunFrame(FrameSeconds);
    }

    /// <summary>In milliseconds.</summary>
    private readonly record struct Frame(double Waited, double Worked);
}
