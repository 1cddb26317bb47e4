/*
 * Counts uses of the point of interest type that the objective names, and reports progress up to
 * the last, which completes it. Init may run again with a new target; the count so far stays.
 */
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Met by using one kind of point of interest a number of times.</summary>
[Serves(ObjectiveType.UseSpecificPoi, ObjectiveType.UseRarestPoi, ObjectiveType.UseAdditionalUniquePoi)]
public sealed class UsePoiObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    public string PoiDefinitionType { get; private set; } = "";

    public int PoisToUseCount { get; private set; }

    public int UsedPoisCount { get; private set; }

    public override bool IsMet => UsedPoisCount == PoisToUseCount;

    public override void Init(StageObjective objective)
    {
        base.Init(objective);
        PoiDefinitionType = objective.TargetDefinitionType;
        PoisToUseCount = objective.Count;
    }

    /// <summary>
    /// The additional unique point has one general title; the other two kinds have a text for each
    /// type of point.
    /// </summary>
    public override string GetTitle(StageObjective objective, LocalizationService texts) =>
        objective.Type == ObjectiveType.UseAdditionalUniquePoi
            ? base.GetTitle(objective, texts)
            : texts.GetTranslation($"Objectives.use_{objective.TargetDefinitionType}");

    protected override void Subscribe() => Listen<PoiUsedEvent>(OnPoiUsed);

    private void OnPoiUsed(PoiUsedEvent use)
    {
        // Uses beyond the target are ignored, or the equality in IsMet would no longer hold.
        if (use.PoiDefintition.Type == PoiDefinitionType && UsedPoisCount < PoisToUseCount)
            ReportCount(++UsedPoisCount, PoisToUseCount);
    }
}
