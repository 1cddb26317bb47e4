/*
 * Builds the details of each kind of reminder, with delays in seconds and translation keys in
 * place of texts. Nothing is scheduled here: NotificationScheduler records the keys, translates
 * them and hands the result to the device. The id decides what a reminder replaces, so a fixed id
 * stands for one pending reminder when it is rescheduled.
 */
using Com.Quillmoor.Core.Engine.Notifications;

namespace ORV.Notification;

/// <summary>The reminders that the game leaves with the device. Their texts are keys until they are scheduled.</summary>
public static class GameNotifications
{
    /// <summary>
    /// Public because the scheduler also looks for these two ids when another account logs in.
    /// </summary>
    public const string JobFinishedId = "JobFinished";
    public const string WaterRefilledId = "WaterRefilled";

    private const int SecondsPerDay = 24 * 60 * 60;
    private const int NewQuestsSecondOfDay = 8 * 60 * 60;

    public static LocalNotificationDetails JobFinished(int delay) =>
        Create(JobFinishedId, "Notification.Job", "Notification.JobFinished", delay);

    /// <summary>Due at the next eight in the morning; at eight sharp, that is tomorrow.</summary>
    public static LocalNotificationDetails NewQuests(TimeSpan timeOfDay)
    {
        // Eight o'clock is second 28800. At 07:00 that leaves 3600 seconds. At 22:00 the
        // difference is -50400, and a day added makes 36000, or ten hours. The cast drops
        // fractions of a second.
        double left = NewQuestsSecondOfDay - timeOfDay.TotalSeconds;
        return Create("NewQuests", "Notification.Quest", "Notification.NewQuests", (int)(left > 0 ? left : left + SecondsPerDay));
    }

    public static LocalNotificationDetails WaterRefilled(int delay) =>
        Create(WaterRefilledId, "Notification.Water", "Notification.WaterRefilled", delay);

    /// <summary>
    /// The index becomes part of the id, so several of these can wait side by side without
    /// replacing one another.
    /// </summary>
    public static LocalNotificationDetails FreeDailyWater(int index, int delay) =>
        Create($"FreeDailyWater_{index}", "Notification.FreeWaterHead", "Notification.FreeWaterBody", delay);

    public static LocalNotificationDetails Absent2Days() =>
        Create("Absent2Days", "Notification.Absent", "Notification.Absent2Days", 2 * SecondsPerDay);

    public static LocalNotificationDetails Absent7Days() =>
        Create("Absent7Days", "Notification.Absent", "Notification.Absent7Days", 7 * SecondsPerDay);

    public static LocalNotificationDetails Create(string id, string titleKey, string textKey, int delay) => new()
    {
        NotificationId = id,
        ContentTitle = titleKey,
        ContentLine1 = textKey,
        Delay = delay,
        AndroidShowNotificationWhileInForeground = false,
    };
}
