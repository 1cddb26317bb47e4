/*
 * Counts kills of the enemy type that the objective names, and reports each through ReportCount
 * until the wanted number is reached. GetTitle reads only the objective it is given, so it does
 * not depend on Init.
 */
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Met by defeating a number of enemies of one kind.</summary>
[Serves(ObjectiveType.KillSpecificEnemy, ObjectiveType.KillRarestEnemy)]
public sealed class KillEnemyObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    public string EnemyDefinitionType { get; private set; } = "";

    public int EnemiesKilled { get; private set; }

    public int EnemiesToKill { get; private set; }

    public override bool IsMet => EnemiesKilled == EnemiesToKill;

    public override void Init(StageObjective objective)
    {
        base.Init(objective);
        EnemyDefinitionType = objective.TargetDefinitionType;
        EnemiesToKill = objective.Count;
    }

    public override string GetTitle(StageObjective objective, LocalizationService texts)
    {
        string enemy = objective.TargetDefinitionType;
        // Bosses and unique enemies have a wording of their own, under the same key with a suffix.
        string key = TitleKeyOf(objective) + (ObjectiveService.IsBossOrUnique(enemy) ? "_bossOrUnique" : "");
        return $"{texts.GetTranslation(key)} {texts.GetTranslation($"Enemy.{enemy}")}";
    }

    protected override void Subscribe() => Listen<EnemyKilledEvent>(OnKill);

    private void OnKill(EnemyKilledEvent kill)
    {
        // Stops at the target, since IsMet asks for equality: with 3 to kill, a fourth would undo
        // it.
        if (kill.Enemy.Type == EnemyDefinitionType && EnemiesKilled < EnemiesToKill)
            ReportCount(++EnemiesKilled, EnemiesToKill);
    }
}
