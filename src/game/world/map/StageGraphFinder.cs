/*
 * Builds the map's graph afresh on each call of Find, with journey and character read from the
 * cache when needed. It goes through the visited stages and sorts their connections by whether the
 * far end has been visited too. Only then does it pick the story's next stage and search back from
 * it, since that search needs the finished list of unexplored stages.
 */
namespace ORV.Views;

/// <summary>Works out from the player's journey which stages and paths the map shows.</summary>
public sealed class StageGraphFinder(
    ModelCache modelCache,
    IslandMapService islandMapService,
    StageService stageService,
    ResourceLinkingService resourceLinkingService,
    FeatureFlagService featureFlagService)
{
    private List<StageDefinitionModel> AllStages => modelCache.Get<IslandModel>().AllStages;

    private int StoryProgress => modelCache.Get<CharacterModel>().StoryProgress;

    private int CurrentStageId => islandMapService.GetCurrentStage(modelCache.Get<JourneyModel>());

    public StageGraph Find()
    {
        var graph = new StageGraph();

        // Until the camp's part of the story is told, there is nowhere else to go.
        if (islandMapService.GetCampStageDefinition() is { } camp && camp.StageId == CurrentStageId && IsStoryAhead(camp))
        {
            // The camp stands alone here, without paths, NextStory or NextStop, so there is no
            // teaser either.
            graph.UnexploredStages.Add(camp);
            return graph;
        }

        foreach (var stage in AllStages.Where(stage => IsVisited(stage) && !IsSwitchedOff(stage) && !HasVanished(stage)))
        {
            // A stage that hides once completed gets this far only while the player is on it: it
            // is not listed, yet its paths still lead on.
            if (!stageService.IsStageHiddenWhenCompleted(stage))
                graph.VisitedStages.Add(stage);
            FindConnections(stage, graph);
        }

        graph.NextStory = FindNextStoryTeaserStage();
        graph.NextStop = FindStopTowards(graph.NextStory, graph.UnexploredStages);
        return graph;
    }

    /// <summary>Of the stages that the player can enter next, the one with the fewest stages between it and the goal.</summary>
    private StageDefinitionModel? FindStopTowards(StageDefinitionModel? goal, List<StageDefinitionModel> entries)
    {
        HashSet<StageDefinitionModel> seen = [];
        List<StageDefinitionModel> ring = goal is null ? [] : [goal];
        // Searches outward from the goal ring by ring, so the first hit is the nearest. If goal G
        // is linked to entry A, the rings are [G], then [A], and A is returned. Without a goal, or
        // a way through unvisited stages, the result is null.
        while (ring.Count > 0)
        {
            if (ring.Find(entries.Contains) is { } stop)
                return stop;

            // Two linked stages would otherwise bring each other back into the ring, and the loop
            // might not end.
            seen.UnionWith(ring);
            ring = [.. ring.SelectMany(stage => stage.ConnectedNodes).Select(islandMapService.GetStageDefinition)
                .OfType<StageDefinitionModel>().Where(stage => !IsVisited(stage) && !IsSwitchedOff(stage)).Except(seen)];
        }

        return null;
    }

    private void FindConnections(StageDefinitionModel start, StageGraph graph)
    {
        foreach (int id in start.ConnectedNodes)
        {
            if (islandMapService.GetStageDefinition(id) is not { } target)
                LoggingService.LogError("Backend send a connection without a stage");
            else if (!IsSwitchedOff(target) && islandMapService.IsUnlocked(target.ClientVersion))
                AddPath(new WorldMapPath(start, target), graph);
        }
    }

    private void AddPath(WorldMapPath path, StageGraph graph)
    {
        if (!IsVisited(path.Target))
        {
            graph.UnexploredPaths.Add(path);
            if (!graph.UnexploredStages.Contains(path.Target))
                graph.UnexploredStages.Add(path.Target);
        }
        else if (!HasVanished(path.Target) && !graph.VisitedPaths.Exists(known => known.Key == path.Key))
        {
            // Such a path is met from both ends, but its key puts the smaller id first: 3 to 7 and
            // 7 to 3 are both path_3_7, and the second is dropped.
            graph.VisitedPaths.Add(path);
        }
    }

    /// <summary>
    /// At progress 4, story stages at 3, 5 and 8 give the one at 5; null if none lies ahead.
    /// </summary>
    private StageDefinitionModel? FindNextStoryTeaserStage() => AllStages
        .Where(stage => stage.Type == Proto.StageDefinition.Type.STORY && !IsVisited(stage) && IsStoryAhead(stage))
        .MinBy(StoryProgressOf);

    private bool IsVisited(StageDefinitionModel stage) => islandMapService.IsStageVisited(stage.StageId);

    private bool IsSwitchedOff(StageDefinitionModel stage) =>
        !string.IsNullOrEmpty(stage.FeatureFlag) && !featureFlagService.IsEnabled(stage.FeatureFlag);

    /// <summary>A stage that is played only once takes its paths along when the player has left it.</summary>
    private bool HasVanished(StageDefinitionModel visited) =>
        stageService.IsStageHiddenWhenCompleted(visited) && visited.StageId != CurrentStageId;

    private bool IsStoryAhead(StageDefinitionModel stage) => StoryProgressOf(stage) > StoryProgress;

    /// <summary>
    /// A stage without a resource link gets -1, which is not ahead of any progress from zero up.
    /// </summary>
    private int StoryProgressOf(StageDefinitionModel stage) =>
        resourceLinkingService.GetStageResourceLink(stage.StageId)?.StoryStageProgress ?? -1;
}
