namespace ORV.Extensions;

/// <summary>Dates as Unix seconds.</summary>
public static class DateTimeExtensions
{
    /// <summary>Takes the date as it reads, whether its kind is UTC or local.</summary>
    public static int ToUnixTimestamp(this DateTime date) => (int)(date - DateTime.UnixEpoch).TotalSeconds;
}
