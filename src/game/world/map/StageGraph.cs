namespace ORV.Views;

/// <summary>The way between two stages, whichever end it is seen from.</summary>
public sealed record WorldMapPath(StageDefinitionModel Start, StageDefinitionModel Target)
{
    public string Key => $"path_{Math.Min(Start.StageId, Target.StageId)}_{Math.Max(Start.StageId, Target.StageId)}";
}

/// <summary>The part of the island that the player knows: where they have been, and where they can go from there.</summary>
public sealed class StageGraph
{
    public List<StageDefinitionModel> VisitedStages { get; } = [];

    public List<StageDefinitionModel> UnexploredStages { get; } = [];

    public List<WorldMapPath> VisitedPaths { get; } = [];

    public List<WorldMapPath> UnexploredPaths { get; } = [];

    /// <summary>Where the story goes on.</summary>
    public StageDefinitionModel? NextStory { get; set; }

    /// <summary>The stage to play next on the way there.</summary>
    public StageDefinitionModel? NextStop { get; set; }

    /// <summary>Where the story goes on, while no path leads there yet.</summary>
    public StageDefinitionModel? Teaser => NextStory is { } story && !UnexploredStages.Contains(story) ? story : null;
}
