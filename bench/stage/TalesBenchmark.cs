using ORV.Samples;

namespace Bench;

/// <summary>No scene of the story costs more to draw, at its densest place, than the largest generated stage.</summary>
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
        var largest = LandscapeBenchmark.Visits.Select(visit => LandscapeBenchmark.TimeStage(visit).Frame)
            .MaxBy(cost => cost.Processor);
        Console.WriteLine($"the largest generated stage: a frame {largest}");

        bool isMet = true;
        foreach (var (stageId, scene) in Scenes)
        {
            var frame = LandscapeBenchmark.TimeStage(new StageVisit(stageId), scene).Frame;
            Console.WriteLine($"stage {stageId}, scene {scene}: a frame {frame}");
            isMet &= frame.Processor <= largest.Processor;
        }
        return isMet;
    }
}
