namespace ORV.Managers;

/// <summary>The names of the factors whose product is the engine's time scale; each is set and ended on its own.</summary>
public static class TimeFactors
{
    /// <summary>Zero from the pause of one game state until the next one resumes.</summary>
    public const string StatePause = "state pause";

    /// <summary>Zero while the pause popup holds the game; the popup ends it when it closes.</summary>
    public const string PausePopup = "pause popup";

    /// <summary>Zero while a question lies over the pause popup, whose own hold ends as it is covered.</summary>
    public const string Question = "question";

    public const string Speed = "speed";
    public const string HitStop = "hit stop";
    public const string SlowMotion = "slow motion";
}
