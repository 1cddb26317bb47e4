using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Lost when the player eats; feeding the pet and healing are allowed.</summary>
[Serves(ObjectiveType.NoEating)]
public sealed class NoEatingObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : AbstinenceObjectiveHandler<ItemUsedEvent>(messageBroker, modelCache)
{
    protected override bool IsForbidden(ItemUsedEvent use) =>
        use.Item.ItemDefinition.Category == BalancingModel.ItemDefinition.ItemCategory.Food;
}
