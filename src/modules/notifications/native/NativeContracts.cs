namespace Com.Quillmoor.Core.Engine.Notifications.Native;

public delegate void OnRegistrationSuccedEvent(string token);

public delegate void OnRegistrationFailEvent(NotificationsDisabledReasons reasons);

public delegate void OnNotificationSettingsRecievedEvent(DeviceNotificationSettings settings);

public delegate void OnNotificationReceivedEvent(string? notificationId, string? userData);

/// <summary>What can be asked of the device.</summary>
public interface INativeMethods
{
    int BadgeNumber { get; set; }

    void RequestPermissionForLocalNotifications();

    void ScheduleLocalNotification(LocalNotificationDetails details);

    void CancelLocalNotification(string notificationId);

    void RequestDeviceSettings();

    void RegisterForRemoteNotifications();

    void SetAppIsInBackground(bool value);
}

/// <summary>Calls one platform, which answers by messages to the listener.</summary>
public interface INativeWrapper : INativeMethods
{
    void SetListener(GameObject listener);
}

/// <summary>Calls the device and gives its answers as events.</summary>
public interface INativeBridge : INativeMethods
{
    event OnRegistrationSuccedEvent? OnRegistrationSucceeded;

    event OnRegistrationFailEvent? OnRegistrationFailed;

    event OnNotificationSettingsRecievedEvent? OnNotificationSettingsRegistered;

    event OnNotificationSettingsRecievedEvent? OnNotificationSettingsRecieved;

    event OnNotificationReceivedEvent? OnNotificationReceivedInForeground;

    event OnNotificationReceivedEvent? OnOpenFromNotification;

    void Init();
}

/// <summary>The names of the messages that the bridge receives.</summary>
public static class NotificationExposedApi
{
    public const string PermissionForNotificationsReceived = nameof(NativeBridge.Native_RegisteredNotificationSettings);
    public const string RegisterForNotificationsSucceed = nameof(NativeBridge.Native_RegistrationSucceeded);
    public const string RegisterForNotificationsFailed = nameof(NativeBridge.Native_RegistrationFailed);
    public const string NotificationsReceivecInForeground = nameof(NativeBridge.Native_NotificationReceivedInForeground);
    public const string AppOpenFromNotifications = nameof(NativeBridge.Native_OpenFromNotification);
}
