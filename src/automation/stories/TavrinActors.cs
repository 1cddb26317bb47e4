using UIAutomation.Engine3d.TestModule.Core;
using UIAutomation.Screenplay;

namespace UIAutomation.TestModule;

/// <summary>The cast of the game's own stories.</summary>
public static class TavrinActors
{
    private const string PlayerName = "Robin";

    /// <summary>The same actor at every call, who plays through the shared driver.</summary>
    public static Actor Player => Actor.Named(PlayerName).Can(PlayTheGame.With(
        EngineDriverManager.GetDriver() ?? throw new InvalidOperationException("The agent has not connected yet.")));
}

/// <summary>A story about the player.</summary>
public abstract class PlayerStory : Story
{
    protected Actor Player { get; } = TavrinActors.Player;

    public override Actor GetActor() => Player;
}
