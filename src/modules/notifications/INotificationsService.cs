namespace Com.Quillmoor.Core.Engine.Notifications;

public delegate void OnServiceEnabledEvent(DeviceNotificationSettings settings, string? deviceToken);

public delegate void OnServiceDisabledEvent(NotificationsDisabledReasons reasons);

public delegate void OnNotificationReceived(string? notificationId, string? userData);

public delegate void OnDeviceSettingsUpdatedEvent(DeviceNotificationSettings settings);

/// <summary>Messages that the device shows to the player at a later time.</summary>
public interface INotificationsService
{
    event OnServiceEnabledEvent? OnSystemEnabled;

    event OnServiceDisabledEvent? OnSystemDisabled;

    event OnNotificationReceived? OnNotificationReceivedInForeground;

    event OnNotificationReceived? OnOpenFromNotification;

    event OnDeviceSettingsUpdatedEvent? OnDeviceSettingsUpdated;

    DeviceNotificationSettings? RequestedSettings { get; }

    int BadgeNumber { get; set; }

    string? DeviceToken { get; }

    /// <summary>The notification that brought the player here; forgotten when the player leaves.</summary>
    NotificationRecievedInfo? OpenedFromNotification { get; }

    NotificationsManager NotificationsManager { get; }

    /// <summary>Asks for everything, push messages included.</summary>
    void Enable();

    void EnableLocalOnly();

    /// <summary>
    /// The answer is <see cref="OnSystemEnabled"/> or <see cref="OnSystemDisabled"/>, perhaps within this call.
    /// </summary>
    void Enable(DeviceNotificationSettings settings);

    void RequestSettings();

    /// <summary>Does nothing until the service is enabled.</summary>
    void ScheduleLocalNotification(LocalNotificationDetails? details);

    void CancelLocalNotification(string notificationId);
}
