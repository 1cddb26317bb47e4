namespace ORV.Objectives.Notifications;

/// <summary>Shows the news of objectives as banners, one at a time. It is not built yet, so none ever waits.</summary>
public class NotificationManager
{
    public virtual bool HasPending(int objectiveIndex) => false;
}
