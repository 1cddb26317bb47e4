using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Lost when the player eats; feeding the pet and healing are allowed.</summary>
[Serves(ObjectiveType.NoEating)]
public sealed class NoEatingObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _objectiveFailed;

    public override bool IsMet => !_objectiveFailed;

    protected override void Subscribe() => Listen<ItemUsedEvent>(OnItemUsed);

    private void OnItemUsed(ItemUsedEvent use)
    {
        if (use.Item.ItemDefinition.Category != BalancingModel.ItemDefinition.ItemCategory.Food)
            return;

        _objectiveFailed = true;
        ReportFailed();
    }
}
