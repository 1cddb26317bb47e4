namespace ORV.Views;

/// <summary>The popup that holds the game. Only its data exists so far.</summary>
public class PausePopupView : Component
{
    /// <summary>Where the game was when it was paused.</summary>
    public sealed record PausePopupData(bool IsInCombat);
}
