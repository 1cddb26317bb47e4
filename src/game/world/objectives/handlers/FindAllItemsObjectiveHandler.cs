/*
 * Counts loot events against a total that Init works out from the stage, and reports progress
 * until the two are equal, then completion.
 */
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Met by taking every portion of loot that the stage holds.</summary>
[Serves(ObjectiveType.FindAllItems)]
public sealed class FindAllItemsObjectiveHandler(StageModel stage, ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    public int ItemsFoundCount { get; private set; }

    public int ItemsToFindCount { get; private set; }

    public override bool IsMet => ItemsFoundCount == ItemsToFindCount;

    public override void Init(StageObjective objective)
    {
        base.Init(objective);
        // Loot of the stage itself counts as one portion however much it holds: 3 at points, 2 on
        // enemies and 4 in the stage make 3 + 2 + 1 = 6.
        ItemsToFindCount = stage.PointsOfInterest.Sum(point => point.Loot.Count)
            + stage.EnemyGroups.SelectMany(group => group.Enemies).Sum(enemy => enemy.Loot.Count)
            + (stage.StageLoot?.StageLoot.Count > 0 ? 1 : 0);
    }

    protected override void Subscribe() => Listen<ItemLootEvent>(OnLoot);

    private void OnLoot(ItemLootEvent loot) => ReportCount(++ItemsFoundCount, ItemsToFindCount);
}
