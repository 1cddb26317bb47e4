namespace Com.Quillmoor.Core.Notifications;

/// <summary>What a build knows about its push service, and how notifications stack.</summary>
public sealed class NotificationsModuleSettings : Asset
{
    public const string SettingsPath = "QuillCore/Settings/NotificationsModule";
    public const string FileName = "NotificationsProperties";

    public string SenderId = "";
    public string ApiKey = "";
    public string AppId = "";
    public bool ShowSingleNotificationOnly;

    public static NotificationsModuleSettings? Instance =>
        World.Current.Resources.Load<NotificationsModuleSettings>($"{SettingsPath}/{FileName}");
}
