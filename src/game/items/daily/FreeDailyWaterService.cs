using ORV.Notification;
using ORV.Rules;
using ORV.Tools;

namespace ORV.Services;

/// <summary>The water that can be fetched for free during fixed windows of each day, once in each.</summary>
/// <remarks>Windows and reminders go by the player's clock. When water was claimed is kept in the server's time.</remarks>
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
    private int _zoneOfReminders;

    /// <summary>When the windows open, on the player's clock.</summary>
    private ReadOnlySpan<TimeSpan> Times =>
        _times ??= [.. Balancing.FreeDailyWaterTimestamps.Select(WaterRules.ParseTimeOfDay)];

    private TimeSpan Interval => TimeSpan.FromSeconds(Balancing.FreeDailyWaterInterval);

    private BalancingModel Balancing => modelCache.Get<BalancingModel>();

    private CharacterModel Character => modelCache.Get<CharacterModel>();

    private DateTime Now => timeManager.GetCurrentClientTime();

    private DateTime LastClaim =>
        TimeUtils.FromUnixTime(Character.LastFreeDailyWaterClaim).AddHours(timeManager.GetTimezone());

    public void Initialize()
    {
        broker.Sub<BalancingModel>(OnBalancingModelChanged);

        // Reminders that are switched off are taken back, and have to be left anew.
        broker.Sub<SettingsConfigurationModel>(_ => RescheduleNotifications());
        broker.Sub<CharacterModel>(OnCharacterChanged);
    }

    public bool HasFreeDailyWaterTimes() => !Times.IsEmpty;

    public bool IsFreeWaterClaimable() => FindNextWindow().Opens <= Now;

    /// <summary>The water comes at once, also above the barrel's limit.</summary>
    public bool ClaimFreeWater()
    {
        if (!HasFreeDailyWaterTimes())
        {
            LoggingService.LogError("Trying to claim free water but there are no times for collecting free daily water "
                + "defined in the balancing model.");
        }

        if (!IsFreeWaterClaimable())
            return false;

        Character.LastFreeDailyWaterClaim = timeManager.GetCurrentServerTimeLong();
        Character.Water += Balancing.FreeDailyWaterAmount;
        broker.Pub(Character);
        broker.Pub(RequestMapping.characterClaimFreeDailyWater());
        return true;
    }

    /// <summary>The time of day at which the window opens that is to be claimed next; it may be open now.</summary>
    public TimeSpan GetNextFreeWaterTimeStamp()
    {
        if (HasFreeDailyWaterTimes())
            return Times[FindNextWindow().Index];

        LoggingService.LogError("Trying to access free daily water times but the BalancingModel doesn't contain any timers.");
        return TimeSpan.Zero;
    }

    /// <summary>How long the open window lasts; zero when there is nothing to claim.</summary>
    public TimeSpan GetExpirationTime() =>
        IsFreeWaterClaimable() ? GetNextFreeWaterTimeStamp() + Interval - Now.TimeOfDay : TimeSpan.Zero;

    public TimeSpan GetTimeUntilAvailable() =>
        HasFreeDailyWaterTimes() ? TimeUtils.GetPositiveTimeSpan(Now, FindNextWindow().Opens) : TimeSpan.Zero;

    /// <summary>How much of the wait between the last window and the next one is over.</summary>
    public void GetProgress(out float fraction, out TimeSpan timeLeft)
    {
        (fraction, timeLeft) = (0, GetTimeUntilAvailable());
        if (!HasFreeDailyWaterTimes())
            return;

        int next = FindNextWindow().Index;
        var wait = (next > 0 ? Times[next] - Times[next - 1] : Times[0] + Day - Times[^1]) - Interval;

        // Where one window follows the other at once, only those wait who have claimed.
        if (wait <= TimeSpan.Zero)
            wait = Interval;
        fraction = timeLeft == TimeSpan.Zero ? 1 : (float)Math.Clamp(1 - timeLeft / wait, 0, 1);
    }

    /// <summary>From now on, a window that opens or closes is announced.</summary>
    public void SubscribeToOneSecondTick() => updateManager.Subscribe(ManagedUpdate, TriggerType.OncePerSecondRealTime);

    public void UnsubscribeFromOneSecondTick() => updateManager.Unsubscribe(ManagedUpdate, TriggerType.OncePerSecondRealTime);

    public void RescheduleNotifications()
    {
        var now = Now;
        _zoneOfReminders = timeManager.GetTimezone();
        notifications.Reschedule(Times.ToArray().Select((time, index) =>
            GameNotifications.FreeDailyWater(index, (int)UntilNext(time, now).TotalSeconds)));
    }

    private (int Index, DateTime Opens) FindNextWindow() => WaterRules.FindNextFreeWater(Balancing, Now, LastClaim);

    private static TimeSpan UntilNext(TimeSpan timeOfDay, DateTime now) =>
        (timeOfDay < now.TimeOfDay ? timeOfDay + Day : timeOfDay) - now.TimeOfDay;

    /// <summary>The first reminders are left before the login, and only that tells the player's time zone.</summary>
    private void OnCharacterChanged(CharacterModel character)
    {
        if (character.Timezone != _zoneOfReminders)
            RescheduleNotifications();
    }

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
