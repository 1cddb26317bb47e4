namespace Com.Quillmoor.Core.Engine.Notifications;

/// <summary>Why there will be no notifications.</summary>
[Flags]
public enum NotificationsDisabledReasons
{
    None = 0,
    WrongRequest = 1,
    FailToRegister = 2,
    PermissionDenied = 4,
    NoSenderIdRegistered = 8,
    NativeError = 16,
}
