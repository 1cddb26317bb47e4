namespace ORV.Services;

/// <summary>Starts anew at the player's midnight what is counted by the day: free uses, and how often water was bought.</summary>
/// <remarks>The server does the same, but tells of it only with the next character record.</remarks>
internal sealed class DailyCounts
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly TimeManager _timeManager = null!;

    private DateTime? _today;

    [Inject]
    public void AfterInject(UpdateManager updateManager) =>
        updateManager.Subscribe(WatchForMidnight, TriggerType.OncePerSecondRealTime);

    private void WatchForMidnight(float elapsed)
    {
        // Before the login nobody knows the player's time zone.
        var character = _modelCache.Get<CharacterModel>();
        if (character.Level == 0)
            return;

        var yesterday = _today;
        _today = _timeManager.GetCurrentClientTime().Date;
        if (yesterday is null || _today <= yesterday)
            return;

        character.Freemiums.Clear();
        character.PremiumWaterRefills = 0;
        _messageBroker.Pub(character);
    }
}
