using System.Text.Json;

namespace Com.Quillmoor.Core.Engine.Notifications.Native;

/// <summary>Sits on the receiver object: passes calls to the wrapper and turns the plugin's messages into events.</summary>
public sealed class NativeBridge : Component, INativeBridge
{
    private INativeWrapper _nativeWrapper = null!;

    public event OnRegistrationSuccedEvent? OnRegistrationSucceeded;

    public event OnRegistrationFailEvent? OnRegistrationFailed;

    public event OnNotificationSettingsRecievedEvent? OnNotificationSettingsRegistered;

    public event OnNotificationSettingsRecievedEvent? OnNotificationSettingsRecieved;

    public event OnNotificationReceivedEvent? OnNotificationReceivedInForeground;

    public event OnNotificationReceivedEvent? OnOpenFromNotification;

    public int BadgeNumber { get => _nativeWrapper.BadgeNumber; set => _nativeWrapper.BadgeNumber = value; }

    public void Init() => Init(new NativeWrapperAndroid());

    public void Init(INativeWrapper wrapper)
    {
        _nativeWrapper = wrapper;
        wrapper.SetListener(GameObject);
    }

    public void RequestPermissionForLocalNotifications() => _nativeWrapper.RequestPermissionForLocalNotifications();

    public void ScheduleLocalNotification(LocalNotificationDetails details) => _nativeWrapper.ScheduleLocalNotification(details);

    public void CancelLocalNotification(string notificationId) => _nativeWrapper.CancelLocalNotification(notificationId);

    public void RequestDeviceSettings() => _nativeWrapper.RequestDeviceSettings();

    public void RegisterForRemoteNotifications() => _nativeWrapper.RegisterForRemoteNotifications();

    public void SetAppIsInBackground(bool value) => _nativeWrapper.SetAppIsInBackground(value);

    public void Native_RegisteredNotificationSettings(string settings) =>
        OnNotificationSettingsRegistered?.Invoke(DeviceNotificationSettings.ParseNativeResponse(settings));

    public void Native_SettingsReceived(string settings) =>
        OnNotificationSettingsRecieved?.Invoke(DeviceNotificationSettings.ParseNativeResponse(settings));

    public void Native_RegistrationSucceeded(string token) => OnRegistrationSucceeded?.Invoke(token);

    public void Native_RegistrationFailed(string error) => Native_RegistrationFailed(NotificationsDisabledReasons.NativeError);

    public void Native_RegistrationFailed(NotificationsDisabledReasons reasons) => OnRegistrationFailed?.Invoke(reasons);

    public void Native_NotificationReceivedInForeground(string json)
    {
        Log.Info($"{nameof(Native_NotificationReceivedInForeground)}: {json}");
        var info = Read(json);
        Log.Info($"{nameof(Native_NotificationReceivedInForeground)}: {info.GetType().FullName}");
        OnNotificationReceivedInForeground?.Invoke(info.notification_id, info.user_data);
    }

    public void Native_OpenFromNotification(string json)
    {
        var info = Read(json);
        OnOpenFromNotification?.Invoke(info.notification_id, info.user_data);
    }

    private static NotificationRecievedInfo Read(string json) =>
        JsonSerializer.Deserialize<NotificationRecievedInfo>(json) ?? throw new JsonException("The notification is empty.");
}
