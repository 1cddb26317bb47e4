namespace ORV.Extensions;

/// <summary>Time spans as a clock shows them.</summary>
public static class TimeSpanExtensions
{
    /// <summary>"05:07:09"; whole days are not shown.</summary>
    public static string ToFormattedTimeString(this TimeSpan span) => $"{span.Hours:D2}:{span.Minutes:D2}:{span.Seconds:D2}";

    /// <summary>"07:09" below an hour, "27:00:05" above: days count as hours.</summary>
    public static string ToShortestFormattedTimeString(this TimeSpan span)
    {
        int hours = span.Days * TimeSpan.HoursPerDay + span.Hours;
        return hours > 0 ? $"{hours:D2}:{span.Minutes:D2}:{span.Seconds:D2}" : $"{span.Minutes:D2}:{span.Seconds:D2}";
    }

    /// <summary>The begin counts as between, the end does not.</summary>
    public static bool IsBetween(this TimeSpan other, TimeSpan begin, TimeSpan end) => begin <= other && other < end;
}
