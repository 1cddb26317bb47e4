namespace Com.Quillmoor.Core.Engine.Notifications;

/// <summary>What comes back with a notification, named as in the plugin's JSON.</summary>
public sealed record NotificationRecievedInfo(string? notification_id, string? user_data);
