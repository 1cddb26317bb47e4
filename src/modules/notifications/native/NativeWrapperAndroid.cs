using Com.Quillmoor.Core.Engine.Plugins;
using Com.Quillmoor.Core.Notifications;
using Com.QuillMoor.Core.Engine.Module;

namespace Com.Quillmoor.Core.Engine.Notifications.Native;

/// <summary>Calls the notifications plugin; without one, each call logs an error and does nothing.</summary>
public sealed class NativeWrapperAndroid : INativeWrapper
{
    public const string MAIN_CLASS_NAME = "com.quillmoor.core.notifications.Notifications";
    public const string DEFAULT_LOCAL_SETTINGS = "Local=TRUE || Remote=FALSE || Badge=TRUE || Sound=TRUE || Alert=TRUE";
    public const string DEFAULT_REMOTE_SETTINGS = "Local=TRUE || Remote=TRUE || Badge=TRUE || Sound=TRUE || Alert=TRUE";

    private readonly NativeObject? _androidJo;
    private GameObject? _listener;

    public NativeWrapperAndroid()
    {
        try
        {
            _androidJo = NativePlugins.GetSharedInstance(MAIN_CLASS_NAME);
            var settings = NotificationsModuleSettings.Instance;
            if (!settings.Exists())
                throw new FileNotFoundException($"{NotificationsModuleSettings.FileName} is missing.");
            Call("SetShowSingleNotificationOnly", settings.ShowSingleNotificationOnly);
        }
        catch (Exception exception)
        {
            Log.Error($"Android Notifications plugin not found: {exception.Message}");
        }
    }

    public int BadgeNumber
    {
        get => _androidJo?.Call<int>("GetBadgeNumber") ?? 0;
        set => Call("SetBadgeNumber", value);
    }

    public void SetListener(GameObject listener)
    {
        _listener = listener;
        Call("SetListener", ModularityUtils.GetModuleGameObjectPath(listener));
    }

    public void SetAppIsInBackground(bool value) => Call("SetAppInBackground", value);

    public void ScheduleLocalNotification(LocalNotificationDetails details) => Call(
        "ScheduleLocalNotification", details.Delay, details.RecurrenceType, details.NotificationId, details.UserData,
        details.ContentLine1, details.ContentTitle, details.AndroidTickerText, details.AndroidContentLine2,
        details.AndroidContentLine3, details.AndroidSmallIcon, details.LargeIcon,
        details.AndroidShowNotificationWhileInForeground);

    public void CancelLocalNotification(string notificationId) => Call("CancelLocalNotification", notificationId);

    public void RequestPermissionForLocalNotifications() => RequestDeviceSettings();

    /// <summary>This platform asks nobody for permission: what was requested counts as granted at once.</summary>
    public void RequestDeviceSettings()
    {
        var requested = Modularity.Instance.Get<NotificationsModule>().NotificationsService.RequestedSettings;
        string granted = requested?.RemoteNotifications == true ? DEFAULT_REMOTE_SETTINGS : DEFAULT_LOCAL_SETTINGS;
        NativeMessages.Send(_listener, NotificationExposedApi.PermissionForNotificationsReceived, granted);
    }

    public void RegisterForRemoteNotifications()
    {
        if (NotificationsModuleSettings.Instance is { SenderId.Length: > 0, ApiKey.Length: > 0, AppId.Length: > 0 } push)
        {
            Call("RegisterForRemoteNotifications", push.SenderId, push.ApiKey, push.AppId, World.Current.Application.ProductName);
            return;
        }
        NativeMessages.Send(
            _listener, NotificationExposedApi.RegisterForNotificationsFailed, NotificationsDisabledReasons.NoSenderIdRegistered);
    }

    private void Call(string method, params object?[] arguments)
    {
        if (_androidJo is null)
            Log.Error($"{method} : AndroidObject is null can not communicate with the native code.");
        else
            _androidJo.Call(method, arguments);
    }
}
