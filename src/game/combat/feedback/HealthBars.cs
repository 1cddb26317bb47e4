namespace ORV.Combat;

/// <summary>Keeps the bars over the fighters true, whoever changes their health.</summary>
internal sealed class HealthBars
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private readonly Subscriptions _subscriptions = new();

    public void Follow()
    {
        Hear<CharacterModel>();
        Hear<CoopPartnerModel>();
        Hear<CombatModel>();
        Hear<IBuffableEntity>();

        void Hear<T>() => _subscriptions.Add(_messageBroker.Listen<T>(owner: null, Refresh));
    }

    public void Rest() => _subscriptions.End();

    /// <summary>A bar never gives away a blow that is still on its way.</summary>
    private void Refresh<TModel>(TModel changed)
    {
        if (_modelCache.Get<CombatModel>() is { IsBlowUnderWay: false, Participants: var fighters })
            fighters.ForEach(static fighter => fighter.ParticipantBehaviour.UpdateHp());
    }
}
