/*
 * Counts kills against the number of enemies that Init finds in the stage's groups, reporting
 * progress below it and completion at it.
 */
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Met by defeating every enemy of the stage. Those who are called into a battle come on top.</summary>
[Serves(ObjectiveType.KillAll)]
public sealed class KillAllObjectiveHandler(StageModel stage, ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    public int EnemiesKilledCount { get; private set; }

    public int EnemiesToKillCount { get; private set; }

    public override bool IsMet => EnemiesKilledCount == EnemiesToKillCount;

    public override void Init(StageObjective objective)
    {
        base.Init(objective);
        // The objective gets the total too: groups of 3 and 2 give 5.
        objective.Count = EnemiesToKillCount = stage.EnemyGroups.Sum(group => group.Enemies.Count);
    }

    protected override void Subscribe() => Listen<EnemyKilledEvent>(OnKill);

    private void OnKill(EnemyKilledEvent kill)
    {
        // Called enemies are not in the total, so counting them would reach it too early.
        if (!kill.WasCalled)
            ReportCount(++EnemiesKilledCount, EnemiesToKillCount);
    }
}
