/*
 * Keeps two flags, for the partner found and the partner dead, and reports on either event.
 * Success is not announced as it happens: it shows in IsMet, which CompleteStage reads at the end.
 */
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Met by finding the co-op partner and bringing them to the exit alive.</summary>
[Serves(ObjectiveType.Help)]
public sealed class HelpObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _coopPartnerFound;
    private bool _coopPartnerDied;

    public override bool IsMet => _coopPartnerFound && !_coopPartnerDied;

    protected override void Subscribe()
    {
        Listen<CoopPartnerPickupEvent>(OnPickup);
        Listen<CoopPartnerDeathEvent>(OnDeath);
    }

    private void OnPickup(CoopPartnerPickupEvent pickup)
    {
        _coopPartnerFound = true;
        // Finding is the first of two steps; surviving is the other.
        ReportProgress(1, 2);
    }

    private void OnDeath(CoopPartnerDeathEvent death)
    {
        _coopPartnerDied = true;
        ReportFailed();
    }
}
