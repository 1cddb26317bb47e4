namespace UIAutomation.TestModule;

/// <summary>Asks again and again until something holds; time is counted in polling periods, not by the clock.</summary>
public sealed class EngineDriverWait
{
    private const float FirstLook = 0.2f;

    private int _timeout;
    private float _pollingTime;

    public EngineDriverWait Timeout(int seconds)
    {
        _timeout = seconds;
        return this;
    }

    public EngineDriverWait PollingTime(float seconds)
    {
        _pollingTime = seconds;
        return this;
    }

    /// <summary>Waits in real seconds, so that it also ends while the game stands still.</summary>
    public IEnumerator<Wait> Until(string description, Func<bool> condition)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(_pollingTime);
        yield return Wait.RealSeconds(FirstLook);
        for (int polls = 1; !condition(); polls++)
        {
            if (polls * _pollingTime > _timeout)
            {
                TimeoutException.Log(_timeout, description);
                yield break;
            }
            yield return Wait.RealSeconds(_pollingTime);
        }
    }
}
