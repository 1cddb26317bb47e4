using ORV.Common.Views.IslandMap;

namespace ORV.SceneStates;

/// <summary>How far the story has moved since the player last saw the island map.</summary>
public sealed record IslandMapVisit(int LastStoryProgress, int CurrentStoryProgress)
{
    public List<CloudGenerator> CloudsPendingForFading { get; } = [];

    /// <summary>What the last stage has changed about the island, to appear before the player.</summary>
    public List<StoryLandmark> NewLandmarks { get; } = [];
}
