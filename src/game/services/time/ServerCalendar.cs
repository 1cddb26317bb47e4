using ORV.Tools;

namespace ORV.Managers;

/// <summary>The server's date and time, told by the device's calendar and what the last answers said of their distance.</summary>
internal sealed class ServerCalendar
{
    private const int AverageServerRequestCount = 5;

    private readonly Queue<long> _lastDifferences = new();

    /// <summary>Seconds that the device is ahead of the server, averaged over the last answers.</summary>
    public long Difference { get; private set; }

    /// <summary>Takes the time of an answer, in Unix seconds, as one more sample.</summary>
    public void Hear(long serverTime)
    {
        _lastDifferences.Enqueue(TimeUtils.GetUnixTimeStampNow() - serverTime);
        if (_lastDifferences.Count > AverageServerRequestCount)
            _lastDifferences.Dequeue();
        Difference = _lastDifferences.Aggregate((sum, sample) => sum + sample) / _lastDifferences.Count;
    }

    /// <summary>In Unix seconds, shifted into a time zone.</summary>
    public long Now(int timezoneHourOffset = 0) => TimeUtils.GetUnixTimeStampNow(timezoneHourOffset) - Difference;
}
