namespace Com.Quillmoor.Core.Engine.Notifications;

/// <summary>One notification: what it says, when it fires and what comes back with it.</summary>
public class LocalNotificationDetails
{
    public int RecurrenceType;
    public string? UserData = "";
    public string? NotificationId = "";
    public List<string> Tags = [];
    public string? ContentLine1 = "";
    public string? ContentTitle;
    public string? LargeIcon;
    public string? AndroidTickerText;
    public string? AndroidContentLine2;
    public string? AndroidContentLine3;
    public string? AndroidSmallIcon;
    public bool AndroidShowNotificationWhileInForeground = true;

    /// <summary>
    /// Seconds from now until it fires: counted anew from <see cref="UtcDate"/> if that is set. Writing clears the date.
    /// </summary>
    public int Delay
    {
        get => UtcDate is { } date
            ? (int)Math.Round((date - World.Calendar.GetUtcNow().UtcDateTime).TotalSeconds, MidpointRounding.ToEven)
            : field;
        set => (field, UtcDate) = (value, null);
    }

    /// <summary>Taken as UTC whatever its kind.</summary>
    public DateTime? UtcDate { get; set; }

    public override string ToString() =>
        "Local Notifications Details:\n" +
        Line("NotificationID", NotificationId) +
        (UtcDate is null ? Line(nameof(Delay), Delay) : Line(nameof(UtcDate), UtcDate)) +
        Line(nameof(ContentTitle), ContentTitle) +
        Line(nameof(ContentLine1), ContentLine1) +
        Line(nameof(AndroidContentLine2), AndroidContentLine2) +
        Line(nameof(AndroidContentLine3), AndroidContentLine3) +
        Line(nameof(LargeIcon), LargeIcon) +
        Line(nameof(AndroidSmallIcon), AndroidSmallIcon) +
        Line(nameof(AndroidTickerText), AndroidTickerText) +
        Line(nameof(AndroidShowNotificationWhileInForeground), AndroidShowNotificationWhileInForeground) +
        Line(nameof(RecurrenceType), RecurrenceType);

    private static string Line(string name, object? value) => value is null or "" ? "" : $"\n{name}: {value}";
}
