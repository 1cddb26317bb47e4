namespace ORV.Notification;

/// <summary>The player came back by way of a reminder.</summary>
public sealed record NotificationOpenedEvent(string? NotificationId, string? UserData);

/// <summary>A reminder fell due while the game was in front.</summary>
public sealed record NotificationReceivedEvent(string? NotificationId, string? UserData);
