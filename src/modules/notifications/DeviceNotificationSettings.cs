namespace Com.Quillmoor.Core.Engine.Notifications;

/// <summary>The kinds of notification that the game asks for, or that the device grants.</summary>
public sealed class DeviceNotificationSettings
{
    private const string Granted = "true";

    public DeviceNotificationSettings()
    {
    }

    /// <summary>Asking for remote notifications always includes local ones.</summary>
    public DeviceNotificationSettings(bool localNotifications, bool remoteNotifications, bool badge, bool sound, bool alert)
    {
        LocalNotifications = localNotifications || remoteNotifications;
        (RemoteNotifications, Badge, Sound, Alert) = (remoteNotifications, badge, sound, alert);
    }

    public bool LocalNotifications { get; set; }

    public bool RemoteNotifications { get; set; }

    public bool Badge { get; set; }

    public bool Sound { get; set; }

    public bool Alert { get; set; }

    /// <summary>Reads "Local=TRUE || Remote=FALSE || …" in any letter case; a key that is absent is not granted.</summary>
    public static DeviceNotificationSettings ParseNativeResponse(string? text) => new()
    {
        LocalNotifications = ReadFlag(text, "Local"),
        RemoteNotifications = ReadFlag(text, "Remote"),
        Badge = ReadFlag(text, "Badge"),
        Sound = ReadFlag(text, "Sound"),
        Alert = ReadFlag(text, "Alert"),
    };

    public override string ToString() =>
        $"LocalNotifications = {LocalNotifications}, RemoteNotifications = {RemoteNotifications}, " +
        $"Badge = {Badge}, Sound = {Sound}, Alert = {Alert}";

    private static bool ReadFlag(ReadOnlySpan<char> text, string key)
    {
        int at = text.IndexOf(key, StringComparison.OrdinalIgnoreCase);
        return at >= 0 && text.Slice(at + key.Length + 1, Granted.Length).Equals(Granted, StringComparison.OrdinalIgnoreCase);
    }
}
