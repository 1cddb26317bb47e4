namespace ORV.Models;

/// <summary>Where the player has been on the island, and where they stand.</summary>
public sealed class JourneyModel : IModel
{
    public int CurrentJourneyPoints { get; set; }
    public int CurrentStageId { get; set; }

    /// <summary>The points before the last gain.</summary>
    public int LastJourneyPoints { get; set; }
    public List<VisitedStageModel> VisitedStages { get; set; } = [];

    public VisitedStageModel? GetStageById(int stageId) => VisitedStages.Find(stage => stage.StageDefinition == stageId);

    public bool IsStageVisited(int stageId) => GetStageById(stageId) is not null;

    public int GetStarsForStage(int stageId) => GetStageById(stageId)?.Stars ?? 0;

    public int CalculatePlayerStars() => VisitedStages.Sum(stage => stage.Stars);
}

/// <summary>A stage that has been played, and its stars.</summary>
public sealed class VisitedStageModel : IModel
{
    /// <summary>The id of the node.</summary>
    public int StageDefinition { get; set; }
    public int Stars { get; set; }
}
