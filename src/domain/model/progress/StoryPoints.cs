namespace ORV.Models;

/// <summary>How far the story is, as <see cref="CharacterModel.StoryProgress"/> counts, when something new begins.</summary>
public static class StoryPoints
{
    /// <summary>The first visit to the camp is over, and the Lookout opens.</summary>
    public const int AfterCamp = 1000;

    /// <summary>The player has the diary.</summary>
    public const int AfterLookout = 1500;

    /// <summary>The map's own script has shown all that it has to show.</summary>
    public const int AfterMapLessons = 2000;

    public const int ForErrands = 3000;

    public const int AtTheEnd = 6000;
}
