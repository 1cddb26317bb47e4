namespace ORV.Services;

/// <summary>Asks the server anew when the clock is set back: water, pets and jobs would wait for the hour it showed.</summary>
internal sealed class ClockWatch
{
    /// <summary>Smaller steps come from what the answers say of the server's clock.</summary>
    private const int SecondsOfALeap = 60;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ModelReloader _reloader = null!;
    [Inject] private readonly TimeManager _timeManager = null!;

    private long _last;

    [Inject]
    public void AfterInject(UpdateManager updateManager) => updateManager.Subscribe(Check, TriggerType.OncePerSecondRealTime);

    private void Check(float seconds)
    {
        long now = _timeManager.GetCurrentServerTimeLong();
        bool wasSetBack = now < _last - SecondsOfALeap;
        _last = now;

        // Before the login there is nothing to put right, and the first answer may well correct the clock.
        if (wasSetBack && _modelCache.Get<CharacterModel>().Level > 0)
            _reloader.ReloadHoldings();
    }
}
