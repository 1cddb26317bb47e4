namespace ORV.Server;

/// <summary>The stages hold what their scripts count on, and the story cannot be met out of order.</summary>
internal sealed class StoryCheck : IDesignCheck
{
    private const int Stars = 3;
    private const int CourtsOfAGate = 3;

    /// <summary>The client finds a stage's teaser by rounding the stars off the story progress.</summary>
    private const int ProgressStep = 10;

    /// <summary>Each later stage's lines take the earlier one's for granted, or its champion is the earlier one's.</summary>
    private static readonly (int Earlier, int Later)[] Order =
        [(30, 3), (14, 164), (36, 20), (20, 26), (26, 27), (26, 37), (37, 33)];

    public IEnumerable<string> FindProblems(DesignFiles files) =>
    [
        .. from content in files.StageContents
           join stage in files.Stages on content.Id equals stage.id
           where content.MostStars != (stage.type == StageDefinition.Type.CAMP
               || stage.id == GameDesign.OpeningStageId ? 0 : Stars)
           select $"Stage {content.Id} offers {content.MostStars} stars, its script's included.",
        .. from content in files.StageContents
           where content.StoryProgress % ProgressStep > 0
           select $"The story progress of stage {content.Id} leaves no room for its stars.",
        .. from stage in files.Stages
           join content in files.StageContents on stage.id equals content.Id
           where stage.coop_only && content.EnemyGroups.Count != CourtsOfAGate
           select $"Stage {stage.id} needs one group for each of its {CourtsOfAGate} gates.",
        .. from pair in Order
           where FindReachable(files, without: pair.Earlier).Contains(pair.Later)
           select $"Stage {pair.Later} can be reached before stage {pair.Earlier}.",
    ];

    private static HashSet<int> FindReachable(DesignFiles files, int without)
    {
        HashSet<int> reached = [GameDesign.CampStageId];
        Queue<int> open = new(reached);
        while (open.TryDequeue(out int id))
        {
            foreach (int next in files.Stages.Find(stage => stage.id == id)?.connections ?? [])
            {
                if (next != without && reached.Add(next))
                    open.Enqueue(next);
            }
        }

        return reached;
    }
}
