using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Lost when the server reports that an item is worn through.</summary>
[Serves(ObjectiveType.NoEquipmentBreaks)]
public sealed class ItemDurabilityObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _success = true;

    public override bool IsMet => _success;

    protected override void Subscribe() => Listen<Proto.ItemChange>(OnItemChange);

    private void OnItemChange(Proto.ItemChange change)
    {
        if (!_success || change.item is not { durability: 0 })
            return;

        _success = false;
        ReportFailed();
    }
}
