/*
 * Plays the same ambush in a fresh rig each round and times three things: the way into the battle,
 * each frame of the fight, and the way back to the stage. One stopwatch, driven by the state
 * machine's events, serves both ways, so it must be reset before each. Run judges the pooled times
 * of the rounds and returns whether they keep within the limits.
 */
using System.Diagnostics;
using Com.Quillmoor.Core.StateMachine;
using ORV.Samples;
using ORV.Tests;

namespace Bench;

/// <summary>
/// Times the way into a battle and the way back, and the frames of six fighters, without a window.
/// </summary>
internal sealed class BattleBenchmark : IBenchmark
{
    private const int Stage = 19;
    private const int Rounds = 7;

    /// <summary>What takes no longer passes for a cut; nobody feels that something loads.</summary>
    private const double LongestWayMilliseconds = 200;
    private const double MostWorkMilliseconds = 2;

    public string Name => "battle";

    public bool Run()
    {
        List<double> waysIn = [], waysBack = [], frames = [];
        for (int round = 0; round < Rounds; round++)
        {
            using var rig = new Rig(new RigSettings { Seed = round }).KeepsThePeace().Start();
            var loading = new Stopwatch();
            var machine = rig.Get<StateMachine>();
            // Only the time from a state switch until the new state is visible counts, and it adds
            // up over several switches until a reset.
            machine.OnGameStateSwitchEvent += loading.Start;
            machine.OnGameStateVisibleEvent += _ => loading.Stop();

            rig.EntersStage(Stage);
            Ambush.BringPartner(rig.Container, "Thrust");
            rig.Settle().IsAmbushedBy("enemy_boar", "enemy_spider", "enemy_snake");
            loading.Reset();
            rig.EntersBattle();
            waysIn.Add(loading.Elapsed.TotalMilliseconds);

            // The first round is the compiler's.
            Fight(rig, round > 0 ? frames : []);
            loading.Reset();
            rig.LeavesVictory();
            waysBack.Add(loading.Elapsed.TotalMilliseconds);
        }

        // The first round's ways are kept, since one slow value hardly moves a median of seven.
        var (wayIn, wayBack) = (At(waysIn, 0.5), At(waysBack, 0.5));
        Console.WriteLine($"into a battle {wayIn:0} ms, and back {wayBack:0} ms");
        Console.WriteLine($"{frames.Count} frames with six fighters: mean {frames.Average():0.00} ms, "
            + $"median {At(frames, 0.5):0.00} ms, 99 of 100 below {At(frames, 0.99):0.00} ms");
        return Math.Max(wayIn, wayBack) <= LongestWayMilliseconds && At(frames, 0.99) <= MostWorkMilliseconds;
    }

    /// <summary>
    /// Sorts, then cuts the index down: 7 values at 0.5 give index 3, the fourth smallest. The list
    /// must not be empty, and the share must stay below 1.
    /// </summary>
    private static double At(List<double> values, double share) => values.Order().ElementAt((int)(values.Count * share));

    /// <summary>Everybody is kept alive for half a minute, and then the enemies fall.</summary>
    private static void Fight(Rig rig, List<double> frames)
    {
        var combat = rig.Combat();
        for (int frame = 0; frame < 30 * 60; frame++)
        {
            // Refilled before each step, so that the number of fighters stays the same while
            // frames are timed.
            combat.Participants.ForEach(fighter => fighter.Health = int.MaxValue);
            if (frame % 20 == 0 && rig.ActionSlots().FindLast(slot => slot.ViewModel.IsActive) is { } slot)
                rig.World.Input.Tap(((RectTransform)slot.Transform).ScreenRect.Center);

            long start = Stopwatch.GetTimestamp();
            rig.Step();
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        // From here on, no frame is timed.
        combat.AliveEnemies.ForEach(enemy => enemy.Health = 0);
        rig.PlayUntil(() => combat.BattleEnded);
    }
}
