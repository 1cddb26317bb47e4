using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Lost at the first damage that the player takes.</summary>
[Serves(ObjectiveType.NoHealthLoss)]
public sealed class NoHealthLossObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _objectiveFailed;

    public override bool IsMet => !_objectiveFailed;

    protected override void Subscribe() => Listen<PlayerReceivedDamageEvent>(OnDamage);

    private void OnDamage(PlayerReceivedDamageEvent damage)
    {
        _objectiveFailed = true;
        ReportFailed();
    }
}
