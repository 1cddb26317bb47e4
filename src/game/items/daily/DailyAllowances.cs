namespace ORV.Services;

/// <summary>Brings whoever plays over midnight the new day: its free uses, first price of water, gift and quests.</summary>
/// <remarks>The server counts by the player's day too, and tells of it at the next login only.</remarks>
internal sealed class DailyAllowances
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly DailyLoginService _dailyLoginService = null!;
    [Inject] private readonly INetworkClient _client = null!;

    private DateTime? _day;

    /// <summary>In the very frame: what is bought a moment later belongs to the new day and must stay counted.</summary>
    [Inject]
    public void AfterInject(UpdateManager updateManager) => updateManager.Subscribe(Check, TriggerType.OncePerFrameRealTime);

    private void Check(float seconds)
    {
        // Before the login nobody knows the player's time zone.
        var character = _modelCache.Get<CharacterModel>();
        if (character.IsStandIn)
            return;

        // A day that a wrong clock has begun ahead of its time does not begin again, here or at the server.
        var today = _timeManager.GetCurrentClientTime().Date;
        bool isNewDay = _day < today;
        if (_day is null || isNewDay || today < _day.Value.AddDays(-1))
            _day = today;
        if (!isNewDay)
            return;

        character.PremiumWaterRefills = 0;
        character.Freemiums.ForEach(allowance => allowance.Usages = 0);
        _dailyLoginService.RefreshDailyLoginData();
        _messageBroker.Pub(character);

        // What she waits for was asked for yesterday, and brings yesterday's counts. Whoever plays on offline is not to wait.
        if (_client.IsAwaited)
            _messageBroker.Pub(RequestMapping.characterLoad());
    }
}
