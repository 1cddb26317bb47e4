using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Lost at the first damage that the player takes.</summary>
[Serves(ObjectiveType.NoHealthLoss)]
public sealed class NoHealthLossObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : AbstinenceObjectiveHandler<PlayerReceivedDamageEvent>(messageBroker, modelCache);
