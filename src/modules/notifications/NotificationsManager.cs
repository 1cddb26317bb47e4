/*
 * Keeps scheduled notifications in a list, in the order they were added, so that their details can
 * be looked up by id.
 */
namespace Com.Quillmoor.Core.Engine.Notifications;

/// <summary>The notifications that were scheduled in this run, cancelled ones included.</summary>
public sealed class NotificationsManager
{
    private readonly List<LocalNotificationDetails> _plannedNotifications = [];

    public void AddNotificationDetails(LocalNotificationDetails details) => _plannedNotifications.Add(details);

    public void RemoveNotificationDetails(LocalNotificationDetails details) => _plannedNotifications.Remove(details);

    /// <summary>
    /// Gives the first match, so of two entries with one id the older is found; null if there is
    /// none.
    /// </summary>
    public LocalNotificationDetails? GetNotifcation(string id) =>
        _plannedNotifications.Find(details => details.NotificationId == id);
}
