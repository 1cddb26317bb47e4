/*
 * Completes on a KnowledgePointUsedEvent without looking at what was used; KnowledgeType plays no
 * part in the check.
 */
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Met by using the stage's knowledge point.</summary>
[Serves(ObjectiveType.GainKnowledge)]
public sealed class GainKnowledgeObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _knowledgeUsed;

    public Proto.KnowledgeType? KnowledgeType { get; private set; }

    public override bool IsMet => _knowledgeUsed;

    public override void Init(StageObjective objective)
    {
        base.Init(objective);
        // Null in a stage without a knowledge point.
        KnowledgeType = ModelCache.Get<StageModel>().KnowledgePoint?.Type;
    }

    protected override void Subscribe() => Listen<KnowledgePointUsedEvent>(OnKnowledgeUsed);

    private void OnKnowledgeUsed(KnowledgePointUsedEvent use)
    {
        // Set before reporting, so that a listener who asks IsMet gets the new answer.
        _knowledgeUsed = true;
        ReportComplete();
    }
}
