using System.Globalization;
using ORV.Extensions;
using ORV.Managers;
using ORV.Messaging;
using ORV.Models;
using ORV.Notification;
using ORV.Signals;
using ORV.Tools;

namespace ORV.Services;

/// <summary>The water that can be fetched for free during fixed windows of each day, once in each.</summary>
/// <remarks>So far it only tells and reminds of them; fetching comes with the screen of the daily rewards.</remarks>
public class FreeDailyWaterService(
    ModelCache modelCache,
    ORVMessageBroker broker,
    TimeManager timeManager,
    UpdateManager updateManager,
    NotificationScheduler notifications) : IInitializable
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    private TimeSpan[]? _times;
    private bool _isClaimable;

    /// <summary>When the windows open, on the player's clock.</summary>
    private ReadOnlySpan<TimeSpan> Times =>
        _times ??= [.. Balancing.FreeDailyWaterTimestamps.Select(time => TimeSpan.Parse(time, CultureInfo.InvariantCulture))];

    private TimeSpan Interval => TimeSpan.FromSeconds(Balancing.FreeDailyWaterInterval);

    private BalancingModel Balancing => modelCache.Get<BalancingModel>();

    private CharacterModel Character => modelCache.Get<CharacterModel>();

    private DateTime Now => timeManager.GetCurrentClientTime();

    public void Initialize() => broker.Sub<BalancingModel>(OnBalancingModelChanged);

    public bool IsFreeWaterClaimable()
    {
        foreach (var begin in Times)
        {
            if (IsClaimable(begin))
                return true;
        }

        return false;
    }

    /// <summary>From now on, a window that opens or closes is announced.</summary>
    public void SubscribeToOneSecondTick() => updateManager.Subscribe(ManagedUpdate, TriggerType.OncePerSecondRealTime);

    public void UnsubscribeFromOneSecondTick() => updateManager.Unsubscribe(ManagedUpdate, TriggerType.OncePerSecondRealTime);

    public void RescheduleNotifications()
    {
        var now = timeManager.GetCurrentServerTime();
        for (int index = 0; index < Times.Length; index++)
            notifications.Reschedule(GameNotifications.FreeDailyWater(index, (int)UntilNext(Times[index], now).TotalSeconds));
    }

    private bool IsClaimable(TimeSpan begin) => Now.TimeOfDay.IsBetween(begin, begin + Interval) && !WasClaimedToday(begin);

    /// <summary>Only the latest claim is known.</summary>
    private bool WasClaimedToday(TimeSpan begin) =>
        (TimeUtils.FromUnixTime(Character.LastFreeDailyWaterClaim) - Now.Date).IsBetween(begin, begin + Interval);

    private static TimeSpan UntilNext(TimeSpan timeOfDay, DateTime now) =>
        (timeOfDay < now.TimeOfDay ? timeOfDay + Day : timeOfDay) - now.TimeOfDay;

    private void OnBalancingModelChanged(BalancingModel model)
    {
        _times = null;
        RescheduleNotifications();
    }

    private void ManagedUpdate(float elapsed)
    {
        if (IsFreeWaterClaimable() == _isClaimable)
            return;

        _isClaimable = !_isClaimable;
        broker.Pub(new FreeDailyWaterChangedMessage());
    }
}
