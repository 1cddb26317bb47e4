using Com.Quillmoor.Core.Engine.Plugins;

namespace Com.Quillmoor.Core.Engine.Notifications.Native;

/// <summary>Grants everything and shows nothing, without any plugin.</summary>
public sealed class NativeWrapperMock : INativeWrapper
{
    private GameObject? _listener;

    public int BadgeNumber { get; set; }

    public static string GetDeviceSettings() => NativeWrapperAndroid.DEFAULT_REMOTE_SETTINGS;

    public void SetListener(GameObject listener) => _listener = listener;

    public void RequestPermissionForLocalNotifications() => RequestDeviceSettings();

    public void RequestDeviceSettings() => Answer(NotificationExposedApi.PermissionForNotificationsReceived, GetDeviceSettings());

    public void RegisterForRemoteNotifications() =>
        Answer(NotificationExposedApi.RegisterForNotificationsSucceed, "mock-device-token");

    public void ScheduleLocalNotification(LocalNotificationDetails details)
    {
    }

    public void CancelLocalNotification(string notificationId)
    {
    }

    public void SetAppIsInBackground(bool value)
    {
    }

    private void Answer(string method, string text)
    {
        if (_listener.Exists())
            NativeMessages.Send(_listener, method, text);
    }
}
