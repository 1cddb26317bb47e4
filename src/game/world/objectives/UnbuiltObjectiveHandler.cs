using ORV.Messaging;
using ORV.Services;

namespace ORV.Objectives.Handlers;

/// <summary>Stands where an objective's rule is not built yet: it says so when it is started, and is never met.</summary>
public sealed class UnbuiltObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private StageObjective.ObjectiveType _type;

    public override void Init(StageObjective objective) => _type = objective.Type;

    public override void Start() => Unbuilt.Reached($"The objective {_type}");

    public override bool CompleteStage() => false;

    public override void Dispose()
    {
    }
}
