/*
 * Times one scene after another through LandscapeBenchmark's own measurement and passes only if
 * each one's waited time keeps within that benchmark's limit.
 */
using ORV.Samples;

namespace Bench;

/// <summary>The scenes of the story are as smooth as any stage, also where most stands in them.</summary>
internal sealed class TalesBenchmark : IBenchmark
{
    private static readonly (int StageId, int Scene)[] Scenes =
    [
        (7, 0), (38, 0), (14, 0), (36, 0), (20, 0), (20, 1), (26, 0), (26, 1), (37, 0), (33, 0),
        (164, 0), (21, 0), (27, 0), (32, 0),
    ];

    public string Name => "tales";

    public bool Run()
    {
        bool isMet = true;
        foreach (var (stageId, scene) in Scenes)
        {
            var frame = LandscapeBenchmark.TimeStage(new StageVisit(stageId), scene).Frame;
            Console.WriteLine($"stage {stageId}, scene {scene}: a frame {frame}");
            // Gathered with &= instead of an early return, so that one slow scene fails the run
            // but the rest are still timed and printed.
            isMet &= frame.Waited <= LandscapeBenchmark.MostFrameMilliseconds;
        }
        Console.WriteLine($"(at most {LandscapeBenchmark.MostFrameMilliseconds:F1} ms)");
        return isMet;
    }
}
