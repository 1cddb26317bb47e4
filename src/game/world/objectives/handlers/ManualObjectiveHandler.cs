/*
 * Waits for a ManualObjectiveCompleteEvent that carries its own index. It has no Serves attribute,
 * so ObjectiveHandler.Create does not find it and it must be constructed directly.
 */
using ORV.Objectives.Events;

namespace ORV.Objectives.Handlers;

/// <summary>Met when the script that set it says so.</summary>
public sealed class ManualObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _isCompleted;

    public override bool IsMet => _isCompleted;

    public override void Init(StageObjective objective)
    {
        base.Init(objective);
        // Unlike the handlers that count, it starts over whenever it is given a target.
        _isCompleted = false;
    }

    public override string GetTitle(StageObjective objective, LocalizationService texts) =>
        texts.GetTranslation($"{TitleKeyOf(objective)}_{objective.TargetDefinitionType}");

    protected override void Subscribe() => Listen<ManualObjectiveCompleteEvent>(OnDeclaredDone);

    private void OnDeclaredDone(ManualObjectiveCompleteEvent done)
    {
        // The event reaches every manual objective that is listening, so the index decides whose
        // it is.
        if (done.ObjectiveIndex != ObjectiveIndex)
            return;

        _isCompleted = true;
        ReportComplete();
    }
}
