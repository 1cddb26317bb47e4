namespace ORV.Services;

/// <summary>The player's account with the platform's game services. A desktop has none, so signing in fails at once.</summary>
public class GameCenterService
{
    public virtual void Authenticate(Action<bool>? callback) => callback?.Invoke(false);

    /// <summary>Reaches a player who is signed in, and so nobody on a desktop.</summary>
    public virtual void PublishAchievementProgress(QuestModel achievement)
    {
    }
}
