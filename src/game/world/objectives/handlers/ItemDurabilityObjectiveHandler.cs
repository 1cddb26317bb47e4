using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Lost when the server reports that an item is worn through.</summary>
[Serves(ObjectiveType.NoEquipmentBreaks)]
public sealed class ItemDurabilityObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : AbstinenceObjectiveHandler<Proto.ItemChange>(messageBroker, modelCache)
{
    protected override bool IsForbidden(Proto.ItemChange change) => change.item is { durability: 0 };
}
