namespace ORV.Tools;

/// <summary>Conversions between Unix seconds and UTC dates, shifted by the player's time zone in whole hours.</summary>
public static class TimeUtils
{
    public const int HourInSeconds = 3600;

    public static readonly DateTime Epoch = DateTime.UnixEpoch;

    public static long GetUnixTimeStampNow(int timezoneHourOffset = 0) =>
        World.Calendar.GetUtcNow().ToUnixTimeSeconds() + HoursToSeconds(timezoneHourOffset);

    public static DateTime GetDateTimeNow(int timezoneHourOffset = 0) =>
        World.Calendar.GetUtcNow().UtcDateTime.AddHours(timezoneHourOffset);

    public static DateTime FromUnixTime(long time, int timezoneHourOffset = 0) =>
        Epoch.AddSeconds(time + HoursToSeconds(timezoneHourOffset));

    /// <summary>The epoch when the server sent no time stamp.</summary>
    public static DateTime FromUnixTimeOrDefault(Proto.Time? time) => Builder.WireValues.ToDate(time);

    public static long HoursToSeconds(int hours) => (long)hours * HourInSeconds;

    /// <summary>The time from begin to end; zero when the end comes first.</summary>
    public static TimeSpan GetPositiveTimeSpan(DateTime begin, DateTime end) => end > begin ? end - begin : TimeSpan.Zero;
}
