namespace ORV.Services;

/// <summary>Asks the server anew when the clock is set back: water, pets and jobs would wait for the hour it showed.</summary>
internal sealed class ClockWatch
{
    /// <summary>Smaller steps come from what the answers say of the server's clock.</summary>
    private const int SecondsOfALeap = 60;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ModelReloader _reloader = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly StageService _stageService = null!;

    private long _last;
    private bool _isDue;

    [Inject]
    public void AfterInject(UpdateManager updateManager) => updateManager.Subscribe(Check, TriggerType.OncePerSecondRealTime);

    private void Check(float seconds)
    {
        long now = _timeManager.GetCurrentServerTimeLong();

        // Before the login there is nothing to put right, and the first answer may well correct the clock.
        _isDue |= now < _last - SecondsOfALeap && !_modelCache.Get<CharacterModel>().IsStandIn;
        _last = now;

        // In a stage the answers would wait behind a spinner, and heal a pet in the midst of a battle.
        if (!_isDue || _stageService.IsExploring)
            return;

        _isDue = false;
        _reloader.ReloadHoldings();
    }
}
