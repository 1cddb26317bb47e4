using MemoryPack;

namespace ORV.Models;

/// <summary>Work that friends can do in a building of the camp.</summary>
[MemoryPackable]
public sealed partial class JobDefinitionModel : BalancingModel.EntityDefinitionModel
{
    public string BuildingDefinition { get; set; } = "";
    public int BuildingLevel { get; set; }
    public int JobLevel { get; set; }
    public int WorkerCount { get; set; }

    /// <summary>In seconds.</summary>
    public int Duration { get; set; }
    public string ResultAmount { get; set; } = "";
}
