using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Keeps the record of the player's travels: where they stand, their best stars, and their journey points.</summary>
public class JourneyService(BalancingService balancingService, ORVMessageBroker messageBroker, ModelCache modelCache)
{
    private const int MilestonesShown = 3;

    private JourneyModel Journey => modelCache.Get<JourneyModel>();

    public virtual void SetCurrentStage(int stageId)
    {
        Journey.CurrentStageId = stageId;
        messageBroker.Pub(Journey);
    }

    /// <summary>A stage keeps its best result.</summary>
    public virtual void SetStageVisited(int stageId, int stars)
    {
        if (Journey.GetStageById(stageId) is { } visit)
            visit.Stars = Math.Max(visit.Stars, stars);
        else
            Journey.VisitedStages.Add(new VisitedStageModel { StageDefinition = stageId, Stars = stars });
        messageBroker.Pub(Journey);
    }

    /// <summary>Data that is missing is logged and costs the points, but never the end of the stage.</summary>
    public virtual void GainJourneyPoints(int stageId, int objectivesCompleted) => LoggingService.LogFailureOf(() =>
    {
        var stage = modelCache.Get<IslandModel>().GetStageDefinition(stageId)
            ?? throw new KeyNotFoundException($"The island has no stage {stageId}.");
        int waterCosts = balancingService.GetRegionDefinition(stage.Region).WaterCosts;
        int gain = Maths.FloorToInt(waterCosts * balancingService.GetJourneyPointsMultiplier(objectivesCompleted));

        Journey.LastJourneyPoints = Journey.CurrentJourneyPoints;
        Journey.CurrentJourneyPoints += gain;
        messageBroker.Pub(Journey);
    });

    public int GetJourneyPoints() => Journey.CurrentJourneyPoints;

    /// <summary>The index of the last milestone reached; never the final one, so that there always is a next.</summary>
    public int FindMilestone(int points, List<JourneyMilestoneDefinitionModel> sortedMilestones)
    {
        int next = 1;
        while (next < sortedMilestones.Count - 1 && sortedMilestones[next].JourneyPointCost <= points)
            next++;
        return next - 1;
    }

    public bool NewMileStoneUnlocked(int lastPoints, int currentPoints)
    {
        var milestones = balancingService.GetAllMilestoneDefinitions();
        return FindMilestone(currentPoints, milestones) > FindMilestone(lastPoints, milestones);
    }

    /// <summary>The milestone reached and the two after it; before the first one, only the first two.</summary>
    public List<JourneyMilestoneDefinitionModel> CalculateSurroundingMilestones(int currentPoints)
    {
        var milestones = balancingService.GetAllMilestoneDefinitions();
        if (milestones.Count == 0 || currentPoints < milestones[0].JourneyPointCost)
            return [.. milestones.Take(MilestonesShown - 1)];

        int first = Math.Min(FindMilestone(currentPoints, milestones), milestones.Count - MilestonesShown);
        return [.. milestones.Skip(first).Take(MilestonesShown)];
    }
}
