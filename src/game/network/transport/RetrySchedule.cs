namespace ORV.Networking;

/// <summary>
/// The growing waits between attempts that get no answer: 6, 9, 13, 19 and 28 seconds, and then from the start.
/// </summary>
internal sealed class RetrySchedule
{
    private const int MinRetryCooldown = 6;
    private const int MaxRetryCooldown = 30;

    private TimeSpan _totalResponseTime;
    private int _responses;

    /// <summary>The next wait, in seconds.</summary>
    public int Cooldown { get; private set; } = MinRetryCooldown;

    /// <summary>Below two seconds the waits would never grow.</summary>
    public void StartOver(int cooldown) => Cooldown = Math.Max(cooldown, 2);

    public void Grow()
    {
        Cooldown += Cooldown / 2;
        if (Cooldown < MaxRetryCooldown)
            return;

        Cooldown = MinRetryCooldown;
        LoggingService.LogError($"Retrying to send request reached max cooldown with average time {DescribeAverage()}ms");
    }

    public void RecordResponse(TimeSpan responseTime)
    {
        _totalResponseTime += responseTime;
        _responses++;
    }

    private string DescribeAverage() => (_totalResponseTime.TotalMilliseconds / Math.Max(_responses, 1)) switch
    {
        < 1000 => "below 1000",
        > 3000 => "above: 3000",
        > 2000 => "above: 2000",
        _ => "above: 1000",
    };
}
