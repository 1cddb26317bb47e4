using ORV.Common.Views.IslandMap;

namespace ORV.SceneStates;

/// <summary>How far the story has moved since the player last saw the island map.</summary>
public sealed record IslandMapVisit(int LastStoryProgress, int CurrentStoryProgress)
{
    /// <summary>From here on the player has the diary.</summary>
    public const int ProgressForDiary = 1500;

    /// <summary>By then the map's own script has shown all that it has to show.</summary>
    public const int ProgressWhenShown = 2000;

    public List<CloudGenerator> CloudsPendingForFading { get; } = [];

    /// <summary>What the last stage has changed about the island, to appear before the player.</summary>
    public List<StoryLandmark> NewLandmarks { get; } = [];
}
