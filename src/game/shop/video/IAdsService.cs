using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Services;

/// <summary>Shows the videos for which the player gets a paid action for free.</summary>
public interface IAdsService
{
    void Initialize();

    bool HasAddAvailable(string zone);

    /// <summary>A video that is watched to its end counts as one free use. Without a video neither callback runs.</summary>
    void ShowAdd(Action success, Action fail, FreemiumType type);
}
