using System.Globalization;
using ORV.Managers;
using ORV.Messaging;
using ORV.Models;
using ORV.Notification;

namespace ORV.Services;

/// <summary>The water that can be fetched for free at fixed times of the day. So far it only reminds the player of them.</summary>
public class FreeDailyWaterService(
    ModelCache modelCache,
    ORVMessageBroker broker,
    TimeManager timeManager,
    NotificationScheduler notifications) : IInitializable
{
    public void Initialize() => broker.Sub<BalancingModel>(_ => RescheduleNotifications());

    public void RescheduleNotifications()
    {
        var now = timeManager.GetCurrentServerTime();
        foreach (var (index, timeOfDay) in modelCache.Get<BalancingModel>().FreeDailyWaterTimestamps.Index())
        {
            var next = now.Date + TimeSpan.Parse(timeOfDay, CultureInfo.InvariantCulture);
            if (next < now)
                next = next.AddDays(1);
            notifications.Reschedule(GameNotifications.FreeDailyWater(index, (int)(next - now).TotalSeconds));
        }
    }
}
