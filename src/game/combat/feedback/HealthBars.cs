namespace ORV.Combat;

/// <summary>Keeps the bars over the fighters true, whoever changes their health.</summary>
internal sealed class HealthBars
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private readonly Subscriptions _subscriptions = new();

    public void Follow() => _subscriptions
        .Add<CharacterModel>(_messageBroker, Refresh)
        .Add<CoopPartnerModel>(_messageBroker, Refresh)
        .Add<CombatModel>(_messageBroker, Refresh)
        .Add<IBuffableEntity>(_messageBroker, Refresh);

    public void Rest() => _subscriptions.Clear();

    /// <summary>A bar never gives away a blow that is still on its way.</summary>
    private void Refresh<TModel>(TModel changed)
    {
        if (_modelCache.Get<CombatModel>() is { IsBlowUnderWay: false, Participants: var fighters })
            fighters.ForEach(static fighter => fighter.ParticipantBehaviour.UpdateHp());
    }
}
