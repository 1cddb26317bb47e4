namespace UIAutomation.TestModule;

/// <summary>Asks again and again until something holds; time is counted in polling periods, not by the clock.</summary>
public sealed record EngineDriverWait(int Timeout = EngineDriver.ImplicitTimeout, float PollingTime = EngineDriver.PollingTime)
{
    private const float FirstLook = 0.2f;

    /// <summary>Waits in real seconds, so that it also ends while the game stands still.</summary>
    public IEnumerator<Wait> Until(string description, Func<bool> condition)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(PollingTime);
        yield return Wait.RealSeconds(FirstLook);
        for (int polls = 1; !condition(); polls++)
        {
            if (polls * PollingTime > Timeout)
            {
                Log.Exception(new TimeoutException(Timeout, description));
                yield break;
            }
            yield return Wait.RealSeconds(PollingTime);
        }
    }
}
