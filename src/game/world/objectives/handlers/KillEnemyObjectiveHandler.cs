using ORV.Objectives.Events;

namespace ORV.Objectives.Handlers;

/// <summary>Met by defeating a number of enemies of one kind.</summary>
public sealed class KillEnemyObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    public string EnemyDefinitionType { get; private set; } = "";

    public int EnemiesKilled { get; private set; }

    public int EnemiesToKill { get; private set; }

    protected override bool IsMet => EnemiesKilled == EnemiesToKill;

    public override void Init(StageObjective objective)
    {
        base.Init(objective);
        EnemyDefinitionType = objective.TargetDefinitionType;
        EnemiesToKill = objective.Count;
    }

    protected override void Subscribe() => Listen<EnemyKilledEvent>(OnKill);

    private void OnKill(EnemyKilledEvent kill)
    {
        if (kill.Enemy.Type == EnemyDefinitionType && EnemiesKilled < EnemiesToKill)
            ReportCount(++EnemiesKilled, EnemiesToKill);
    }
}
