using ORV.Objectives.Events;

namespace ORV.Objectives.Handlers;

/// <summary>Lost at the first damage that the player takes.</summary>
public sealed class NoHealthLossObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _objectiveFailed;

    protected override bool IsMet => !_objectiveFailed;

    protected override void Subscribe() => Listen<PlayerReceivedDamageEvent>(OnDamage);

    private void OnDamage(PlayerReceivedDamageEvent damage)
    {
        _objectiveFailed = true;
        ReportFailed();
    }
}
