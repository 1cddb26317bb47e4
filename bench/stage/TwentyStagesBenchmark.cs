using ORV.Messaging;
using ORV.Tests;
using SceneEngine.Window;

namespace Bench;

/// <summary>Plays twenty stages in a row, and compares what the last leaves behind with what the second did.</summary>
internal sealed class TwentyStagesBenchmark : IBenchmark
{
    private const int Visits = 20;
    private const int StageId = 3;
    private const double MostHeapGrowthInMebibytes = 2;
    private const int FramesForTheWindowToTidyUp = 60;

    public string Name => "twenty";

    public bool Run()
    {
        using var rig = new Rig();
        using var window = new GameWindow(rig.World, new WindowSettings { LimitsFrameRate = false, PaintsEachFrame = false });
        rig.Start().Cheat("water_add", ("amount", 100));

        List<Leftovers> left = [];
        for (int visit = 1; visit <= Visits; visit++)
        {
            Play(rig, window);
            left.Add(Count(rig, window));
            Console.WriteLine($"after {visit,2}: {left[^1]}");
        }

        var (second, last) = (left[1], left[^1]);
        Console.WriteLine($"(no more of anything than after the second; the heap within {MostHeapGrowthInMebibytes} MiB)");
        return last.Objects <= second.Objects && last.Subscriptions <= second.Subscriptions
            && last.WindowResources <= second.WindowResources
            && last.HeapMebibytes <= second.HeapMebibytes + MostHeapGrowthInMebibytes;
    }

    /// <summary>The enemies are there but never attack, so that each visit takes the same course.</summary>
    private static void Play(Rig rig, GameWindow window)
    {
        rig.EntersStage(StageId);
        rig.World.Scenes.FindComponents<ORV.Game.NPC.EnemyNpcBehaviour>().ForEach(enemy => enemy.CombatRange = -1);
        rig.Player.Uses("poi_palm");
        window.CaptureScreen();
        rig.Taps(InAStage.MapButton);
        rig.Sees(InAStage.GiveUp);
        window.CaptureScreen();
        rig.Taps(Element.Widget("MiniMapPopup", "close_btn"));
        rig.Player.FinishesStage();
    }

    private static Leftovers Count(Rig rig, GameWindow window)
    {
        rig.Line.Forget();
        window.CaptureScreen();
        double heap = GC.GetTotalMemory(forceFullCollection: true) / (double)(1 << 20);
        for (int frame = 0; frame < FramesForTheWindowToTidyUp; frame++)
            window.RunFrame(TestGame.FrameSeconds);

        // The rig plays with a finger. Where a mouse rests, windows that have only just come up take no press.
        rig.World.Input.Hover(null);
        return new Leftovers(
            rig.World.Scenes.Roots().Sum(root => root.SelfAndDescendants(includeInactive: true).Count()),
            rig.Get<ORVMessageBroker>().GetSubscriptionCount(),
            window.ResourceCount,
            Math.Round(heap, 1));
    }

    private sealed record Leftovers(int Objects, int Subscriptions, int WindowResources, double HeapMebibytes);
}
