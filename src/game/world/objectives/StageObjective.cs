using ORV.Objectives.Handlers;

namespace ORV.Objectives;

/// <summary>One goal of a stage, worth a star.</summary>
public sealed class StageObjective : IDisposable
{
    public enum ObjectiveStatus { Unavailable, Available, Successful, Failed }

    public enum ObjectiveType
    {
        FindAllItems, NoHealthLoss, NoEating, KillAll, GainKnowledge, UseSpecificPoi, UseRarestPoi, KillSpecificEnemy,
        KillRarestEnemy, MakeItNaked, MisterFister, NoEquipmentBreaks, UseAdditionalUniquePoi, Learn, Run, ManualObjective,
        Help, PetFinish,
    }

    public bool Enabled { get; set; }
    public ObjectiveStatus Status { get; set; }
    public required ObjectiveHandler Handler { get; set; }

    /// <summary>The place in the stage's list, by which every event names the objective.</summary>
    public int Index { get; set; }

    /// <summary>The uses, kills or seconds that are asked for.</summary>
    public int Count { get; set; }
    public string TargetDefinitionType { get; set; } = "";
    public ObjectiveType Type { get; set; }

    public void Dispose() => Handler.Dispose();
}
